import { useCallback, useRef } from 'react';
import { useIntl } from 'react-intl';
import { PrimaryButton } from '../../components/buttons';
import { ScreenScrollView } from '../../components/containers';
import { unwatched } from '../../components/form';
import { HorizontalSeparator, Section, TransparentSection } from '../../components/rows';
import { clientMessages, invoiceMessages } from '../../i18n/messages';
import { RClient } from '../../models/database';
import { doesClientHaveInvoices } from '../../models/documents/queries';
import { useRecordForm } from '../../navigation/useRecordForm';
import { useRouteHandlers } from '../../navigation/useRouteHandlers';
import type { FormNavigation } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import {
  type ClientValues,
  clientErrors,
  clientFrom,
  clientValues,
  type EditedClient,
} from './clientForm';
import { ClientNameWithAutofill } from './contacts/ClientNameWithAutofill';
import { importedClient, suggestedClient } from './contacts/contactValues';
import { ClientImportButton } from './contacts/importButtons';
import { AddressFields, ContactFields } from './contactFields';
import { onGenerateStatement, trackStatement } from './statement/openStatement';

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
  const { form, store } = useRecordForm<RClient, EditedClient, ClientValues>({
    navigation,
    type: RClient,
    opened: client,
    toValues: clientValues,
    deletionQuestion: clientMessages.deleteClientMessageGeneric,
    validate: values => clientErrors(values, intl),
    save: values => save(clientFrom(values)),
    close,
  });
  useUnfinishedForm(form, { list: 'ClientListScreen', remoteId: client.remoteId });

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
  useRouteHandlers({ onNewStatement });

  return (
    <ScreenScrollView>
      <Section>
        <ClientNameWithAutofill
          form={form}
          clientNameField="billingName"
          placeholder={text(invoiceMessages.clientNamePlaceholder)}
          autoFocus={!client.updatedAt}
          onContactPress={contact =>
            form.setValues(suggestedClient(contact, unwatched(form).values.billingAddress1))
          }
        />
        <HorizontalSeparator />
        <ContactFields
          form={form}
          owner="Client"
          labels={{
            mobile: clientMessages.mobileLabel,
            phone: clientMessages.phoneLabel,
            fax: clientMessages.faxLabel,
          }}
        />
      </Section>
      <Section>
        <AddressFields form={form} owner="Client" addressName="billingAddress" />
      </Section>
      {client.updated ? null : (
        <ClientImportButton contactSelected={contact => form.setValues(importedClient(contact))} />
      )}
      <TransparentSection>
        <PrimaryButton
          accessibilityLabel="Go to client statement"
          disabled={!doesClientHaveInvoices(client.remoteId)}
          onPress={() => void newStatement()}
        >
          {text(invoiceMessages.createClientStatement)}
        </PrimaryButton>
      </TransparentSection>
    </ScreenScrollView>
  );
}
