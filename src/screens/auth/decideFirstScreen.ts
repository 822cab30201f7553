import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import type { RouteParams } from '../../navigation/routes';
import type { AuthStore } from '../../stores/authStore';
import { legacyInstallation } from '../../platform/legacyInstallation';
import { getMigrationComplete } from '../../stores/legacyPayments';
import { isOnboardingComplete } from '../onboarding/progress';
import { getOnboardingToResume } from './resumeOnboarding';

export type FirstScreen =
  | { name: 'App'; params?: undefined }
  | { name: 'Migration'; params?: undefined }
  | { name: 'WelcomeV2'; params?: RouteParams['WelcomeV2'] };

type Account = Pick<AuthStore, 'isAuthenticated' | 'isAnonymous' | 'loginEmail'>;

/** An earlier installation whose data this device still holds, and that nobody has taken over yet. */
const hasLegacyAccount = async () =>
  !(await getMigrationComplete()) && Boolean(await legacyInstallation.getSessionToken());

/** Where the app opens, once the stores know who is there. */
export async function decideFirstScreen(account: Account): Promise<FirstScreen> {
  const isOnboarded = isOnboardingComplete();
  if (account.isAuthenticated && isOnboarded) return { name: 'App' };
  if (await hasLegacyAccount()) return { name: 'Migration' };
  // A guest has no password to be asked for, and goes on by signing up.
  if (account.loginEmail && (await keyValueStore.getItem(AsyncStorageKeys.SESSION_EXPIRED))) {
    const params = { action: 'session-expired', initialEmail: account.loginEmail };
    return { name: 'WelcomeV2', params: { screen: 'WelcomeLoginV2', params } };
  }
  if (account.isAuthenticated && !account.isAnonymous) {
    return { name: 'WelcomeV2', params: await getOnboardingToResume() };
  }
  return { name: 'WelcomeV2' };
}
