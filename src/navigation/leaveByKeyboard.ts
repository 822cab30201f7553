import { Platform } from 'react-native';
import { isComposing } from '../platform/isComposing';

/** In the browser Escape leaves the screen, and so does Enter in a one-line field where that is done with the form. */
export function leaveByKeyboard(
  leave: () => unknown,
  { byEnter = true } = {},
): (() => void) | undefined {
  if (Platform.OS !== 'web') return undefined;
  const onKeyDown = (event: KeyboardEvent) => {
    const isInField = event.target instanceof HTMLInputElement && event.target.type !== 'checkbox';
    const isDone = event.key === 'Escape' || (byEnter && event.key === 'Enter' && isInField);
    // A dialog above has the keys for itself.
    if (!isDone || isComposing(event) || document.querySelector('dialog[open]')) return;
    // A list of suggestions may want the key first.
    setTimeout(() => {
      if (!event.defaultPrevented) void leave();
    });
  };
  // Text fields keep their keys to themselves, so they are caught on their way down.
  document.addEventListener('keydown', onKeyDown, true);
  return () => document.removeEventListener('keydown', onKeyDown, true);
}
