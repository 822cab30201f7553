import { Platform } from 'react-native';
import {
  EmailField,
  type Form,
  MultipleEmailsField,
  TextField,
  unwatched,
  useField,
} from '../../components/form';
import { useFlags } from '../../diagnostics/flags';
import type { EmailValues } from './emailForm';

interface Props {
  form: Form<EmailValues>;
  label: string;
  accessibilityLabel: string;
  /** Takes the typed address into the list; false when it was refused. */
  onAddEmail: () => boolean;
}

function ManyRecipients({ form, onAddEmail, ...labels }: Props) {
  const source = unwatched(form);
  const recipients = useField(source, 'overrideToEmail');
  const typed = useField(source, 'emailInput');
  return (
    <MultipleEmailsField
      {...labels}
      value={String(recipients.value)}
      inputValue={String(typed.value)}
      onAddEmail={onAddEmail}
      onValueChanged={value => source.setFieldValue('overrideToEmail', value)}
      onInputValueChanged={text => source.setFieldValue('emailInput', text)}
      error={typed.isTouched ? (recipients.error ?? typed.error) : undefined}
    />
  );
}

// A browser's e-mail input swallows the spaces between several addresses.
const AddressesField = Platform.OS === 'web' ? TextField : EmailField;

/** Whom the document goes to: chips, or one field in which the user writes the whole list. */
export function EmailRecipientField(props: Props) {
  const { doc_multiple_recipients } = useFlags(['doc_multiple_recipients']);
  if (doc_multiple_recipients.enabled) return <ManyRecipients {...props} />;
  const { form, label, accessibilityLabel } = props;
  return (
    <AddressesField
      form={form}
      name="overrideToEmail"
      placeholder={label}
      accessibilityLabel={accessibilityLabel}
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="email"
      multiline={Platform.OS === 'ios'}
      style={{ minHeight: 44 }}
    />
  );
}
