import { BackgroundNotificationTaskResult, registerTaskAsync } from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { AppRegistry } from 'react-native';
import { isAndroid } from './platformHelpers';

export interface BackgroundTaskData {
  /** A record as text. */
  data?: string;
}

type Delivered = { data?: Record<string, unknown> } | undefined;

/** The backend's message. Apple's service hands over its fields, Google's one text that holds them. */
function messageIn(delivered: Delivered): string | undefined {
  const data = delivered?.data;
  if (!isAndroid()) return data && JSON.stringify(data);
  return typeof data?.data === 'string' ? data.data : undefined;
}

/** Runs the task when a message of the backend arrives, whether or not the app is open. */
export function registerBackgroundTask(
  name: string,
  task: (data: BackgroundTaskData) => Promise<void>,
): void {
  AppRegistry.registerHeadlessTask(name, () => task);
  defineTask<Delivered>(name, async ({ data, error }) => {
    if (error) return BackgroundNotificationTaskResult.Failed;
    // An iPhone wakes an app less often whose tasks don't say how they ended.
    return task({ data: messageIn(data) }).then(
      () => BackgroundNotificationTaskResult.NewData,
      () => BackgroundNotificationTaskResult.Failed,
    );
  });
  registerTaskAsync(name).catch((error: unknown) => console.info('No background task', error));
}
