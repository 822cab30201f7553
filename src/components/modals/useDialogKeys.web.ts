import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';

const reachable = 'a[href], button, input, textarea, select, [tabindex="0"]';

/**
 * Gives an open dialog the keyboard: Escape closes it if it can be closed, Tab stays inside, and
 * the focus goes back to where it was. The dialog is named after its title. The answer is the ref of the dialog's card.
 */
export function useDialogKeys(onDismiss: (() => void) | undefined, _isBackKeyIdle?: boolean) {
  const card = useRef<ComponentRef<typeof View>>(null);
  const latest = useRef(onDismiss);
  latest.current = onDismiss;

  useEffect(() => {
    const element = card.current as unknown as HTMLElement | null;
    const title = element?.querySelector('h1, h2, [role="heading"]')?.textContent;
    if (title) element?.setAttribute('aria-label', title);
  });

  useEffect(() => {
    const element = card.current as unknown as HTMLElement | null;
    const before = document.activeElement as HTMLElement | null;
    element?.focus();

    const onKeyDown = (event: KeyboardEvent) => {
      // An alert over the dialog has the keyboard for itself.
      if (document.querySelector('dialog[open]')) return;
      if (event.key === 'Escape') {
        // The screen under the dialog would leave too.
        event.preventDefault();
        latest.current?.();
      }
      if (event.key !== 'Tab' || !element) return;
      const stops = [...element.querySelectorAll<HTMLElement>(reachable)];
      const edge = event.shiftKey ? stops[0] : stops.at(-1);
      const isInside = element.contains(document.activeElement);
      if (isInside && document.activeElement !== edge && document.activeElement !== element) return;
      if (isInside && document.activeElement === element && !event.shiftKey) return;
      event.preventDefault();
      (event.shiftKey ? stops.at(-1) : stops[0])?.focus();
    };
    document.addEventListener('keydown', onKeyDown);
    return () => {
      document.removeEventListener('keydown', onKeyDown);
      before?.focus?.();
    };
  }, []);

  return card;
}
