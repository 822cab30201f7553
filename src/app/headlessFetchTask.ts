import { syncStore } from '../backend/sync/syncStore';
import { prepareDatabase } from '../models/database';
import type { BackgroundTaskData } from '../platform/backgroundTask';
import { app } from '../stores/appStore';
import { authStore } from '../stores/authStore';

function asksForFullSync(data: string | undefined): boolean {
  try {
    return Boolean(data && JSON.parse(data)?.full);
  } catch {
    return false;
  }
}

/** Keeps the device's records current while the app is not open. */
export async function headlessFetchTask({ data }: BackgroundTaskData): Promise<void> {
  console.info('Starting headless fetch task');
  await prepareDatabase();
  await authStore.init();
  await app.init();
  await syncStore.init();
  if (authStore.isAuthenticated) await syncStore.sync(asksForFullSync(data));
}
