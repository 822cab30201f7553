import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { ModalManager } from '../../../components/modals';
import { Env } from '../../../config/env';
import { AsyncStorageKeys } from '../../../config/keys';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { appRateMessages } from '../../../i18n/messages';
import { isBetweenTasks } from '../../../navigation/betweenTasks';
import { keyValueStore } from '../../../platform/keyValue';
import { PlatformValue } from '../../../platform/platformHelpers';
import { dialogsStore } from '../../../stores/dialogsStore';
import { type Satisfaction, SatisfactionDialog } from './SatisfactionDialog';

function close(rating: Satisfaction | undefined, comment: string): void {
  void trackEvent(
    rating
      ? { name: 'happiness-rating', meta: { rating, ...(comment && { feedback: comment }) } }
      : { name: 'happiness-rating-canceled' },
  );
  dialogsStore.setShouldShowHappinessRating(false);
  keyValueStore.setItem(AsyncStorageKeys.HAPPINESS_RATING_SHOWN, 'true').catch(() => undefined);
}

/** Asks how satisfied the user is with the app. */
export const HappinessRatingDialog = observer(function HappinessRatingDialog() {
  const { formatMessage } = useIntl();
  const isWanted = dialogsStore.shouldShowHappinessRatingDialog && !Env.IS_TESTING;
  if (!isWanted || !isBetweenTasks()) return null;
  return (
    <ModalManager modalType="HappinessRating">
      <SatisfactionDialog
        title={formatMessage(PlatformValue(appRateMessages.iosTitle, appRateMessages.title))}
        titleLabel="Happiness rate title"
        submitLabel="Happiness rate ok"
        onClose={close}
      />
    </ModalManager>
  );
});
