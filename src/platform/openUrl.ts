import {
  dismissBrowser,
  getCustomTabsSupportingBrowsersAsync,
  openBrowserAsync,
  WebBrowserResultType,
} from 'expo-web-browser';
import { AppState, Linking, Platform } from 'react-native';
import { assertWebAddress } from './webAddress';

async function hasInAppBrowser(): Promise<boolean> {
  if (Platform.OS !== 'android') return true;
  const { defaultBrowserPackage, browserPackages } = await getCustomTabsSupportingBrowsersAsync();
  return Boolean(defaultBrowserPackage) || browserPackages.length > 0;
}

/** Calls back when the user is in the app again after having left it. */
function onceBackInApp(onBack: () => void): void {
  let hasLeft = AppState.currentState !== 'active';
  const subscription = AppState.addEventListener('change', state => {
    if (state !== 'active') hasLeft = true;
    else if (hasLeft) {
      subscription.remove();
      onBack();
    }
  });
}

/**
 * Opens a web page over the app, and calls back once the user has closed it. Where there is no
 * such browser the system opens the page in its own, without calling back.
 */
export async function openUrlWithBrowser(url: string, onClosed?: () => void): Promise<void> {
  assertWebAddress(url);
  if (!(await hasInAppBrowser())) {
    await Linking.openURL(url);
    return;
  }
  // Nothing may be open, and Android can't close what is.
  await closeBrowser();
  const session = openBrowserAsync(url);
  if (Platform.OS === 'android') {
    // Android answers when the page opens, not when it closes.
    if (onClosed) onceBackInApp(onClosed);
    await session;
    return;
  }
  void session.then(({ type }) => {
    if (type !== WebBrowserResultType.LOCKED) onClosed?.();
  });
}

/** Takes the page away that lies over the app. Android has no way to do that; the page stays till the user closes it. */
export async function closeBrowser(): Promise<void> {
  if (Platform.OS === 'ios') await Promise.resolve(dismissBrowser()).catch(() => undefined);
}

/** Needed in browsers alone, see there. */
export const reserveBrowserWindow = (): void => undefined;
export const releaseBrowserWindow = (): void => undefined;
