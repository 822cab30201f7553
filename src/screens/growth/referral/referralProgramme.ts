import { getAccountConsent, saveAccountConsent } from '../../../backend/endpoints';
import { Env } from '../../../config/env';
import { AsyncStorageKeys } from '../../../config/keys';
import { isReferralTermsEnabled } from '../../../diagnostics/flags';
import { logError } from '../../../diagnostics/logError';
import { ConsentStatus, ConsentType } from '../../../domain/consent';
import { firstUTCDayOfWeek } from '../../../domain/dateTexts';
import { navigate, rememberPlace } from '../../../navigation/navigationService';
import { forThisAccount, storeForThisAccount } from '../../../payments/accounts/thisAccount';
import { keyValueStore } from '../../../platform/keyValue';
import { openUrlWithBrowser } from '../../../platform/openUrl';
import { authStore } from '../../../stores/authStore';
import { dialogsStore } from '../../../stores/dialogsStore';
import { trackReferEarnView } from './advocateEvents';

const MONDAY = 1;

export const getAccountReferralConsentStatus = () =>
  getAccountConsent(ConsentType.REFERRAL_PROGRAM, authStore.loginEmail);

/** Where the user hasn't agreed to the programme's terms, this asks for it, unless they have left, and gives false. */
export async function isReferralConsentGranted(isStillHere = () => true): Promise<boolean> {
  const key = AsyncStorageKeys.REFERRAL_CONSENT_GIVEN;
  if ((await keyValueStore.getItem(key)) === 'true') return true;
  const status = await forThisAccount(getAccountReferralConsentStatus);
  if (status !== ConsentStatus.CONSENT_GIVEN) {
    if (isStillHere()) dialogsStore.setShouldShowReferralConsentModal(true);
    return false;
  }
  storeForThisAccount(key, 'true').catch(() => undefined);
  return true;
}

/** Keeps the user's answer together with the sentence that they were shown. */
export async function saveReferralConsent(
  consentStatus: ConsentStatus,
  consentMessage: string,
): Promise<void> {
  await saveAccountConsent([
    {
      consentType: ConsentType.REFERRAL_PROGRAM,
      consentStatus,
      consentValue: authStore.loginEmail,
      consentMessage,
    },
  ]);
}

/** Opens the referral programme, or asks for consent to its terms first. Who has gone on to something else stays there. */
export async function handleReferAndEarnNavigation({ source }: { source: string }): Promise<void> {
  const isStillHere = rememberPlace();
  try {
    if (isReferralTermsEnabled() && !(await isReferralConsentGranted(isStillHere))) return;
  } catch (error) {
    if (isStillHere()) throw error;
    void logError(error, 'client');
  }
  if (!isStillHere()) return;
  void trackReferEarnView(source);
  navigate('ReferralScreen', { source });
}

/** Tells once a week, by the UTC calendar, that more referrals earn nothing. */
export async function maybeShowReferralLimitModal(): Promise<void> {
  const now = new Date();
  const key = AsyncStorageKeys.REFERRAL_LIMIT_MODAL_LAST_SHOWN;
  const lastShown = Number(await keyValueStore.getItem(key));
  if (lastShown && lastShown >= firstUTCDayOfWeek(now, MONDAY).getTime()) return;
  dialogsStore.setShouldShowReferralLimitModal(true);
  await keyValueStore.setItem(key, `${now.getTime()}`);
}

export const openReferralTermsAndConditions = (): void =>
  void openUrlWithBrowser(`${Env.FM_PROD_URL}/referral-terms`);
