import type { ComponentRef, Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps, type TextStyle } from 'react-native';

/** An iPhone zooms the page in, for good, when smaller text is about to be typed. */
const SMALLEST_TEXT = 16;

/**
 * Selects an input's text a moment after the focus came: a tap would undo it earlier. What is typed by then mustn't be
 * selected, or the next digit replaces it and 120 becomes 20.
 */
function selectText(input: HTMLInputElement) {
  const selection = setTimeout(() => {
    if (document.activeElement === input) input.select();
  });
  input.addEventListener('input', () => clearTimeout(selection), { once: true });
}

/** The phone's text input as a browser needs it. */
export function PlatformTextInput({
  selectTextOnFocus,
  onFocus,
  style,
  ...props
}: TextInputProps & { ref?: Ref<ComponentRef<typeof TextInput>> }) {
  const size = StyleSheet.flatten(style)?.fontSize ?? SMALLEST_TEXT;
  return (
    <TextInput
      {...props}
      onFocus={event => {
        if (selectTextOnFocus) selectText(event.target as unknown as HTMLInputElement);
        onFocus?.(event);
      }}
      style={[styles.input, style, { fontSize: Math.max(size, SMALLEST_TEXT) }]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    // `TextInput.tsx` shows the focus in its own looks.
    outlineStyle: 'none',
    // A long hint then ends in dots, not in half a letter.
    textOverflow: 'ellipsis',
  } as unknown as TextStyle,
});
