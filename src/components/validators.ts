import type { IntlShape } from 'react-intl';
import { validationMessages } from '../i18n/messages';

const aboutField =
  (key: keyof typeof validationMessages) =>
  (intl: IntlShape, field: string): string =>
    intl.formatMessage(validationMessages[key], { field });

export const requiredError = aboutField('isRequired');
export const discountRateError = aboutField('invalidPercentage');
export const emailError = aboutField('validEmail');
export const emailsError = aboutField('validEmails');
export const negativeDiscountError = aboutField('positiveDiscountAmount');
export const numberError = aboutField('validNumber');
export const invoiceNumberError = aboutField('invoiceNumberFormat');

export const maxCharacterError = (intl: IntlShape, field: string, max: number): string =>
  intl.formatMessage(validationMessages.maxCharacterLimit, { field, max });
export const minCharacterError = (intl: IntlShape, field: string, min: number): string =>
  intl.formatMessage(validationMessages.minCharacterLimit, { field, min });

export const duplicateEmailError = (intl: IntlShape): string =>
  intl.formatMessage(validationMessages.duplicateEmail);
export const matchingPasswordError = (intl: IntlShape): string =>
  intl.formatMessage(validationMessages.passwordsMustMatch);
export const depositAmountError = (intl: IntlShape): string =>
  intl.formatMessage(validationMessages.depositAmount);

/** The addresses typed into one field, parted by commas, semicolons or spaces. */
export function splitEmailString(text: string): string[] {
  return [',', ';', ' ']
    .reduce(
      (pieces, separator) =>
        pieces.flatMap(piece => piece.split(separator).map(part => part.trim())),
      [text],
    )
    .filter(piece => piece !== '');
}

/** One part of a host's name. */
const label = '[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?';

/**
 * The one rule for a single address: that of browsers' e-mail inputs. Only an address without a dot behind the "@" is
 * more likely half typed than one of a host nearby.
 */
const emailPattern = new RegExp(`^[a-z0-9.!#$%&'*+/=?^_\`{|}~-]+@${label}(?:\\.${label})+$`, 'i');

export const isEmailValid = (text: string | null | undefined): boolean =>
  emailPattern.test(text ?? '');

export const isValidEmailsString = (value: unknown): boolean =>
  typeof value === 'string' && splitEmailString(value).every(isEmailValid);

/**
 * The rule that an address differs from the one in a sibling field. `test` takes the field's
 * value and the form's values, and passes an empty field.
 */
export function testDuplicateEmailWith(sibling: string, intl: IntlShape) {
  return {
    name: 'duplicate-email',
    message: duplicateEmailError(intl),
    test: (value: string | null | undefined, values: object): boolean =>
      !value || value !== (values as Record<string, unknown>)[sibling],
  };
}
