import type { BackgroundTaskData } from './backgroundTask';

/** A browser runs nothing of the app while it is closed. */
export const registerBackgroundTask = (
  _name: string,
  _task: (data: BackgroundTaskData) => Promise<void>,
): void => undefined;
