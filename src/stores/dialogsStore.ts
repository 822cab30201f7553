import { makeAutoObservable, runInAction } from 'mobx';
import { keyValueStore } from '../platform/keyValue';
import { AsyncStorageKeys } from '../config/keys';
import { trackEvent } from '../diagnostics/trackEvent';
import { getOS } from '../platform/platformHelpers';

/** Which of the global dialogs want to be seen. Each clears its own flag when it closes. */
export class DialogsStore {
  shouldShowAppRatingDialog = false;
  shouldShowHappinessRatingDialog = false;
  shouldShowPaypalPaymentsRatingDialog = false;
  shouldShowAcornFinancingModal = false;
  shouldShowReferralConsentModal = false;
  shouldShowReferralLimitModal = false;
  shouldShowVersionHistoryModal = false;
  hasShownVersionHistoryModal = false;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** The first call on an installation counts as the announcement's showing. */
  async setShouldShowVersionHistoryModal(value: boolean): Promise<void> {
    if (!(await keyValueStore.getItem(AsyncStorageKeys.VERSION_HISTORY_MODAL_SHOWN))) {
      void trackEvent({
        name: 'version-history-modal',
        meta: { action: 'viewed', platform: getOS() },
      });
      await keyValueStore.setItem(AsyncStorageKeys.VERSION_HISTORY_MODAL_SHOWN, 'true');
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
