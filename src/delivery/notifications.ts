import { when } from 'mobx';
import { AppTheme } from '../components/theme';
import { Env } from '../config/env';
import { deviceToken } from '../backend/endpoints';
import { saveDump } from '../backend/dumps';
import { trueTimeOf } from '../backend/sync/engine';
import { syncStore } from '../backend/sync/syncStore';
import { logFirebaseAnalyticsEvent } from '../diagnostics/analytics';
import { logError } from '../diagnostics/logError';
import { trackEvent } from '../diagnostics/trackEvent';
import { DocTypes } from '../domain/docTypes';
import { invoiceMessages, type MessageDefinition } from '../i18n/messages';
import { staticIntl } from '../i18n/staticIntl';
import type { RInvoice, RMsg } from '../models/database';
import { getInvoiceByRemoteId, updateLocalSentStatus } from '../models/documents/record';
import { MsgStatusTypes } from '../models/messages';
import { attributionSdk } from '../platform/attributionSdk';
import { askForNotifications } from '../platform/notificationPermission';
import { notifications } from '../platform/notifications';
import type { ReceivedNotification } from '../platform/notifications.types';
import { isAndroid } from '../platform/platformHelpers';
import { supportChatSdk } from '../platform/supportChatSdk';
import { startupFired } from '../seams/startupFired';
import { onAccountCame } from '../stores/accountEvents';
import { app } from '../stores/appStore';
import { authStore } from '../stores/authStore';

/** What the backend may ask of the app. */
export enum PushNotificationType {
  UPLOAD_DB = -2,
  SYNC = 4,
  ALERT = 6,
  FIREBASE_EVENT = 7,
}

const Kind = { INVOICE: '1400', ESTIMATE: '1401', ALERT: '1402' } as const;

/** Returns at once: nobody waits for the user's answer. */
export function requestNotificationPermissions(): void {
  if (Env.IS_TESTING) return;
  askForNotifications().catch(error => logError(error, 'push-notification'));
}

// What happened to documents

const isEstimate = ({ docType }: Pick<RInvoice, 'docType'>) =>
  docType === DocTypes.DOCTYPE_ESTIMATE;

interface News {
  message: MessageDefinition;
  title?: MessageDefinition;
}

const newsOf: Partial<Record<string, { invoice: News; estimate: News }>> = {
  [MsgStatusTypes.OPENED]: {
    invoice: { message: invoiceMessages.invoiceOpenedMessage },
    estimate: { message: invoiceMessages.estimateOpenedMessage },
  },
  [MsgStatusTypes.DROPPED]: {
    invoice: { message: invoiceMessages.invoiceDroppedMessage },
    estimate: { message: invoiceMessages.estimateDroppedMessage },
  },
  [MsgStatusTypes.FAILED_TO_SEND]: {
    invoice: {
      message: invoiceMessages.invoiceFailedMessage,
      title: invoiceMessages.sendingFailedTitle,
    },
    estimate: {
      message: invoiceMessages.estimateFailedMessage,
      title: invoiceMessages.sendingFailedTitle,
    },
  },
};

function tell(document: RInvoice, { message, title }: News, otherName?: string | null) {
  const { remoteId, docType, invoiceNo, client } = document;
  const name = (client?.name || client?.email || otherName || '').trim();
  return notifications.show({
    id: isEstimate(document) ? Kind.ESTIMATE : Kind.INVOICE,
    tag: remoteId,
    title: title && staticIntl.formatMessage(title),
    message: staticIntl.formatMessage(message, { number: invoiceNo ?? '', name }),
    color: AppTheme.brandOrange,
    data: { remoteId, docType },
  });
}

/** What became of a message shows on its document; some of it the user is told at once. */
async function applyStatus({ invoiceRemoteId, status, to }: RMsg): Promise<void> {
  const document = getInvoiceByRemoteId(invoiceRemoteId);
  if (!status || !document) return;
  // Of several recipients, or of records that came out of order, the latest event counts.
  const known = document.localSentStatus;
  const knownSince = known?.updatedAt?.getTime() ?? 0;
  const time = status.eventTime.getTime();
  if (time < knownSince || (time === knownSince && known?.name === status.eventType)) return;
  updateLocalSentStatus(document, status);
  const news = newsOf[status.eventType];
  if (news) await tell(document, news[isEstimate(document) ? 'estimate' : 'invoice'], to);
}

const isNews = async (time: Date): Promise<boolean> => {
  const since = await syncStore.getNewsStart();
  return since > 0 && time.getTime() >= since;
};

/** A message as it came from the backend. The first sync brings old stories, which are no news. */
export async function handleNewMsg(msg: RMsg): Promise<void> {
  if (msg.status && (await isNews(msg.status.eventTime))) await applyStatus(msg);
}

