import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { Env } from '../../config/env';
import { ErrorText } from '../containers/containers';
import { Row } from '../rows/Row';
import { TextInput, type TextInputProps } from '../text/TextInput';
import { FieldLabel } from '../text/texts';
import { useTheme } from '../theme/theme';
import type { FormState } from './createForm';
import { useTextBinding } from './useTextBinding';

export interface FieldProps extends TextInputProps {
  form: FormState;
  name: string;
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  /** Shows the error before the user has left the field too. */
  alwaysShowError?: boolean;
}

export function BaseField({
  form,
  name,
  label,
  labelStyle,
  alwaysShowError = false,
  ...input
}: FieldProps) {
  const { handlers, isTouched, error } = useTextBinding({ form, name, ...input });
  const { padding } = useTheme().sectionCards.row;
  const isErrorShown = Boolean(error) && (isTouched || alwaysShowError);
  return (
    <View style={[styles.field, isErrorShown && styles.belowError]}>
      <Row style={isErrorShown && roomForError}>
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
      </Row>
      {isErrorShown ? (
        <ErrorText testID="errorText" style={{ paddingHorizontal: padding }}>
          {error}
        </ErrorText>
      ) : null}
    </View>
  );
}

// The error is tucked under the row, so it needs room there to clear the input and its underline.
// Not in the sheet: in the browser its classes lose against the row's own padding.
const roomForError = { paddingBottom: 19 };

const styles = StyleSheet.create({
  field: { flexGrow: 1, flexShrink: 1 },
  // A long one wraps before it takes the room of what is typed.
  label: { maxWidth: '56%' },
  belowError: { paddingBottom: 5 },
  valueMarker: { width: 2, height: 2, backgroundColor: '#FF0000' },
});
