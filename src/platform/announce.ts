import { AccessibilityInfo } from 'react-native';

/** Lets a screen reader say it once it has said what it is at. */
export const announce = (text: string): void =>
  AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: true });
