import { type ComponentRef, createContext, type ReactNode, type Ref, useContext } from 'react';
import {
  Platform,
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

/** Browsers press only real links and buttons by key. */
const pressedByKey = Platform.select<object>({
  web: {
    onKeyDown: (event: { key: string; currentTarget: { click: () => void } }) => {
      if (event.key === 'Enter') event.currentTarget.click();
    },
  },
});
const centred = { textAlign: 'center' } as const;
const pressable = { role: 'link', tabIndex: 0, ...pressedByKey } as const;

/** Whether texts of more than one line stand in the middle, as in a button. */
export const CentredTexts = createContext(false);

/** A text primitive: its look comes from the theme, then `color`, then the caller's style. */
export function textOf(look: (theme: Theme, options: LookOptions) => TextStyle) {
  return function ThemedText({ color, bold, style, ...props }: TextProps) {
    const theme = useTheme();
    const isCentred = useContext(CentredTexts);
    const layers: StyleProp<TextStyle> = [
      textDefaults.style,
      isCentred ? centred : undefined,
      // Colour alone doesn't tell everybody what can be pressed.
      props.onPress ? { textDecorationLine: 'underline' } : undefined,
      look(theme, { color, bold }),
      color ? { color } : undefined,
      style,
    ];
    return (
      <PlatformText
        allowFontScaling={textDefaults.allowFontScaling}
        {...(props.onPress ? pressable : undefined)}
        {...props}
        style={layers}
      />
    );
  };
}
