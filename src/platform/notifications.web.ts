import type { DeviceNotifications, NotificationHandlers } from './notifications.types';

const shown = new Map<string, Notification>();
let handlers: NotificationHandlers | undefined;

/** The page's own notifications, for as long as it is open. Where the user hasn't allowed them, nothing shows. */
export const notifications: DeviceNotifications = {
  configure(given) {
    handlers = given;
  },
  async show({ id, tag = '', title, message, data }) {
    if (globalThis.Notification?.permission !== 'granted') return;
    const key = `${id}-${tag}`;
    const notification = new Notification(title ?? 'Fennimar', { body: message, tag: key });
    shown.set(key, notification);
    notification.onclick = () => {
      window.focus();
      notification.close();
      void handlers?.onNotification({ id, data, wasTapped: true });
    };
    notification.onclose = () => shown.delete(key);
  },
  async cancelAll() {
    for (const notification of shown.values()) notification.close();
    shown.clear();
  },
};
