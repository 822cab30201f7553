import { Platform, type TextStyle } from 'react-native';

const defaults: { allowFontScaling?: boolean; style?: TextStyle } = {};

/**
 * Some Android makers swap the system font for one that is wider than what the layout measured,
 * so the last letters are cut off. An empty family keeps the measured font.
 */
export function fixFontCutoff(): void {
  if (Platform.OS === 'android') defaults.style = { fontFamily: '', fontWeight: 'normal' };
}

/** The app's texts keep their size whatever the system's text size, unless a text asks otherwise. */
export function disableFontScaling(): void {
  defaults.allowFontScaling = false;
}

/** What the kit's `Text` and `TextInput` start from. */
export const textDefaults: Readonly<typeof defaults> = defaults;
