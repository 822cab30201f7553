import { useEffect } from 'react';
import { debugLog, rotateDebugLogs } from '../backend/sync/debugLog';
import {
  initializeFirebaseAnalytics,
  initializeFirebaseCrashlytics,
} from '../diagnostics/firebase';
import { useBrazeInit } from '../diagnostics/messaging';
import { localeStore } from '../i18n/localeStore';
import { isTablet } from '../platform/deviceInfo';
import { keepAppOffline } from '../platform/offlineApp';
import { lockPortrait } from '../platform/orientation';
import { DatabaseGate } from './DatabaseGate';
import { registerOtherScreens } from './registerScreens';
import { UniversalProvider } from './UniversalProvider';
import { useAppStateListener } from './useAppStateListener';

void initializeFirebaseCrashlytics();
initializeFirebaseAnalytics();

/** What can be done only once the records are there, and before anything is drawn from them. */
async function onRecordsReady(): Promise<void> {
  void rotateDebugLogs();
  void debugLog('App start');
  await localeStore.prepareTexts();
  localeStore.initLocale();
  registerOtherScreens();
}

export function App() {
  useAppStateListener();
  useBrazeInit();
  useEffect(keepAppOffline, []);
  useEffect(() => {
    // A phone that refuses the lock just rotates.
    if (!isTablet()) lockPortrait().catch(() => undefined);
  }, []);
  return (
    <DatabaseGate onReady={onRecordsReady}>
      <UniversalProvider />
    </DatabaseGate>
  );
}
