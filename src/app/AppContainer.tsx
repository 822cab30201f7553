import { NavigationContainer, useNavigationContainerRef } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import {
  clearKeystrokeData,
  getKeystrokeMeta,
  shouldLogKeystrokeEvent,
} from '../components/form/keystrokes';
import { setFirebaseScreen } from '../diagnostics/firebase';
import { trackEvent, trackScreenView } from '../diagnostics/trackEvent';
import { getActiveRouteName, setTopLevelNavigator } from '../navigation/navigationService';
import { listenToDeepLinks } from '../navigation/deepLinks/handleDeepLink';
import { pageTitle } from '../navigation/pageTitle';
import { RootNavigator } from '../navigation/RootNavigator';
import { dialogsStore } from '../stores/dialogsStore';

/** Between these, a change of screen counts as a view of its own. */
const tabRootScreens: readonly string[] = [
  'AllInvoices',
  'AllEstimates',
  'ClientListScreen',
  'ExpenseListScreen',
  'ItemListScreen',
  'ReportsScreen',
  'SettingsScreen',
  'PaymentsScreen',
  'TarnikLandingScreen',
];

function reportScreenChange(previous: string | undefined, current: string): void {
  setFirebaseScreen(current, previous);
  if (shouldLogKeystrokeEvent()) {
    const { remoteId, fields } = getKeystrokeMeta();
    void trackEvent({ name: 'screen-change', meta: { prev: previous, current, remoteId, fields } });
    clearKeystrokeData();
  } else if (previous && tabRootScreens.includes(previous) && tabRootScreens.includes(current)) {
    void trackScreenView({ currentScreen: current, previousScreen: previous });
  }
}

export function AppContainer() {
  const navigator = useNavigationContainerRef();
  const shownScreen = useRef<string>(undefined);

  useEffect(() => {
    void dialogsStore.checkVersionHistoryModalShown();
  }, []);

  useEffect(() => listenToDeepLinks(), []);

  const onReady = () => {
    setTopLevelNavigator(navigator as never);
    shownScreen.current = getActiveRouteName() ?? undefined;
  };

  const onStateChange = () => {
    const current = getActiveRouteName() ?? undefined;
    if (current && current !== shownScreen.current)
      reportScreenChange(shownScreen.current, current);
    shownScreen.current = current;
  };

  return (
    <NavigationContainer
      ref={navigator}
      documentTitle={{
        formatter: options =>
          pageTitle(navigator.getRootState(), (options as { title?: string } | undefined)?.title),
      }}
      onReady={onReady}
      onStateChange={onStateChange}
    >
      <RootNavigator />
    </NavigationContainer>
  );
}
