import { type ComponentRef, type Ref, useRef } from 'react';
import { StyleSheet, TextInput, type TextInputProps, type TextStyle } from 'react-native';
import { isComposing } from '../../platform/isComposing';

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
  onBlur,
  onKeyPress,
  style,
  ...props
}: TextInputProps & { ref?: Ref<ComponentRef<typeof TextInput>> }) {
  // Coming back from another window or app, one goes on typing where one was.
  const isWindowLeft = useRef(false);
  const size = StyleSheet.flatten(style)?.fontSize ?? SMALLEST_TEXT;
  return (
    <TextInput
      {...props}
      onFocus={event => {
        if (selectTextOnFocus && !isWindowLeft.current)
          selectText(event.target as unknown as HTMLInputElement);
        isWindowLeft.current = false;
        onFocus?.(event);
      }}
      onBlur={event => {
        isWindowLeft.current = document.activeElement === (event.target as unknown as Element);
        onBlur?.(event);
      }}
      onKeyPress={event => {
        if (!isComposing(event.nativeEvent as unknown as KeyboardEvent)) onKeyPress?.(event);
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
