import { sendEmail } from '../backend/endpoints';
import { isNetworkError } from '../backend/errors';
import { syncStore } from '../backend/sync/syncStore';
import { logError } from '../diagnostics/logError';
import { failureText, networkFailureText } from '../diagnostics/failureText';
import { alertFailure } from '../diagnostics/supportChat';
import type { RInvoice, RMsg } from '../models/database';
import { getMsgByRemoteId, MsgStatusTypes, saveMsg } from '../models/messages';
import { uuid } from '../platform/uuid';
import { paymentsStore } from '../payments/accounts/paymentsStore';
import { TriggerAction } from '../payments/accounts/promptTriggers';
import { documentToSend } from './documentToSend';
import { EmailType } from './emailType';
import { handleOwnMsg } from './notifications';

/** The e-mail's own fields, as the backend takes them. */
export interface EmailFields {
  /** One address. */
  overrideToEmail: string;
  message: string;
  emailType: EmailType;
}

export interface EmailRequest {
  remoteId: string;
  extraInfo: EmailFields;
  /** Done once the backend holds the document as it is here. Several sends may wait for one. */
  ensureSync: Promise<unknown>;
  versionRemoteId: string | null;
  /** Sends a message again, or names the new one. */
  msgId?: string;
}

const status = (eventType: MsgStatusTypes, desc?: string) => ({
  eventType,
  eventTime: new Date(),
  desc: desc ?? null,
});

/** A message's record has no room for it, so that only the running app knows. */
const types = new Map<string, EmailType>();

/** Why the message was mailed, so that a reminder stays one when it is sent again. */
export const emailTypeOf = ({ remoteId }: RMsg): EmailType =>
  types.get(remoteId) ?? EmailType.Invoice;

/** Written before the first wait, so that the sync which everybody waits for takes it along. */
function msgForEmail(
  invoiceRemoteId: string,
  { message, overrideToEmail }: EmailFields,
  msgId?: string,
): Promise<RMsg> {
  const now = new Date();
  const known = getMsgByRemoteId(msgId);
  return saveMsg({
    ...(known ?? {
      remoteId: msgId ?? uuid(),
      updatedAt: null,
      deleted: false,
      body: message,
      to: overrideToEmail,
      from: null,
      invoiceRemoteId,
      receiptId: null,
      sendTime: now.getTime(),
    }),
    // Also of one that is sent again: the sync then finds out what the backend knows of it by now.
    updated: now,
    status: status(MsgStatusTypes.SENDING),
  });
}

/** What only the backend can know. The device's own news must not hide it. */
const knownFromBackend: readonly string[] = [
  MsgStatusTypes.DELIVERED,
  MsgStatusTypes.OPENED,
  MsgStatusTypes.DROPPED,
  MsgStatusTypes.EMAIL_LIMIT_REACHED,
];

const stateOf = ({ remoteId }: RMsg) => getMsgByRemoteId(remoteId)?.status?.eventType ?? '';

/** Changes nothing else of the message: a sync may have written to it while it was on its way. */
async function noteOutcome(
  { remoteId }: RMsg,
  eventType: MsgStatusTypes,
  desc?: string,
): Promise<void> {
  const current = getMsgByRemoteId(remoteId);
  // Gone with the account that sent it.
  if (!current || knownFromBackend.includes(current.status?.eventType ?? '')) return;
  const saved = await saveMsg({
    remoteId,
    updated: new Date(),
    status: status(eventType, desc),
  });
  handleOwnMsg(saved).catch(error => logError(error, 'email'));
}

/** Whether the backend has accepted it, as a sync may tell where the answer itself got lost. */
async function hasArrived(msg: RMsg): Promise<boolean> {
  const state = stateOf(msg);
  // Accepted, but not yet under way: a state without a name in the history.
  if (state === MsgStatusTypes.QUEUED) await noteOutcome(msg, MsgStatusTypes.SENT);
  return [MsgStatusTypes.QUEUED, MsgStatusTypes.SENT, ...knownFromBackend].includes(state);
}

function getErrorMessage(error: unknown): string {
  return isNetworkError(error) ? networkFailureText() : failureText(error);
}

async function onMessageFailed(msg: RMsg, error: unknown): Promise<void> {
  void logError(error, 'email');
  if (!(await hasArrived(msg))) {
    await noteOutcome(msg, MsgStatusTypes.FAILED_TO_SEND, getErrorMessage(error));
  }
}

async function onMessageSent(msg: RMsg): Promise<void> {
  await noteOutcome(msg, MsgStatusTypes.SENT);
  syncStore.syncFireAndForget();
  paymentsStore
    .handlePromptTriggerAction(TriggerAction.EMAIL_SENT)
    .catch(error => logError(error, 'email'));
}

/**
 * Mails a document to one address. Done once the request is on its way; the message's status tells
 * what became of it.
 */
export async function emailInvoice({
  remoteId,
  extraInfo,
  ensureSync,
  versionRemoteId,
  msgId,
}: EmailRequest): Promise<void> {
  let msg: RMsg;
  try {
    msg = await msgForEmail(remoteId, extraInfo, msgId);
  } catch (error) {
    // Without its message, no history would ever tell that this e-mail never left.
    void logError(error, 'email');
    alertFailure(error);
    throw error;
  }
  types.set(msg.remoteId, extraInfo.emailType);
  syncStore.syncFireAndForget();
  let document: RInvoice;
  try {
    await ensureSync;
    document = documentToSend(remoteId);
  } catch (error) {
    await onMessageFailed(msg, error);
    throw error;
  }
  // One that seemed to have failed may have left all the same: its answer got lost, or another device sent it again.
  if (await hasArrived(msg)) return;
  // Only a refused request has failed. What goes wrong here after the e-mail was accepted must not
  // invite the user to send it again.
  sendEmail(document.remoteId, document.updated.getTime(), msg.remoteId, versionRemoteId, extraInfo)
    .then(
      () => onMessageSent(msg),
      async error => {
        await onMessageFailed(msg, error);
        // Perhaps only the answer got lost, and the backend knows better.
        syncStore.syncFireAndForget();
      },
    )
    .catch(error => logError(error, 'email'));
}
