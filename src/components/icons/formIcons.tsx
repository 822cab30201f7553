/*
 * Provides the error mark of form fields and a set of outlined icons that share one factory. The
 * factory closes over a glyph's path and returns a component, which picks its colour from its
 * props or the current theme at render time.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { Svg, Path, type SvgProps } from 'react-native-svg';
import { type Glyph, glyphs, sharedGlyphs } from '../../assets/icons/glyphs';
import { TailwindColors } from '../../assets/theme/palettes';
import { useTheme } from '../theme/theme';

/**
 * `style` is narrowed to view styles; the other SVG props pass through to the canvas.
 */
export interface SharedIconProps extends Omit<SvgProps, 'style'> {
  style?: StyleProp<ViewStyle>;
}

/** The error mark of form fields. */
export function ExclamationIcon({ color, ...canvas }: SharedIconProps) {
  // The spread comes after the defaults, so callers can replace the size, while `color` is taken
  // out for the path.
  return (
    <Svg width={20} height={20} viewBox="0 0 20 20" fill="none" {...canvas}>
      <Path
        d="M10 2a8 8 0 1 0 0 16 8 8 0 0 0 0-16zm0 3a1 1 0 0 1 1 1v4a1 1 0 1 1-2 0V6a1 1 0 0 1 1-1zm0 8a1 1 0 1 1 0 2 1 1 0 0 1 0-2z"
        fill={color || TailwindColors.red._500}
        fillRule="evenodd"
        clipRule="evenodd"
      />
    </Svg>
  );
}

/**
 * Only the path data is used, so a glyph is outlined here even if it is marked as filled.
 */
const shared = ({ d }: Glyph) =>
  function SharedIcon({ color, fill, ...canvas }: SharedIconProps) {
    const { text } = useTheme();
    // `fill="none"` follows the spread to keep the shape hollow. A caller's `fill` serves as the
    // line colour when `color` is absent.
    return (
      <Svg width={24} height={24} viewBox="0 0 24 24" {...canvas} fill="none">
        <Path
          d={d}
          stroke={color || fill || text.primary}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    );
  };

export const ArrowLeftIcon = shared(glyphs['left-arrow']);
export const CancelIcon = shared(glyphs.close);
export const SendIcon = shared(glyphs.send);
export const ClipboardIcon = shared(sharedGlyphs.clipboard);
export const VersionAutoSaveIcon = shared(sharedGlyphs.autoSave);
export const VersionManualSaveIcon = shared(sharedGlyphs.manualSave);
export const SelectedIcon = shared(glyphs.check1);
export const ChevronDownIcon = shared(sharedGlyphs.chevronDown);
