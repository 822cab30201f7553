import { defineMessages } from './defineMessages';

/** Why a form field is not accepted. */
export const validationMessages = defineMessages({
  invalidNumber: {
    id: 'validation.invalidNumber',
    defaultMessage: 'Invalid number',
  },
  invalidPercentage: {
    id: 'validation.invalidPercentage',
    defaultMessage: '{field} must be between 0 and 100%',
  },
  invoiceNumberFormat: {
    id: 'validation.invoiceNumberFormat',
    defaultMessage: '{field} must be letters followed by digits',
  },
  maxCharacterLimit: {
    id: 'validation.maxCharacterLimit',
    defaultMessage: '{field} must be {max} characters at most',
  },
  minCharacterLimit: {
    id: 'validation.minCharacterLimit',
    defaultMessage: '{field} must be at least {min} characters',
  },
  isRequired: {
    id: 'validation.isRequired',
    defaultMessage: '{field} is required',
  },
  passwordsMustMatch: {
    id: 'validation.passwordsMustMatch',
    defaultMessage: 'Passwords must match',
  },
  positiveDiscountAmount: {
    id: 'validation.positiveDiscountAmount',
    defaultMessage: '{field} must be greater than or equal to 0',
  },
  validNumber: {
    id: 'validation.validNumber',
    defaultMessage: '{field} must be a valid number',
  },
  validEmail: {
    id: 'validation.validEmail',
    defaultMessage: '{field} must be a valid email',
  },
  validEmails: {
    id: 'validation.validEmails',
    defaultMessage: '{field} must be a valid email or list of emails',
  },
  depositAmount: {
    id: 'validation.depositAmount',
    defaultMessage: 'Deposit cannot exceed invoice balance',
  },
  duplicateEmail: {
    id: 'validation.duplicateEmail',
    defaultMessage: 'Email already in use',
  },
});
