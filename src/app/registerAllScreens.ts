import { patiently } from '../components/late';
import { registerAuthScreens } from '../screens/auth/register';
import { registerDocumentLists } from '../screens/documents/list/register';
import { registerOnboardingScreens } from '../screens/onboarding/register';

/**
 * Hands the screens of every area to the navigators. A browser shows the first ones while it still fetches the
 * others; phones carry them all.
 */
export function registerAllScreens(): void {
  registerAuthScreens();
  registerDocumentLists();
  registerOnboardingScreens();
  void patiently(() => import('./laterScreens')).then(later => later.registerLaterScreens());
}
