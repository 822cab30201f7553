import { Platform, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import {
  autocapitalizeForNumeric,
  isAndroid,
  isXiaomi,
  needsLimitedMultilineTextInput,
  numericKeyboard,
  PlatformValue,
} from '../../platform/platformHelpers';
import { useFlags } from '../../diagnostics/flags';
import { BaseField, type FieldProps } from './BaseField';
import { OnboardingInputField, type OnboardingInputFieldProps } from './OnboardingInputField';
import { useKeyboardVisible } from './useKeyboardVisible';

export function TextField(props: FieldProps) {
  const autoCorrect = useFlags(['text_autocorrect']).text_autocorrect.enabled;
  return <BaseField autoCapitalize="sentences" autoCorrect={autoCorrect} {...props} />;
}

/** A pasted amount has more signs than digits. Cutting its end off would make it another amount. */
const isShortNumber = (text: string) => text.replace(/\D/g, '').length <= 10;

export const NumericField = (props: FieldProps) => (
  <BaseField
    keyboardType={numericKeyboard()}
    inputMode={Platform.OS === 'web' ? 'decimal' : undefined}
    autoCapitalize={autocapitalizeForNumeric()}
    accepts={isShortNumber}
    // Typing replaces the amount: behind a "0" left standing, 19 % would become 190 %.
    selectTextOnFocus
    {...props}
  />
);

export const PhoneField = (props: FieldProps) => (
  <TextField
    keyboardType={PlatformValue('numbers-and-punctuation', 'phone-pad')}
    autoCapitalize="none"
    autoComplete="tel"
    {...props}
  />
);

export const EmailField = (props: FieldProps) => (
  <TextField
    keyboardType="email-address"
    autoCapitalize="none"
    autoComplete="email"
    testID="emailField"
    {...props}
    // Their keyboard app crashes on a visible caret in e-mail fields.
    caretHidden={isXiaomi() || props.caretHidden}
  />
);

export const PasswordField = (props: FieldProps) => (
  <TextField secureTextEntry autoCapitalize="none" testID="passwordField" {...props} />
);

// In the browser a text area doesn't grow with its text by itself.
const growing = Platform.select<TextStyle>({
  web: { fieldSizing: 'content', resize: 'none' } as TextStyle,
});

const styles = StyleSheet.create({
  multiline: { textAlignVertical: 'top' },
  large: { minHeight: 100 },
});

export interface MultilineFieldProps extends FieldProps {
  minHeight?: number;
}

function MultilineField({ minHeight, ...props }: MultilineFieldProps) {
  const { isKeyboardVisible } = useKeyboardVisible();
  const isLimited = needsLimitedMultilineTextInput();
  const maxHeight = isLimited ? 200 : isAndroid() && isKeyboardVisible ? 350 : undefined;
  const style: StyleProp<TextStyle> = [
    styles.multiline,
    Boolean(minHeight) && styles.large,
    { maxHeight },
    growing,
  ];
  return <TextField {...props} multiline scrollEnabled={isLimited} style={style} />;
}

export const MultilineFieldLarge = (props: FieldProps) => (
  <MultilineField minHeight={100} {...props} />
);
export const MultilineFieldSmall = (props: FieldProps) => <MultilineField {...props} />;

export const EmailInputField = (props: OnboardingInputFieldProps) => (
  <OnboardingInputField
    keyboardType="email-address"
    autoComplete="email"
    testID="emailField"
    caretHidden={isXiaomi()}
    {...props}
  />
);

export const PasswordInputField = ({ style, ...props }: OnboardingInputFieldProps) => (
  <OnboardingInputField
    secureTextEntry
    testID="passwordField"
    {...props}
    style={[{ color: '#111827' }, style]}
  />
);
