import { registerTaskAsync } from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { AppRegistry } from 'react-native';

export interface BackgroundTaskData {
  data?: string;
}

/** What woke the app: the backend's message, as text, where the system hands it over like that. */
const messageIn = (payload: unknown): string | undefined => {
  const { data } = (payload ?? {}) as { data?: { dataString?: string; data?: string } };
  return data?.dataString ?? data?.data;
};

/** Runs the task when a message of the backend arrives while the app isn't open. */
export function registerBackgroundTask(
  name: string,
  task: (data: BackgroundTaskData) => Promise<void>,
): void {
  AppRegistry.registerHeadlessTask(name, () => task);
  defineTask(name, async ({ data, error }) => {
    if (!error) await task({ data: messageIn(data) });
  });
  registerTaskAsync(name).catch((error: unknown) => console.info('No background task', error));
}
