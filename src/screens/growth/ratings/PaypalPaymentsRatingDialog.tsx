import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { ModalManager } from '../../../components/modals';
import { AsyncStorageKeys } from '../../../config/keys';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { appRateMessages } from '../../../i18n/messages';
import { isBetweenTasks } from '../../../navigation/betweenTasks';
import { sendPaypalAccountAction } from '../../../payments/accounts/providerAccounts';
import { keyValueStore } from '../../../platform/keyValue';
import { dialogsStore } from '../../../stores/dialogsStore';
import { type Satisfaction, SatisfactionDialog, satisfactionToNumber } from './SatisfactionDialog';

const ignored = () => undefined;

function close(rating: Satisfaction | undefined, comment: string): void {
  if (rating) {
    void trackEvent({
      name: 'paypal-rating-shown',
      meta: { rating, ...(comment && { feedback: comment }) },
    });
    sendPaypalAccountAction({
      type: 'csat_response',
      timestamp: Date.now(),
      meta: { rate: satisfactionToNumber(rating), comment },
    }).catch(ignored);
  }
  dialogsStore.setShouldShowPaypalPaymentsRating(false);
  keyValueStore.setItem(AsyncStorageKeys.PAYPAL_RATING_SHOWN, 'true').catch(ignored);
}

/** Asks how satisfied the user is with getting paid through PayPal. The back key doesn't close it. */
export const PaypalPaymentsRatingDialog = observer(function PaypalPaymentsRatingDialog() {
  const { formatMessage } = useIntl();
  if (!dialogsStore.shouldShowPaypalPaymentsRatingDialog || !isBetweenTasks()) return null;
  return (
    <ModalManager modalType="PaypalPaymentsRating">
      <SatisfactionDialog
        title={formatMessage(appRateMessages.paymentsTitle)}
        titleLabel="Payments rate title"
        submitLabel="Payments rate ok"
        isBackKeyIdle
        onClose={close}
      />
    </ModalManager>
  );
});
