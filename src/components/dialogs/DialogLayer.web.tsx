import { type KeyboardEvent, type SyntheticEvent, useLayoutEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../theme/theme';
import type { DialogLayerProps } from './DialogLayer.types';

const frame = {
  position: 'fixed',
  inset: 0,
  width: '100%',
  height: '100%',
  maxWidth: 'none',
  maxHeight: 'none',
  margin: 0,
  padding: 0,
  border: 0,
  outline: 'none',
  background: 'transparent',
  display: 'flex',
} as const;

const backdrop = { position: 'absolute', inset: 0 } as const;

const typingPauseMs = 800;
let typed = { text: '', at: -typingPauseMs };

/** The next choice that begins with the letters typed in one go. */
function findByLetters(choices: HTMLElement[], at: number, { key, timeStamp }: KeyboardEvent) {
  const isNew = timeStamp - typed.at >= typingPauseMs;
  typed = { text: (isNew ? '' : typed.text) + key.toLocaleLowerCase(), at: timeStamp };
  // A first letter goes on to the next such choice, further ones may confirm the same.
  const from = isNew ? at + 1 : Math.max(0, at);
  return [...choices.slice(from), ...choices.slice(0, from)].find(choice =>
    choice.textContent?.toLocaleLowerCase().startsWith(typed.text),
  );
}

/** Up and down walk through the choices and letters find one, as in the system's own menus. */
function moveFocus(event: KeyboardEvent<HTMLDialogElement>) {
  const step = event.key === 'ArrowDown' ? 1 : event.key === 'ArrowUp' ? -1 : 0;
  const isLetter = /^\S$/u.test(event.key) && !event.ctrlKey && !event.metaKey && !event.altKey;
  const isText = /^(INPUT|TEXTAREA)$/.test((event.target as Element).tagName);
  if ((step === 0 && !isLetter) || isText) return;
  const choices = [...event.currentTarget.querySelectorAll<HTMLElement>('[tabindex="0"]')];
  const at = choices.indexOf(document.activeElement as HTMLElement);
  const next = step ? choices.at((at + step) % choices.length) : findByLetters(choices, at, event);
  next?.focus();
  event.preventDefault();
}

/** React hears nothing while it takes a dialog away, so a field would not know that it has the focus again. */
function tellFocus() {
  const focused = document.activeElement;
  queueMicrotask(() => {
    if (focused === document.activeElement) {
      focused?.dispatchEvent(new FocusEvent('focusin', { bubbles: true }));
    }
  });
}

/**
 * Lays a dialog over everything else. The browser's own modal dialog keeps the focus inside,
 * silences the page behind it for screen readers and gives the focus back when it closes.
 */
export function DialogLayer({
  children,
  onDismiss,
  role = 'dialog',
  label,
  placement,
  isDimmed = true,
  testID,
}: DialogLayerProps) {
  const { background } = useTheme();
  const dialog = useRef<HTMLDialogElement>(null);

  // Closes while still in the page, or the focus would be lost instead of given back.
  useLayoutEffect(() => {
    const { current } = dialog;
    // Without a title it is called like the button that opened it.
    const opener = document.activeElement;
    const name = opener?.getAttribute('aria-label') ?? opener?.textContent;
    if (current && name && !current.hasAttribute('aria-label')) {
      current.setAttribute('aria-label', name.slice(0, 100));
    }
    if (current && !current.open) current.showModal();
    return () => {
      current?.close();
      tellFocus();
    };
  }, []);

  const cancel = (event: SyntheticEvent) => {
    event.preventDefault();
    event.stopPropagation();
    onDismiss?.();
  };

  return createPortal(
    <dialog
      ref={dialog}
      role={role}
      aria-modal
      aria-label={label}
      data-testid={testID}
      style={frame}
      // Browsers let a repeated Escape through "cancel", so the key itself is held back.
      onKeyDown={event => {
        if (event.key === 'Escape') cancel(event);
        else moveFocus(event);
      }}
      onCancel={cancel}
    >
      {/* Dimming is the layer's own business; the browser would add some. */}
      <style>{'dialog::backdrop { background: none }'}</style>
      <View style={[styles.layer, placement, isDimmed && { backgroundColor: background.overlay }]}>
        {/* A press there must not take the focus from the dialog either. */}
        <div
          style={backdrop}
          onMouseDown={event => event.preventDefault()}
          onClick={() => onDismiss?.()}
        />
        {children}
      </View>
    </dialog>,
    document.body,
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
});
