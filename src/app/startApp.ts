import { registerRootComponent } from 'expo';
import { initializeParse } from '../backend/session';
import { AsyncStorageKeys } from '../config/keys';
import { disableFontScaling, fixFontCutoff } from '../components/theme';
import { configurePush } from '../delivery/notifications';
import { initAppsFlyer } from '../diagnostics/attribution';
import { setErrorHandler } from '../diagnostics/nativeErrors';
import { navigateToInvoiceHistory } from '../navigation/navigationService';
import { registerBackgroundTask } from '../platform/backgroundTask';
import { reloadOnChangeInOtherTab } from '../platform/otherTabs';
import { isAndroid } from '../platform/platformHelpers';
import { ignoreStrayClicks } from '../platform/strayClicks';
import { onUnhandledRejection } from '../platform/unhandledRejections';
import { authStore } from '../stores/authStore';
import { App } from './App';
import { connectAreas } from './connectAreas';
import { headlessFetchTask } from './headlessFetchTask';
import { registerFirstScreens } from './registerScreens';
import { reportUnhandledRejection } from './reportUnhandledRejection';
import { startUpConfigurations } from './startUpConfigurations';

/** Runs once, when the bundle loads: for a visible app and for a wake-up in the background alike. */
export function startApp(): void {
  onUnhandledRejection(reportUnhandledRejection);
  if (isAndroid()) setErrorHandler();
  connectAreas();
  registerFirstScreens();
  configurePush(navigateToInvoiceHistory);
  initializeParse();
  initAppsFlyer();
  void startUpConfigurations();
  fixFontCutoff();
  disableFontScaling();
  ignoreStrayClicks();
  // After a sign-in or sign-out in another tab, this one still holds the account before.
  reloadOnChangeInOtherTab(
    AsyncStorageKeys.SESSION_TOKEN,
    token => token === authStore.sessionToken,
  );
  registerRootComponent(App);
  registerBackgroundTask('SyncTask', headlessFetchTask);
}
