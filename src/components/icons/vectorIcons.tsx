/*
 * Draws two filled SVG icons that take nothing from the theme.
 */
import { Svg, Path } from 'react-native-svg';
import type { SharedIconProps } from './formIcons';

/**
 * The arrow is a closed shape, so `color` becomes its fill, with black when none is given. The 20
 * by 21 drawing is scaled to fit a 25 by 25 canvas, which callers can resize through the spread
 * props.
 */
export const RightChevronIcon = ({ color, ...canvas }: SharedIconProps) => (
  <Svg width={25} height={25} viewBox="0 0 20 21" fill="none" {...canvas}>
    <Path
      d="M7.3 5.8a1 1 0 0 1 1.4 0l4 4a1 1 0 0 1 0 1.4l-4 4a1 1 0 0 1-1.4-1.4l3.3-3.3-3.3-3.3a1 1 0 0 1 0-1.4z"
      fill={color || 'black'}
      fillRule="evenodd"
      clipRule="evenodd"
    />
  </Svg>
);

/** A receipt with a return arrow; its two colours are fixed. */
export const VersionRestoredIcon = ({ color: _color, ...canvas }: SharedIconProps) => (
  <Svg width="14" height="16" viewBox="0 0 14 16" fill="none" {...canvas}>
    <Path
      d="M2 0h10a2 2 0 0 1 2 2v14l-3.5-2L7 16l-3.5-2L0 16V2a2 2 0 0 1 2-2z"
      fill="#757575"
      fillRule="evenodd"
      clipRule="evenodd"
    />
    <Path
      d="M6 3v2.2h1.8a3.3 3.3 0 0 1 3.3 3.3V12H9.5V8.5a1.7 1.7 0 0 0-1.7-1.7H6V9L3 6z"
      fill="#FFFFFF"
      fillRule="evenodd"
      clipRule="evenodd"
    />
  </Svg>
);
