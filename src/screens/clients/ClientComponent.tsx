import { useCallback, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { PrimaryButton } from '../../components/buttons';
import { ScreenScrollView } from '../../components/containers';
import {
  EmailField,
  type Form,
  PhoneField,
  TextField,
  unwatched,
  useField,
} from '../../components/form';
import { HorizontalSeparator, Section, TransparentSection } from '../../components/rows';
import { useFlags } from '../../diagnostics/flags';
import { clientMessages, invoiceMessages } from '../../i18n/messages';
import type { RClient } from '../../models/database';
import { doesClientHaveInvoices } from '../../models/documents/queries';
import { useRouteHandlers } from '../../navigation/useRouteHandlers';
import { type FormNavigation, useScreenForm } from '../../navigation/useScreenForm';
import {
  type ClientValues,
  clientErrors,
  clientFrom,
  clientValues,
  type EditedClient,
} from './clientForm';
import { hasStatements, onGenerateStatement, trackStatement } from './statement';

interface ClientComponentProps {
  client: EditedClient;
  navigation: FormNavigation;
  save: (client: RClient) => unknown;
  /** Closes the screen once the client is stored; one step back if not given. */
  close?: () => void;
}

/** The form of one client of the book. */
export function ClientComponent({ client, navigation, save, close }: ClientComponentProps) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const store = (values: ClientValues) => save(clientFrom(values));
  const form = useScreenForm<ClientValues>({
    navigation,
    getInitialValues: () => clientValues(client),
    validate: values => clientErrors(values, intl),
    save: store,
    close,
  });

  const newStatement = () => {
    trackStatement('client-edit');
    return onGenerateStatement({
      form: unwatched(form),
      remoteId: client.remoteId,
      navigation,
      save: store,
      intl,
    });
  };
  const latest = useRef(newStatement);
  latest.current = newStatement;
  const onNewStatement = useCallback(() => latest.current(), []);
  useRouteHandlers(hasStatements() ? { onNewStatement } : {});

  return (
    <ScreenScrollView>
      <Section>
        <TextField
          form={form}
          name="billingName"
          placeholder={text(invoiceMessages.clientNamePlaceholder)}
          accessibilityLabel="Client name field"
          autoCapitalize="words"
          autoFocus={!client.updatedAt}
        />
        <HorizontalSeparator />
        <EmailField
          form={form}
          name="email"
          placeholder={text(invoiceMessages.clientEmailPlaceholder)}
          accessibilityLabel="Client email field"
        />
        <HorizontalSeparator />
        <SecondaryEmailField form={form} />
        <PhoneField
          form={form}
          name="mobile"
          label={text(clientMessages.mobileLabel)}
          placeholder={text(invoiceMessages.clientMobilePlaceholder)}
          accessibilityLabel="Client mobile field"
        />
        <HorizontalSeparator />
        <PhoneField
          form={form}
          name="phone"
          label={text(clientMessages.phoneLabel)}
          placeholder={text(invoiceMessages.clientPhonePlaceholder)}
          accessibilityLabel="Client phone field"
        />
        <HorizontalSeparator />
        <PhoneField
          form={form}
          name="fax"
          label={text(clientMessages.faxLabel)}
          placeholder={text(invoiceMessages.clientFaxPlaceholder)}
          accessibilityLabel="Client fax field"
        />
      </Section>
      <Section>
        <TextField
          form={form}
          name="contact"
          placeholder={text(invoiceMessages.clientContactPlaceholder)}
          accessibilityLabel="Client contact field"
          autoCapitalize="words"
        />
        <HorizontalSeparator />
        <TextField
          form={form}
          name="billingAddress1"
          placeholder={text(invoiceMessages.clientAddress1Placeholder)}
          accessibilityLabel="Client address 1 field"
        />
        <HorizontalSeparator />
        <TextField
          form={form}
          name="billingAddress2"
          placeholder={text(invoiceMessages.clientAddress2Placeholder)}
          accessibilityLabel="Client address 2 field"
        />
        <HorizontalSeparator />
        <TextField
          form={form}
          name="billingAddress3"
          placeholder={text(invoiceMessages.clientAddress3Placeholder)}
          accessibilityLabel="Client address 3 field"
        />
      </Section>
      {hasStatements() ? (
        <TransparentSection>
          <PrimaryButton
            accessibilityLabel="Go to client statement"
            disabled={!doesClientHaveInvoices(client.remoteId)}
            onPress={() => void newStatement()}
          >
            {text(invoiceMessages.createClientStatement)}
          </PrimaryButton>
        </TransparentSection>
      ) : null}
    </ScreenScrollView>
  );
}

/**
 * Most accounts write to one address. Where a stored second one is in the way it shows all the same, or nobody
 * could mend it, and then stays: it must not vanish under the fingers once it is right.
 */
function SecondaryEmailField({ form }: { form: Form<ClientValues> }) {
  const { formatMessage } = useIntl();
  const isOffered = useFlags(['doc_multiple_recipients']).doc_multiple_recipients.enabled;
  const { error } = useField(form, 'secondaryEmail');
  const [wasWrong, setWasWrong] = useState(false);
  if (error && !wasWrong) setWasWrong(true);
  if (!isOffered && !wasWrong && !error) return null;
  return (
    <>
      <EmailField
        form={form}
        name="secondaryEmail"
        placeholder={formatMessage(invoiceMessages.clientSecondaryEmailPlaceholder)}
        accessibilityLabel="Client secondary email field"
      />
      <HorizontalSeparator />
    </>
  );
}
