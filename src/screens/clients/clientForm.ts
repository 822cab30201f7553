import type { IntlShape } from 'react-intl';
import {
  emailError,
  isEmailValid,
  requiredError,
  testDuplicateEmailWith,
} from '../../components/validators';
import { invoiceMessages, type MessageDefinition } from '../../i18n/messages';
import type { RClient } from '../../models/database';
import type { RouteParams } from '../../navigation/routes';

const textFields = [
  'billingName',
  'email',
  'secondaryEmail',
  'phone',
  'mobile',
  'fax',
  'contact',
  'billingAddress1',
  'billingAddress2',
  'billingAddress3',
] as const;

type Texts = Record<(typeof textFields)[number], string>;

export type EditedClient = RouteParams['ClientScreen']['client'];

/** A client as its form holds it: an empty text where there is none, so that typing and erasing changes nothing. */
export type ClientValues = Omit<EditedClient, keyof Texts> & Texts;

const withTexts = <Value>(
  client: EditedClient | ClientValues,
  read: (text?: string | null) => Value,
) => Object.fromEntries(textFields.map(name => [name, read(client[name])]));

export const clientValues = (client: EditedClient): ClientValues =>
  ({ ...client, ...withTexts(client, text => text ?? '') }) as ClientValues;

export const clientFrom = (values: ClientValues): RClient => ({
  ...values,
  ...withTexts(values, text => text || null),
  updated: new Date(),
});

export function clientErrors(values: ClientValues, intl: IntlShape) {
  const text = (message: MessageDefinition) => intl.formatMessage(message);
  const malformed = (email: string, field: MessageDefinition) =>
    email && !isEmailValid(email) ? emailError(intl, text(field)) : undefined;
  const duplicate = testDuplicateEmailWith('email', intl);
  return {
    billingName: values.billingName
      ? undefined
      : requiredError(intl, text(invoiceMessages.clientNamePlaceholder)),
    email: malformed(values.email, invoiceMessages.clientEmailPlaceholder),
    secondaryEmail:
      malformed(values.secondaryEmail, invoiceMessages.clientSecondaryEmailPlaceholder) ??
      (duplicate.test(values.secondaryEmail, values) ? undefined : duplicate.message),
  };
}
