/** The app shows no notifications in a browser. */
export const askForNotifications = async (): Promise<void> => undefined;
