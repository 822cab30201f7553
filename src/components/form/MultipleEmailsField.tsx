import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { ErrorText } from '../containers/containers';
import { TextInput, type TextInputHandle } from '../text/TextInput';
import { Text } from '../text/texts';
import { useTheme } from '../theme/theme';
import { splitEmailString } from '../validators';
import { BADGE_HEIGHT, BADGE_MARGIN, EmailBadge } from './EmailBadge';
import { EMAIL_SEPARATOR, readEmailInput, withoutEmail } from './emailList';

export interface MultipleEmailsFieldProps {
  label: string;
  /** The label unless given. */
  accessibilityLabel?: string;
  /** The addresses in one text; the caller keeps it, and the text being typed. */
  value: string;
  inputValue: string;
  /** Makes an address of the typed text; false when it was refused and the user told why. */
  onAddEmail: () => boolean;
  onValueChanged: (value: string) => void;
  onInputValueChanged: (text: string) => void;
  error?: string;
}

export function MultipleEmailsField({
  label,
  accessibilityLabel = label,
  value,
  inputValue,
  onAddEmail,
  onValueChanged,
  onInputValueChanged,
  error,
}: MultipleEmailsFieldProps) {
  const theme = useTheme();
  const emails = splitEmailString(value);
  const [selected, setSelected] = useState('');
  const input = useRef<TextInputHandle>(null);
  const badges = useRef<ComponentRef<typeof ScrollView>>(null);

  // Key, blur and submit may all stand for one act, and come before the caller's next drawing.
  const latest = useRef({ typed: inputValue, onAddEmail });
  latest.current = { typed: inputValue, onAddEmail };
  const refused = useRef<string>(undefined);
  const typedBeforeKey = useRef(inputValue);
  // On iOS a Backspace right after an address is often meant for the separator, which is gone by then.
  const isBackspaceSkipped = useRef(false);
  const skipBackspace = () => {
    isBackspaceSkipped.current = Platform.OS === 'ios';
  };

  const confirm = () => {
    const { typed } = latest.current;
    // The space after a comma: what is typed next belongs here too.
    if (typed === '') return skipBackspace();
    // Told once about this text, the user may leave it for later.
    if (typed === refused.current) return;
    refused.current = typed;
    if (latest.current.onAddEmail()) {
      refused.current = undefined;
      latest.current.typed = '';
      typedBeforeKey.current = '';
      skipBackspace();
    } else input.current?.focus();
  };
  const latestConfirm = useRef(confirm);
  latestConfirm.current = confirm;

  // The caller reads its own copy of the text, so it must have drawn the last letters first.
  const [confirmations, setConfirmations] = useState(0);
  useEffect(() => {
    if (confirmations > 0) latestConfirm.current();
  }, [confirmations]);

  const onChangeText = (text: string) => {
    const read = readEmailInput(text, emails);
    if (read.typed !== refused.current || read.isConfirmed) refused.current = undefined;
    if (read.added.length > 0) onValueChanged([...emails, ...read.added].join(EMAIL_SEPARATOR));
    onInputValueChanged(read.typed);
    if (read.isConfirmed) setConfirmations(count => count + 1);
  };

  const onKeyPress = (key: string) => {
    // Android reports a key after the text has changed, the others before.
    const before = Platform.OS === 'android' ? typedBeforeKey.current : latest.current.typed;
    typedBeforeKey.current = latest.current.typed;
    const last = emails.at(-1);
    const isSkipped = isBackspaceSkipped.current;
    isBackspaceSkipped.current = false;
    if (key === 'Backspace' && !isSkipped && before === '' && last) setSelected(last);
    // Browsers keep spaces out of an e-mail input's text, so the key itself has to tell.
    if (key === ' ' && Platform.OS === 'web') confirm();
  };

  const select = (email: string, isSelected: boolean) =>
    setSelected(current => (isSelected ? email : current === email ? '' : current));

  const remove = (email: string) => {
    const index = emails.indexOf(email);
    input.current?.focus();
    setSelected(emails[index - 1] ?? '');
    onValueChanged(withoutEmail(emails, email));
  };

  const replace = (email: string, key: string) => {
    onInputValueChanged(latest.current.typed + key);
    onValueChanged(withoutEmail(emails, email));
    setSelected('');
    input.current?.focus();
  };

  return (
    <View style={[styles.field, { paddingHorizontal: theme.sectionCards.row.padding }]}>
      <View style={styles.label}>
        <Text>{label}</Text>
      </View>
      <View style={styles.column}>
        {emails.length > 0 ? (
          <ScrollView
            ref={badges}
            nestedScrollEnabled
            keyboardShouldPersistTaps="always"
            style={styles.scroll}
            contentContainerStyle={styles.badges}
            onContentSizeChange={() => badges.current?.scrollToEnd()}
          >
            {emails.map((email, index) => (
              <EmailBadge
                // The same address may stand twice.
                key={index}
                isSelected={email === selected}
                onSelect={isSelected => select(email, isSelected)}
                onDelete={() => remove(email)}
                onEdit={key => replace(email, key)}
              >
                {email}
              </EmailBadge>
            ))}
          </ScrollView>
        ) : null}
        <TextInput
          ref={input}
          accessibilityLabel={accessibilityLabel}
          value={inputValue}
          onChangeText={onChangeText}
          onKeyPress={({ nativeEvent }) => onKeyPress(nativeEvent.key)}
          onSubmitEditing={() => {
            if (latest.current.typed === '') input.current?.blur();
            confirm();
          }}
          onBlur={() => {
            if (latest.current.typed !== '') confirm();
          }}
          submitBehavior="submit"
          // What the browser goes by.
          blurOnSubmit={false}
          returnKeyType="next"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="email"
          keyboardType="email-address"
          style={styles.input}
        />
        {error ? (
          <ErrorText testID="errorText" style={styles.error}>
            {error}
          </ErrorText>
        ) : null}
      </View>
    </View>
  );
}

const LINE_HEIGHT = BADGE_HEIGHT + 2 * BADGE_MARGIN;

const styles = StyleSheet.create({
  field: { flexDirection: 'row', gap: 8, paddingVertical: 10 },
  label: { height: BADGE_HEIGHT, justifyContent: 'center' },
  column: { flex: 1, minWidth: 0, gap: 4 },
  // Half a line tells that there are more.
  scroll: {
    maxHeight: LINE_HEIGHT * 3.5,
    flexGrow: 0,
    marginVertical: -BADGE_MARGIN,
    zIndex: 1,
  },
  badges: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, alignItems: 'flex-start' },
  input: {
    flex: undefined,
    width: '100%',
    minHeight: BADGE_HEIGHT,
    paddingHorizontal: 8,
    paddingVertical: 0,
    marginBottom: 8,
  },
  error: { marginTop: -8 },
});
