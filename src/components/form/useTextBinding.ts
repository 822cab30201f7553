import type { TextInputProps } from 'react-native';
import type { FormState } from './createForm';
import { addKeystroke } from './keystrokes';
import { useField } from './useForm';

interface Bound {
  form: FormState;
  name: string;
  accessibilityLabel?: string;
  keyboardType?: TextInputProps['keyboardType'];
  onChange?: TextInputProps['onChange'];
  onChangeText?: (text: string) => void;
  /** Tells what may stand in the field; anything else leaves it as it was. */
  accepts?: (text: string) => boolean;
  onBlur?: TextInputProps['onBlur'];
}

/** Ties a text input to its form value: what it shows, and what typing and leaving it do. */
export function useTextBinding({ form, name, ...caller }: Bound) {
  const { value, isTouched, error } = useField(form, name);
  const handlers = {
    value: value === undefined || value === null ? '' : String(value),
    onChange: (event => {
      addKeystroke(caller.accessibilityLabel, event.nativeEvent.text?.length ?? 0);
      caller.onChange?.(event);
    }) satisfies TextInputProps['onChange'],
    onChangeText(typed: string) {
      // Phone keyboards put a blank after an address that they suggest.
      const text = caller.keyboardType === 'email-address' ? typed.trim() : typed;
      // What is too long already may still be shortened.
      if (caller.accepts?.(text) === false && text.length >= handlers.value.length) return;
      form.setFieldValue(name, text);
      caller.onChangeText?.(text);
    },
    onBlur: (event => {
      form.setFieldTouched(name);
      caller.onBlur?.(event);
    }) satisfies TextInputProps['onBlur'],
  };
  return { handlers, isTouched, error };
}
