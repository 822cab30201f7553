import { Fragment, useState } from 'react';
import { useIntl } from 'react-intl';
import { EmailField, type FormState, PhoneField, TextField, useField } from '../../components/form';
import { HorizontalSeparator } from '../../components/rows';
import { useFlags } from '../../diagnostics/flags';
import { invoiceMessages, type MessageDefinition } from '../../i18n/messages';

interface ContactFieldsProps {
  form: FormState;
  /** What the fields' accessibility labels begin with. */
  owner: 'Client' | 'Invoice client';
}

const phones = [
  ['mobile', invoiceMessages.clientMobilePlaceholder],
  ['phone', invoiceMessages.clientPhonePlaceholder],
  ['fax', invoiceMessages.clientFaxPlaceholder],
] as const;

/** How a client is reached, in the client book and on a document alike. */
export function ContactFields({
  form,
  owner,
  labels,
}: ContactFieldsProps & { labels: Record<(typeof phones)[number][0], MessageDefinition> }) {
  const { formatMessage } = useIntl();
  return (
    <>
      <EmailField
        form={form}
        name="email"
        placeholder={formatMessage(invoiceMessages.clientEmailPlaceholder)}
        accessibilityLabel={`${owner} email field`}
      />
      <SecondaryEmailField form={form} owner={owner} />
      {phones.map(([name, placeholder]) => (
        <Fragment key={name}>
          <HorizontalSeparator />
          <PhoneField
            form={form}
            name={name}
            label={formatMessage(labels[name])}
            placeholder={formatMessage(placeholder)}
            accessibilityLabel={`${owner} ${name} field`}
          />
        </Fragment>
      ))}
    </>
  );
}

/**
 * Most accounts write to one address. Where a stored second one is in the way it shows all the same, or nobody
 * could mend it, and then stays: it must not vanish under the fingers once it is right.
 */
function SecondaryEmailField({ form, owner }: ContactFieldsProps) {
  const { formatMessage } = useIntl();
  const isOffered = useFlags(['doc_multiple_recipients']).doc_multiple_recipients.enabled;
  const { error } = useField(form, 'secondaryEmail');
  const [wasWrong, setWasWrong] = useState(false);
  if (error && !wasWrong) setWasWrong(true);
  if (!isOffered && !wasWrong && !error) return null;
  return (
    <>
      <HorizontalSeparator />
      <EmailField
        form={form}
        name="secondaryEmail"
        placeholder={formatMessage(invoiceMessages.clientSecondaryEmailPlaceholder)}
        accessibilityLabel={`${owner} secondary email field`}
      />
    </>
  );
}

const addressLines = [
  invoiceMessages.clientAddress1Placeholder,
  invoiceMessages.clientAddress2Placeholder,
  invoiceMessages.clientAddress3Placeholder,
];

/** Whom to write to, and where. */
export function AddressFields({
  form,
  owner,
  addressName,
}: ContactFieldsProps & { addressName: 'address' | 'billingAddress' }) {
  const { formatMessage } = useIntl();
  return (
    <>
      <TextField
        form={form}
        name="contact"
        placeholder={formatMessage(invoiceMessages.clientContactPlaceholder)}
        accessibilityLabel={`${owner} contact field`}
        autoCapitalize="words"
      />
      {addressLines.map((placeholder, index) => (
        <Fragment key={placeholder.id}>
          <HorizontalSeparator />
          <TextField
            form={form}
            name={`${addressName}${index + 1}`}
            placeholder={formatMessage(placeholder)}
            accessibilityLabel={`${owner} address ${index + 1} field`}
          />
        </Fragment>
      ))}
    </>
  );
}
