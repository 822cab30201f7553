import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Env } from '../../config/env';
import { TextInput, type TextInputProps } from '../text/TextInput';
import { FieldLabel } from '../text/texts';
import type { FormState } from './createForm';
import { FieldRow } from './FieldRow';
import { useTextBinding } from './useTextBinding';

export interface FieldProps extends TextInputProps {
  form: FormState;
  name: string;
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  /** Shows the error before the user has left the field too. */
  alwaysShowError?: boolean;
  /** Tells what may stand in the field; anything else leaves it as it was. */
  accepts?: (text: string) => boolean;
}

export function BaseField({
  form,
  name,
  label,
  labelStyle,
  alwaysShowError = false,
  accepts,
  ...input
}: FieldProps) {
  const { handlers, isTouched, error } = useTextBinding({ form, name, accepts, ...input });
  const isErrorShown = Boolean(error) && (isTouched || alwaysShowError);
  return (
    <FieldRow error={isErrorShown && error}>
      {label ? <FieldLabel style={[styles.label, labelStyle]}>{label}</FieldLabel> : null}
      <TextInput
        aria-invalid={isErrorShown || undefined}
        {...input}
        accessibilityLabel={input.accessibilityLabel ?? label}
        hasLabel={Boolean(label)}
        {...handlers}
      />
      {/* Lets test tools read the value through the accessibility tree; never a password. */}
      {Env.IS_TESTING && !input.secureTextEntry ? (
        <View accessible accessibilityLabel={handlers.value} style={styles.valueMarker} />
      ) : null}
    </FieldRow>
  );
}

const styles = StyleSheet.create({
  // A long one wraps before it takes the room of what is typed.
  label: { maxWidth: '65%' },
  valueMarker: { width: 2, height: 2, backgroundColor: '#FF0000' },
});
