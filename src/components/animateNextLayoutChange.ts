import { LayoutAnimation } from 'react-native';

/** Called just before changing what is shown. */
export const animateNextLayoutChange = (): void =>
  LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