/** A message whose status this device has just written, by its own clock. One that is ahead must not hide later news. */
export async function handleOwnMsg(msg: RMsg): Promise<void> {
  if (!msg.status || !(await syncStore.getNewsStart())) return;
  const eventTime = trueTimeOf(msg.status.eventTime);
  await applyStatus({ ...msg, status: { ...msg.status, eventTime } });
}

/** An estimate as it came from the backend; told once, whatever else changes in it later. */
export async function handleSignedEstimate(document: RInvoice): Promise<void> {
  const signedAt = document.setting?.estimateSignedAt;
  const known = getInvoiceByRemoteId(document.remoteId)?.setting?.estimateSignedAt;
  if (!signedAt || known?.getTime() === signedAt.getTime() || !(await isNews(signedAt))) return;
  await tell(
    document,
    { message: invoiceMessages.estimateSignedMessage },
    document.setting?.estimateSignedText,
  );
}

// What arrives

type Payload = Record<string, unknown>;
type OpenHistory = (docType: DocTypes, remoteId: string) => void;

/** Android delivers the backend's message as a text within the notification. */
function payloadOf(data: Payload | undefined): Payload | undefined {
  if (!isAndroid()) return data;
  try {
    return JSON.parse(String(data?.data)) as Payload;
  } catch {
    return undefined;
  }
}

/** Gives whether it was a notice of this app, which then is dealt with. */
export function handleLocalNotification(
  { id, data, wasTapped }: ReceivedNotification,
  openHistory: OpenHistory,
): boolean {
  if (id === Kind.ALERT) return true;
  const { remoteId, docType } = data ?? {};
  const isAboutDocument = id === Kind.INVOICE || id === Kind.ESTIMATE;
  if (!isAboutDocument || typeof remoteId !== 'string' || !remoteId || docType == null) {
    return false;
  }
  if (wasTapped) {
    openHistory(docType as DocTypes, remoteId);
    void trackEvent({ name: 'invoice-notification-tap' });
  }
  return true;
}

/** Gives whether the message asked for something known. */
export async function handleRemoteNotification(payload: Payload): Promise<boolean> {
  switch (Number.parseInt(String(payload.pushType), 10)) {
    case PushNotificationType.SYNC:
      // A run that is going keeps its own extent.
      if (payload.full === true) await syncStore.waitForSyncProcess()?.catch(() => undefined);
      await syncStore.sync(payload.full === true);
      return true;
    case PushNotificationType.UPLOAD_DB:
      await saveDump(authStore.sessionToken);
      return true;
    case PushNotificationType.ALERT:
      if (isAndroid() && typeof payload.alert === 'string' && payload.alert) {
        const message = payload.alert;
        await notifications.show({ id: Kind.ALERT, message, color: AppTheme.brandOrange });
      }
      return true;
    case PushNotificationType.FIREBASE_EVENT:
      void logFirebaseAnalyticsEvent(String(payload.event), (payload.params ?? {}) as object);
      return true;
    default:
      return false;
  }
}

const received = new Map<string, Promise<void>>();

async function followPush(payload: Payload): Promise<void> {
  const { notificationId: id, pushType } = payload;
  await trackEvent({ name: 'push-received', meta: { id, 'push-type': pushType } });
  await handleRemoteNotification(payload);
}

/** Phones may deliver one message to the open app, to the task in the background and again when it is tapped. */
export function receivePush(payload: Payload): Promise<void> {
  const id = payload.notificationId;
  if (id === undefined || id === null) return followPush(payload);
  const done = received.get(String(id)) ?? followPush(payload);
  received.set(String(id), done);
  return done;
}

export async function onNotification(
  notification: ReceivedNotification,
  openHistory: OpenHistory,
): Promise<void> {
  await startupFired;
  // A tap may open the app, which then has yet to read who is signed in.
  await when(() => authStore.isAuthenticated || app.initialized);
  if (!authStore.isAuthenticated || handleLocalNotification(notification, openHistory)) return;
  const payload = payloadOf(notification.data);
  if (!payload) {
    void logError(new Error('Received push notification without data'), 'push-notification');
    return;
  }
  // Whatever fails has told of itself.
  await receivePush(payload).catch(() => undefined);
}

/** Where messages reach this phone. */
let pushToken: string | undefined;

/** The backend takes it from somebody who is signed in, and sends their messages there. */
function tellPushToken(): void {
  if (!pushToken || !authStore.isAuthenticated) return;
  deviceToken(pushToken).catch(error => logError(error, 'push-notification'));
}

async function onRegister(token: string): Promise<void> {
  await startupFired;
  pushToken = token;
  tellPushToken();
  if (isAndroid()) await supportChatSdk.current.sendTokenToIntercom(token);
  attributionSdk.current.updateServerUninstallToken(token);
}

/** Connects the app to the device's notifications, once at start-up. */
export function configurePush(openHistory: OpenHistory): void {
  onAccountCame(tellPushToken);
  notifications.configure({
    onRegister: token => onRegister(token).catch(error => logError(error, 'push-notification')),
    onNotification: notification => onNotification(notification, openHistory),
  });
}
