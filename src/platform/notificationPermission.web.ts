/** Browsers ask only after something that the user did, and only where a page may notify at all. */
export const askForNotifications = async (): Promise<void> => {
  if (globalThis.Notification?.permission === 'default') await Notification.requestPermission();
};
