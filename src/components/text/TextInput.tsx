import { type ComponentRef, type Ref, useState } from 'react';
import {
  Platform,
  StyleSheet,
  type TextInputProps as PlatformTextInputProps,
  View,
} from 'react-native';
import { Colors, TailwindColors } from '../../assets/theme/palettes';
import { styled } from '../theme/styled';
import { textDefaults } from '../theme/textDefaults';
import { useTheme } from '../theme/theme';
import { PlatformTextInput } from './PlatformTextInput';

export interface TextInputProps extends PlatformTextInputProps {
  /** A label stands beside the input, so what is typed lines up at the far end. */
  hasLabel?: boolean;
  ref?: Ref<TextInputHandle>;
}
export type TextInputHandle = ComponentRef<typeof PlatformTextInput>;

function useFocus(props: PlatformTextInputProps) {
  const [isFocused, setFocused] = useState(false);
  const onFocus: PlatformTextInputProps['onFocus'] = event => {
    setFocused(true);
    props.onFocus?.(event);
  };
  const onBlur: PlatformTextInputProps['onBlur'] = event => {
    setFocused(false);
    props.onBlur?.(event);
  };
  return { isFocused, onFocus, onBlur };
}

/** The text input of a form field. */
export function TextInput({ hasLabel, style, ...props }: TextInputProps) {
  const theme = useTheme();
  const { isFocused, onFocus, onBlur } = useFocus(props);
  return (
    <PlatformTextInput
      allowFontScaling={textDefaults.allowFontScaling}
      // The classic theme's placeholder colour is too pale for words.
      placeholderTextColor={theme.text.secondary}
      selectionColor={theme.colorPrimary}
      {...props}
      onFocus={onFocus}
      onBlur={onBlur}
      style={[
        textDefaults.style,
        styles.input,
        { color: theme.text.primary, fontSize: theme.text.size.medium },
        hasLabel && !props.multiline && styles.besideLabel,
        isFocused && Platform.OS === 'web' && { boxShadow: `0 2px 0 ${theme.colorPrimary}` },
        style,
      ]}
    />
  );
}

/** The boxed input of the onboarding and sign-in pages. */
export function OnboardingTextInput({
  hasError,
  style,
  ...props
}: TextInputProps & { hasError?: boolean }) {
  const theme = useTheme();
  const { isFocused, onFocus, onBlur } = useFocus(props);
  const borderColor = hasError
    ? TailwindColors.red._500
    : isFocused
      ? theme.colorPrimary
      : TailwindColors.grey._300;
  return (
    <PlatformTextInput
      allowFontScaling={textDefaults.allowFontScaling}
      placeholderTextColor={Colors.slate._500}
      selectionColor={theme.colorPrimary}
      aria-invalid={hasError}
      {...props}
      onFocus={onFocus}
      onBlur={onBlur}
      style={[
        textDefaults.style,
        styles.boxed,
        { color: theme.text.primary, fontSize: theme.text.size.medium, borderColor },
        isFocused && { boxShadow: `0 0 0 2px ${borderColor}33` },
        hasError && styles.roomForMark,
        style,
      ]}
    />
  );
}

export const SearchInputContainer = styled(View, theme => ({
  flexDirection: 'row',
  alignItems: 'center',
  height: 36,
  borderRadius: 8,
  backgroundColor: theme.background.white,
}));

export function SearchInput({ style, ...props }: TextInputProps) {
  return (
    <TextInput
      returnKeyType="search"
      {...props}
      style={[styles.search, { boxShadow: 'none' }, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: { flex: 1, minHeight: 28, paddingVertical: 4, paddingHorizontal: 0, minWidth: 0 },
  besideLabel: { textAlign: 'right' },
  boxed: {
    width: '100%',
    height: 48,
    borderWidth: 1,
    borderRadius: 8,
    paddingHorizontal: 12,
    backgroundColor: '#fff',
  },
  roomForMark: { paddingRight: 40 },
  search: { alignSelf: 'stretch', paddingRight: 8 },
});
