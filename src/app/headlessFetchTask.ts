import { syncStore } from '../backend/sync/syncStore';
import {
  handleRemoteNotification,
  PushNotificationType,
  receivePush,
} from '../delivery/notifications';
import { localeStore } from '../i18n/localeStore';
import { prepareDatabase } from '../models/database';
import type { BackgroundTaskData } from '../platform/backgroundTask';
import { app } from '../stores/appStore';
import { authStore } from '../stores/authStore';

function read(data: string | undefined): Record<string, unknown> {
  try {
    return Object(JSON.parse(data ?? '{}'));
  } catch {
    return {};
  }
}

async function prepareStores(): Promise<void> {
  await prepareDatabase();
  // What the user is told of is in their language.
  await localeStore.prepareTexts();
  localeStore.initLocale();
  await authStore.init();
  await app.init();
  await syncStore.init();
}

/** Does what the backend asks of the app, also while nobody has it open. Unless asked for more, it syncs. */
export async function headlessFetchTask({ data }: BackgroundTaskData): Promise<void> {
  console.info('Starting headless fetch task');
  // An open app has all of it, and may be changing the account at this very moment.
  if (!app.initialized) await prepareStores();
  if (!authStore.isAuthenticated) return;
  const message = read(data);
  if (message.pushType !== undefined) await receivePush(message);
  else await handleRemoteNotification({ pushType: PushNotificationType.SYNC, ...message });
}
