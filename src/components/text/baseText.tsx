import type { ComponentRef, ReactNode, Ref } from 'react';
import {
  type StyleProp,
  Text as PlatformText,
  type TextProps as PlatformTextProps,
  type TextStyle,
} from 'react-native';
import type { Theme } from '../../assets/theme/themes';
import { textDefaults } from '../theme/textDefaults';
import { useTheme } from '../theme/theme';

export interface TextProps extends PlatformTextProps {
  color?: string;
  bold?: boolean;
  ref?: Ref<ComponentRef<typeof PlatformText>>;
  children?: ReactNode;
}

interface LookOptions {
  color?: string;
  bold?: boolean;
}

/** A text primitive: its look comes from the theme, then `color`, then the caller's style. */
export function textOf(look: (theme: Theme, options: LookOptions) => TextStyle) {
  return function ThemedText({ color, bold, style, ...props }: TextProps) {
    const theme = useTheme();
    const layers: StyleProp<TextStyle> = [
      textDefaults.style,
      look(theme, { color, bold }),
      color ? { color } : undefined,
      style,
    ];
    return (
      <PlatformText
        allowFontScaling={textDefaults.allowFontScaling}
        {...(props.onPress ? { role: 'link' as const, tabIndex: 0 as const } : undefined)}
        {...props}
        style={layers}
      />
    );
  };
}
