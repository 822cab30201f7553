import { appMessages } from './appMessages';
import { appRateMessages } from './appRateMessages';
import { clientMessages } from './clientMessages';
import { errorMessages } from './errorMessages';
import { expenseMessages } from './expenseMessages';
import { invoiceMessages } from './invoiceMessages';
import { itemMessages } from './itemMessages';
import { modalMessages } from './modalMessages';
import { onboardingMessages } from './onboardingMessages';
import { paymentsMessage } from './paymentsMessage';
import { paywallMessages } from './paywallMessages';
import { settingsMessages } from './settingsMessages';
import { taxMonths } from './taxMonths';
import { validationMessages } from './validationMessages';

/**
 * Every message by its key alone. Nine keys occur in two groups; the later group wins, so the order counts.
 */
export const allMessages = {
  ...appMessages,
  ...appRateMessages,
  ...clientMessages,
  ...expenseMessages,
  ...errorMessages,
  ...invoiceMessages,
  ...itemMessages,
  ...onboardingMessages,
  ...paywallMessages,
  ...settingsMessages,
  ...validationMessages,
  ...paymentsMessage,
  ...taxMonths,
  ...modalMessages,
};
