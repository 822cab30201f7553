import { AppRegistry } from 'react-native';

export interface BackgroundTaskData {
  data?: string;
}

/** Android runs the task in a process of its own accord; iOS wakes the app itself. */
export const registerBackgroundTask = (
  name: string,
  task: (data: BackgroundTaskData) => Promise<void>,
): void => AppRegistry.registerHeadlessTask(name, () => task);
