import { useEffect } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { syncStore } from '../backend/sync/syncStore';
import { Env } from '../config/env';
import { logAppStateChangedEvent } from '../diagnostics/firebase';
import { flagsmith } from '../diagnostics/flags';
import { handleIntercomPushMessage } from '../diagnostics/supportChat';
import { app } from '../stores/appStore';
import { maybeShowUpdatePrompt } from '../stores/updatePrompt';
import { authStore } from '../stores/authStore';
import { reportUnhandledRejection } from './reportUnhandledRejection';

function handleAppStateChange(state: AppStateStatus): void {
  logAppStateChangedEvent(state);
  if (state !== 'active') return;
  if (!Env.IS_TESTING) {
    app
      .checkForUpdates()
      .then(() => maybeShowUpdatePrompt({ outdated: app.isOutdated }))
      .catch(reportUnhandledRejection);
  }
  void handleIntercomPushMessage();
  // Other devices may have been at work meanwhile.
  if (authStore.isAuthenticated) syncStore.syncFireAndForget();
  // Features may have been switched while the app was away; until told so, they stay as they are.
  flagsmith.getFlags().catch(() => undefined);
}

export function useAppStateListener(): void {
  useEffect(() => {
    const subscription = AppState.addEventListener('change', handleAppStateChange);
    return () => subscription.remove();
  }, []);
}
