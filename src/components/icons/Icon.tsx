import {
  type AccessibilityProps,
  PixelRatio,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { Svg, Path } from 'react-native-svg';
import { type Glyph, type GlyphName, glyphs } from '../../assets/icons/glyphs';
import type { Theme } from '../../assets/theme/themes';
import { useTheme } from '../theme/theme';

export type { GlyphName };

export type TextRole = Exclude<keyof Theme['text'], 'size' | 'label'>;

export interface IconProps extends AccessibilityProps {
  name: GlyphName;
  size?: number;
  color?: string;
  /** A text colour of the theme. */
  type?: TextRole;
  /** A `color` in here is the one drawn. */
  style?: StyleProp<TextStyle>;
  onPress?: () => void;
  testID?: string;
}

const defaultSize = 16;

/** One path on a square canvas, in one colour. */
export function GlyphDrawing({
  glyph,
  size,
  color,
}: {
  glyph: Glyph;
  size: number;
  color: string;
}) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      {glyph.filled ? (
        <Path d={glyph.d} fill={color} fillRule="evenodd" clipRule="evenodd" />
      ) : (
        <Path
          d={glyph.d}
          stroke={color}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </Svg>
  );
}

function GlyphView({
  name,
  size = defaultSize,
  color,
  style,
  onPress,
  ...props
}: Omit<IconProps, 'type' | 'color'> & { color: string }) {
  const { color: styleColor, ...frame } = StyleSheet.flatten(style) ?? {};
  const drawing = (
    <GlyphDrawing
      glyph={glyphs[name]}
      size={size}
      color={typeof styleColor === 'string' ? styleColor : color}
    />
  );
  const frameStyle = frame as ViewStyle;
  if (onPress) {
    return (
      <Pressable role="button" {...props} onPress={onPress} hitSlop={14} style={frameStyle}>
        {drawing}
      </Pressable>
    );
  }
  // Beside a text the drawing adds nothing for a screen reader; alone it brings its own label.
  const isSilent = !props.accessibilityLabel && !props['aria-label'];
  return (
    <View
      aria-hidden={isSilent || undefined}
      role={isSilent ? undefined : 'img'}
      {...props}
      style={frameStyle}
    >
      {drawing}
    </View>
  );
}

/** A pictogram inside content: `color` before `type`; it follows the system's text size. */
export function Icon({ color, type, size = defaultSize, testID = 'Icon', ...props }: IconProps) {
  const { text } = useTheme();
  return (
    <GlyphView
      {...props}
      testID={testID}
      size={size * PixelRatio.getFontScale()}
      color={color || text[type ?? 'primary']}
    />
  );
}

/** A pictogram of headers, tab bars and floating buttons: `type` before `color`; its size is fixed. */
export function NavigationIcon({ color, type, ...props }: IconProps) {
  const { text } = useTheme();
  return <GlyphView {...props} color={type ? text[type] : color || text.primary} />;
}
