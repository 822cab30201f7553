/*
 * Keeps the visibility flags of app-wide dialogs as MobX state and decides for some of them
 * whether their moment has come. The flags live in memory and start out false, while marks in the
 * key-value store remember across restarts what was shown or answered. The maybe-methods read
 * those marks first and then raise a flag through its setter; the plain setters change a flag
 * without consulting any mark.
 */
import { makeAutoObservable, runInAction } from 'mobx';
import { keyValueStore } from '../platform/keyValue';
import { AsyncStorageKeys } from '../config/keys';
import { trackEvent } from '../diagnostics/trackEvent';
import { getHasCreatedInvoice } from '../models/documents/queries';
import { getOS } from '../platform/platformHelpers';
import { shouldShowAppRate } from './appRate';

/** Which of the global dialogs want to be seen. Each clears its own flag when it closes. */
export class DialogsStore {
  shouldShowAppRatingDialog = false;
  shouldShowHappinessRatingDialog = false;
  shouldShowPaypalPaymentsRatingDialog = false;
  shouldShowAcornFinancingModal = false;
  shouldShowReferralConsentModal = false;
  shouldShowReferralLimitModal = false;
  shouldShowVersionHistoryModal = false;
  /**
   * Mirrors the stored mark and isn't a request to show anything. It stays false until
   * checkVersionHistoryModalShown finds the mark or the setter below writes it.
   */
  hasShownVersionHistoryModal = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Asks for a rating of the app when it is time for that. */
  async maybeShowRatingDialog(): Promise<void> {
    // The marks are read here but not written, so raising the flag doesn't itself count as a
    // rating given.
    const [ratingGiven, lastTime] = await Promise.all([
      keyValueStore.getItem(AsyncStorageKeys.LAST_APP_RATE_RATING_GIVEN),
      keyValueStore.getItem(AsyncStorageKeys.LAST_APP_RATE_TIMESTAMP),
    ]);
    const hasCreatedInvoice = getHasCreatedInvoice();
    if (!(await shouldShowAppRate({ ratingGiven, hasCreatedInvoice, lastTime }))) return;
    void trackEvent({ name: 'app-rate-show' });
    this.setShouldShowAppRating(true);
  }

  /** The first call on an installation counts as the announcement's showing. */
  async setShouldShowVersionHistoryModal(value: boolean): Promise<void> {
    // Without a mark, even a call with false sends the event and writes the mark. A later call,
    // whatever its value, skips this block and just sets the flag.
    if (!(await keyValueStore.getItem(AsyncStorageKeys.VERSION_HISTORY_MODAL_SHOWN))) {
      void trackEvent({
        name: 'version-history-modal',
        meta: { action: 'viewed', platform: getOS() },
      });
      await keyValueStore.setItem(AsyncStorageKeys.VERSION_HISTORY_MODAL_SHOWN, 'true');
      // After an await the surrounding action has ended, so changes to observable state need an
      // action of their own.
      runInAction(() => {
        this.hasShownVersionHistoryModal = true;
      });
    }
    runInAction(() => {
      this.shouldShowVersionHistoryModal = value;
    });
  }

  setShouldShowAppRating(value: boolean): void {
    this.shouldShowAppRatingDialog = value;
  }

  setShouldShowAcornFinancingModal(value: boolean): void {
    this.shouldShowAcornFinancingModal = value;
  }

  /** Asks once how satisfied the user is. */
  async maybeShowHappinessDialog(): Promise<void> {
    if (await keyValueStore.getItem(AsyncStorageKeys.HAPPINESS_RATING_SHOWN)) return;
    void trackEvent({ name: 'happiness-rating-displayed' });
    this.setShouldShowHappinessRating(true);
    // Written after the flag is raised: if storing fails, the dialog is still shown, and the
    // question may come again another time.
    await keyValueStore.setItem(AsyncStorageKeys.HAPPINESS_RATING_SHOWN, 'true');
  }

  setShouldShowHappinessRating(value: boolean): void {
    this.shouldShowHappinessRatingDialog = value;
  }

  setShouldShowPaypalPaymentsRating(value: boolean): void {
    this.shouldShowPaypalPaymentsRatingDialog = value;
  }

  setShouldShowReferralConsentModal(value: boolean): void {
    this.shouldShowReferralConsentModal = value;
  }

  setShouldShowReferralLimitModal(value: boolean): void {
    this.shouldShowReferralLimitModal = value;
  }

  async checkVersionHistoryModalShown(): Promise<void> {
    try {
      // Without a mark the field keeps its value; this method never sets it back to false. A
      // failed read is treated the same way, apart from the warning.
      if (!(await keyValueStore.getItem(AsyncStorageKeys.VERSION_HISTORY_MODAL_SHOWN))) return;
      runInAction(() => {
        this.hasShownVersionHistoryModal = true;
      });
    } catch (error) {
      console.warn('Error loading from AsyncStorage:', error);
    }
  }
}

export const dialogsStore = new DialogsStore();
