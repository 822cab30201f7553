import type { StyleProp, ViewStyle } from 'react-native';
import { Svg, Path, type SvgProps } from 'react-native-svg';
import { sharedGlyphs } from '../../assets/icons/glyphs';
import { TailwindColors } from '../../assets/theme/palettes';
import { useTheme } from '../theme/theme';

export interface SharedIconProps extends Omit<SvgProps, 'style'> {
  style?: StyleProp<ViewStyle>;
}

/** The error mark of form fields. */
export function ExclamationIcon({ color, ...canvas }: SharedIconProps) {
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

const shared = (name: keyof typeof sharedGlyphs) =>
  function SharedIcon({ color, fill, ...canvas }: SharedIconProps) {
    const { text } = useTheme();
    return (
      <Svg width={24} height={24} viewBox="0 0 24 24" {...canvas} fill="none">
        <Path
          d={sharedGlyphs[name].d}
          stroke={color || fill || text.primary}
          strokeWidth={2}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </Svg>
    );
  };

export const ArrowLeftIcon = shared('arrowLeft');
export const CancelIcon = shared('cancel');
export const SendIcon = shared('send');
export const ClipboardIcon = shared('clipboard');
export const VersionAutoSaveIcon = shared('autoSave');
export const VersionManualSaveIcon = shared('manualSave');
export const SelectedIcon = shared('tick');
export const ChevronDownIcon = shared('chevronDown');
export const CalendarIcon = shared('calendar');
