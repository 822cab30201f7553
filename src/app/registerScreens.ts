import { patiently } from '../components/late';
import { registerAuthScreens } from '../screens/auth/register';
import { registerDocumentLists } from '../screens/documents/list/register';
import { registerOnboardingScreens } from '../screens/onboarding/register';

/** Hands the screens that somebody can see first to the navigators. */
export function registerFirstScreens(): void {
  registerAuthScreens();
  registerDocumentLists();
  registerOnboardingScreens();
}

/** And those of every other area, which phones carry, and browsers fetch while the first ones show. */
export function registerOtherScreens(): void {
  void patiently(() => import('./laterScreens')).then(later => later.registerLaterScreens());
}
