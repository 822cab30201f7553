import { getInstallationId } from '../platform/installationId';
import { analyticsSdk } from '../platform/analyticsSdk';
import { crashReports } from '../platform/crashReports';
import { isPlatformOS, PlatformOS } from '../platform/platformHelpers';
import { createAnalytics, hasAnalytics } from './analytics';
import { logError } from './logError';

export { logFirebaseAnalyticsEvent, setFirebaseScreen, setFirebaseUser } from './analytics';

export function initializeFirebaseAnalytics(): void {
  console.info('Initialize Firebase Analytics');
  try {
    createAnalytics();
  } catch {
    void logError(new Error('Firebase:Analytics not initialized'), 'firebase');
  }
}

const looksLikeEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

export async function initiateOnDeviceConversionMeasurementWithEmailAddress(email: string) {
  if (!hasAnalytics() || !isPlatformOS(PlatformOS.IOS) || !looksLikeEmail(email)) return;
  try {
    await analyticsSdk.current.initiateOnDeviceConversionMeasurement(email);
  } catch (error) {
    void logError(error, 'firebase');
  }
}

export async function initializeFirebaseCrashlytics(): Promise<void> {
  console.info('Initialize Firebase Crashlytics');
  try {
    await crashReports.current.setAttribute('installationId', await getInstallationId());
  } catch (error) {
    void logError(error, 'firebase');
  }
}

export const logFirebaseError = (error: Error) => crashReports.current.recordError(error);

export const logAppStateChangedEvent = (state: string) =>
  crashReports.current.log(`App changed to state: ${state}`);

export const logNavigatorChanged = () => crashReports.current.log('setTopLevelNavigator');
