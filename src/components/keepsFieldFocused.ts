import { Platform } from 'react-native';

/**
 * For the view around suggestions under a text field. In the browser a press on one would take the focus
 * from the field, and that takes the suggestions away before the press is complete.
 */
export const keepsFieldFocused = Platform.select<object>({
  web: { onMouseDown: (event: Event) => event.preventDefault() },
});
