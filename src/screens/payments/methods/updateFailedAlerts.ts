import type { IntlShape } from 'react-intl';
import { showAlert } from '../../../components/alerts';
import { appMessages } from '../../../i18n/messages/appMessages';
import type { MessageDefinition } from '../../../i18n/messages/defineMessages';
import { errorMessages } from '../../../i18n/messages/errorMessages';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import { settingsMessages } from '../../../i18n/messages/settingsMessages';

interface Actions {
  navigateBack: () => void;
  /** Absent once trying again has not helped often enough. */
  retry?: () => void;
}

const updateFailedAlert =
  (backMessage: MessageDefinition) =>
  (intl: IntlShape, { navigateBack, retry }: Actions): void => {
    const message = intl.formatMessage(errorMessages.errorUpdating, { entity: 'payment methods' });
    showAlert({
      title: intl.formatMessage(errorMessages.updateFailed),
      message: retry ? message : `${message}\n\n${intl.formatMessage(errorMessages.repeatedError)}`,
      buttons: [
        ...(retry
          ? [{ text: intl.formatMessage(appMessages.retry), onPress: retry, isPreferred: true }]
          : []),
        { text: intl.formatMessage(backMessage), onPress: navigateBack },
      ],
    });
  };

export const errorPaymentMethodSelectorSettingsAlert = updateFailedAlert(
  settingsMessages.backToSettings,
);
export const errorPaymentMethodSelectorInvoiceAlert = updateFailedAlert(
  invoiceMessages.backToInvoice,
);
