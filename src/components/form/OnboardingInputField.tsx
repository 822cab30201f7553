import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFlags } from '../../diagnostics/flags';
import { InputMessage, Spacer } from '../containers/containers';
import { ExclamationIcon } from '../icons/formIcons';
import { LeftColumnContainer } from '../rows/sections';
import { OnboardingTextInput, type TextInputProps } from '../text/TextInput';
import { InputText } from '../text/texts';
import type { FormState } from './createForm';
import { useTextBinding } from './useTextBinding';

export interface OnboardingInputFieldProps extends TextInputProps {
  form: FormState;
  name: string;
  label?: string;
  /** A hint under the field; an error takes its place. */
  message?: string;
  icon?: ReactNode;
}

/** The boxed field of the onboarding and sign-in pages. */
export function OnboardingInputField({
  form,
  name,
  label,
  message,
  icon,
  ...input
}: OnboardingInputFieldProps) {
  const autoCorrect = useFlags(['text_autocorrect']).text_autocorrect.enabled;
  const { handlers, isTouched, error } = useTextBinding({ form, name, ...input });
  const hasError = isTouched && Boolean(error);
  const hint = hasError ? error : message;
  return (
    <LeftColumnContainer>
      {label ? <InputText>{label}</InputText> : null}
      <Spacer size={0.5} />
      <View style={styles.row}>
        <OnboardingTextInput
          {...input}
          accessibilityLabel={input.accessibilityLabel ?? label}
          autoCapitalize="none"
          autoCorrect={autoCorrect}
          hasError={hasError}
          {...handlers}
        />
        {hasError ? <ExclamationIcon style={styles.mark} /> : null}
      </View>
      {hint ? (
        <InputMessage testID="inputMessage" role={hasError ? 'alert' : undefined}>
          {hint}
        </InputMessage>
      ) : null}
      {icon ? <View style={styles.icon}>{icon}</View> : null}
    </LeftColumnContainer>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'stretch' },
  mark: { position: 'absolute', right: 13, pointerEvents: 'none' },
  icon: { position: 'absolute', right: 10, bottom: 15 },
});
