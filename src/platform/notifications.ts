import {
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  addPushTokenListener,
  AndroidImportance,
  cancelAllScheduledNotificationsAsync,
  dismissAllNotificationsAsync,
  getDevicePushTokenAsync,
  getLastNotificationResponse,
  type Notification,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications';
import type { DeviceNotifications, ReceivedNotification } from './notifications.types';
import { isAndroid } from './platformHelpers';

const CHANNEL = 'sync-v1';
/** Where a notice of our own keeps its kind. */
const KIND = 'notificationKind';

function received({ request }: Notification, wasTapped: boolean): ReceivedNotification {
  const { data } = request.content;
  const trigger = request.trigger as { type?: string; payload?: Record<string, unknown> } | null;
  const kind = data?.[KIND];
  return {
    id: typeof kind === 'string' ? kind : undefined,
    // What Apple's service delivers comes as a whole; the library takes only a part of it for data.
    data: trigger?.type === 'push' && trigger.payload ? trigger.payload : data,
    wasTapped,
  };
}

const isRemote = ({ request }: Notification) =>
  (request.trigger as { type?: string } | null)?.type === 'push';

export const notifications: DeviceNotifications = {
  configure({ onRegister, onNotification }) {
    setNotificationHandler({
      async handleNotification({ request: { content } }) {
        // Android asks also for what only the app is to hear, and would show an empty notice.
        const isShown = Boolean(content.title || content.body);
        return {
          shouldShowBanner: isShown,
          shouldShowList: isShown,
          shouldPlaySound: isShown,
          shouldSetBadge: isShown,
        };
      },
    });
    if (isAndroid()) {
      void setNotificationChannelAsync(CHANNEL, {
        name: 'Sync',
        description: 'Sync channel',
        importance: AndroidImportance.DEFAULT,
      });
    }

    const handOver = (notification: Notification, wasTapped: boolean) =>
      void onNotification(received(notification, wasTapped));
    addNotificationReceivedListener(notification => {
      if (isRemote(notification)) handOver(notification, false);
    });
    addNotificationResponseReceivedListener(({ notification }) => handOver(notification, true));
    const launch = getLastNotificationResponse();
    if (launch) handOver(launch.notification, true);

    addPushTokenListener(({ data }) => void onRegister(String(data)));
    // The listener gets the token. Neither system asks the user for it, nor withholds it from those who want no notices.
    getDevicePushTokenAsync()
      // A build without the service's key, or a phone without the service.
      .catch((error: unknown) => console.info('No push token', error));
  },

  async show({ id, tag, title, message, color, data }) {
    await scheduleNotificationAsync({
      identifier: tag ? `${id}-${tag}` : id,
      content: { title, body: message, color, data: { ...data, [KIND]: id } },
      trigger: isAndroid() ? { channelId: CHANNEL } : null,
    });
  },

  async cancelAll() {
    await Promise.all([dismissAllNotificationsAsync(), cancelAllScheduledNotificationsAsync()]);
  },
};
