import type { IntlShape } from 'react-intl';
import {
  emailError,
  emailsError,
  isEmailValid,
  isValidEmailsString,
  requiredError,
  splitEmailString,
} from '../../components/validators';
import { EmailType } from '../../delivery/emailType';
import { SettingKeys } from '../../domain/settingKeys';
import { appMessages, errorMessages, invoiceMessages } from '../../i18n/messages';
import type { RInvoice } from '../../models/database';
import { getRemainingDays } from '../../models/documents/terms';
import { getSetting } from '../../models/settings';

export interface EmailValues {
  /** All the addresses, in one text. */
  overrideToEmail: string;
  message: string;
  /** The address being typed where each one becomes a chip. */
  emailInput: string;
}

function reminderText(remainingDays: number, intl: IntlShape): string {
  const businessName = getSetting<string>(SettingKeys.CompanyName) ?? '';
  if (remainingDays > 0) {
    return intl.formatMessage(invoiceMessages.sendReminderMessagesDueInFuture, {
      noOfDays: remainingDays,
      businessName,
    });
  }
  const message =
    remainingDays < 0
      ? invoiceMessages.sendReminderMessagesOverdue
      : invoiceMessages.sendReminderMessagesDueToday;
  return intl.formatMessage(message, { businessName });
}

export function initialEmail(
  { client, dueDate }: Pick<RInvoice, 'client' | 'dueDate'>,
  emailType: EmailType,
  intl: IntlShape,
): EmailValues {
  const remainingDays = emailType === EmailType.Reminder ? getRemainingDays(dueDate) : null;
  return {
    overrideToEmail: [client?.email, client?.secondaryEmail].filter(Boolean).join(','),
    message:
      remainingDays === null
        ? (getSetting<string>(SettingKeys.EmailDefaultMessage) ?? '')
        : reminderText(remainingDays, intl),
    emailInput: '',
  };
}

export function emailErrors({ overrideToEmail, emailInput }: EmailValues, intl: IntlShape) {
  const to = intl.formatMessage(invoiceMessages.clientLabel);
  const recipients = () => {
    // Separators alone name nobody.
    if (splitEmailString(overrideToEmail).length === 0) return requiredError(intl, to);
    return isValidEmailsString(overrideToEmail) ? undefined : emailsError(intl, to);
  };
  return {
    overrideToEmail: recipients(),
    emailInput:
      emailInput && !isEmailValid(emailInput)
        ? emailError(intl, intl.formatMessage(appMessages.emailAddress))
        : undefined,
  };
}

type Refusal = Record<'title' | 'message', { id: string; defaultMessage: string }>;

/** The list with the typed address added, or why that can't be. */
export function addTypedEmail({
  overrideToEmail,
  emailInput,
}: Pick<EmailValues, 'overrideToEmail' | 'emailInput'>): { added: string } | { refusal: Refusal } {
  const emails = splitEmailString(overrideToEmail);
  const typed = emailInput.trim();
  if (!isEmailValid(typed)) {
    return {
      refusal: {
        title: errorMessages.docSendInvalidEmailTitle,
        message: errorMessages.docSendInvalidEmailMessage,
      },
    };
  }
  if (emails.includes(typed)) {
    return {
      refusal: {
        title: errorMessages.docSendDuplicateEmailTitle,
        message: errorMessages.docSendDuplicateEmailMessage,
      },
    };
  }
  return { added: [...emails, typed].join(',') };
}
