import { useIntl } from 'react-intl';
import { HeaderButton } from '../../../components/buttons';
import { ScreenScrollView } from '../../../components/containers';
import { TextField } from '../../../components/form';
import { HorizontalSeparator, Section } from '../../../components/rows';
import {
  duplicateEmailError,
  emailError,
  isEmailValid,
  requiredError,
} from '../../../components/validators';
import { useFlags } from '../../../diagnostics/flags';
import type { DocTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoiceClient } from '../../../models/database';
import { defaultInvoiceClient } from '../../../models/documents/record';
import type { ScreenProps, WithBack } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { combineContactInfo } from '../../clients/contacts/contactValues';
import { ClientImportButton } from '../../clients/contacts/importButtons';
import { AddressFields, ContactFields } from '../../clients/contactFields';
import { useDocumentForm } from './useDocumentForm';

declare module '../../../navigation/routes' {
  interface EditorFormParams {
    InvoiceClientScreen: {
      client?: RInvoiceClient;
      onSubmit: (client: RInvoiceClient) => unknown;
      onDelete: (goBack: boolean) => unknown;
      docType?: DocTypes;
    } & WithBack;
  }
}

type Props = ScreenProps<'InvoiceClientScreen'>;

export const invoiceClientNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.clientTitle,
    backLabel: 'Invoice client back',
    route,
    right: () => (
      <HeaderButton
        iconName="delete"
        accessibilityLabel="Delete client button"
        onPress={() => route.params.onDelete(true)}
      />
    ),
  });

const emptyClient = (): RInvoiceClient => ({
  clientRemoteId: null,
  name: null,
  email: null,
  secondaryEmail: null,
  phone: null,
  mobile: null,
  fax: null,
  contact: null,
  address1: null,
  address2: null,
  address3: null,
  shipAmount: null,
  ...defaultInvoiceClient(),
});

/** The client as this document has it. */
export function InvoiceClientScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const hasSecondEmail = useFlags(['doc_multiple_recipients']).doc_multiple_recipients.enabled;
  const form = useDocumentForm<RInvoiceClient>({
    navigation,
    getInitialValues: () => ({ ...(params.client ?? emptyClient()) }),
    validate: ({ name, email, secondaryEmail }) => ({
      name: name ? undefined : requiredError(intl, text(invoiceMessages.clientNamePlaceholder)),
      email:
        email && !isEmailValid(email)
          ? emailError(intl, text(invoiceMessages.clientEmailPlaceholder))
          : undefined,
      // Nobody could mend what isn't shown.
      secondaryEmail:
        hasSecondEmail && secondaryEmail
          ? !isEmailValid(secondaryEmail)
            ? emailError(intl, text(invoiceMessages.clientSecondaryEmailPlaceholder))
            : secondaryEmail === email
              ? duplicateEmailError(intl)
              : undefined
          : undefined,
    }),
    toResult: values => [values],
    hand: params.onSubmit,
  });

  return (
    <ScreenScrollView>
      <Section>
        <TextField
          form={form}
          name="name"
          placeholder={text(invoiceMessages.clientNamePlaceholder)}
          accessibilityLabel="Client name field"
          autoCapitalize="words"
        />
        <HorizontalSeparator />
        <ContactFields
          form={form}
          owner="Invoice client"
          labels={{
            mobile: invoiceMessages.clientMobileLabel,
            phone: invoiceMessages.clientPhoneLabel,
            fax: invoiceMessages.clientFaxLabel,
          }}
        />
      </Section>
      <Section>
        <AddressFields form={form} owner="Invoice client" addressName="address" />
      </Section>
      <ClientImportButton
        contactSelected={contact => {
          const { companyName, contactName, phone, ...same } = combineContactInfo(contact);
          form.setValues({ ...same, name: companyName, contact: contactName, mobile: phone });
        }}
      />
    </ScreenScrollView>
  );
}
