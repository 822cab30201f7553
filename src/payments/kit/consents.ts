import {
  type AccountConsentRecord,
  getAccountConsent,
  saveAccountConsent,
} from '../../backend/endpoints';

/** Notes a consent unless the account has ever answered to these terms, be it with a no. */
export async function saveNonExistedConsent({
  consentType,
  consentValue,
  consentStatus,
  consentMessage,
}: AccountConsentRecord): Promise<void> {
  if (await getAccountConsent(consentType, consentValue)) return;
  await saveAccountConsent([{ consentType, consentValue, consentStatus, consentMessage }]);
}
