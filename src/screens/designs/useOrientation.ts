import { useWindowDimensions } from 'react-native';

export const Orientation = { PORTRAIT: 'PORTRAIT', LANDSCAPE: 'LANDSCAPE' } as const;
export type Orientation = (typeof Orientation)[keyof typeof Orientation];

/** A square window counts as wide. */
export function useOrientation(): Orientation {
  const { width, height } = useWindowDimensions();
  return width < height ? Orientation.PORTRAIT : Orientation.LANDSCAPE;
}
