import type { IntlShape, MessageDescriptor } from 'react-intl';
import { logError } from '../diagnostics/logError';
import { DocTypes } from '../domain';
import { errorMessages, invoiceMessages } from '../i18n/messages';
import { staticIntl } from '../i18n/staticIntl';
import {
  type Draft,
  eq,
  mainTables,
  RMsg,
  realm,
  removeObjectPrototype,
  type TableName,
  type TableRecords,
} from './database';
import { isSame } from './merging/values';

export const MsgStatusTypes = {
  DELIVERED: 'delivered',
  DROPPED: 'dropped',
  EMAIL_LIMIT_REACHED: 'email_limit_reached',
  FAILED_TO_SEND: 'failed_to_send',
  OPENED: 'opened',
  QUEUED: 'queued',
  SENDING: 'sending',
  SENT: 'sent',
  SIGNED: 'signed',
  VERSION_SAVED_MANUAL: 'version_saved_manual',
  VERSION_RESTORED: 'version_restored',
} as const;
export type MsgStatusTypes = (typeof MsgStatusTypes)[keyof typeof MsgStatusTypes];

/** Asks for no sync: whoever sends the message does. */
export const saveMsg = async (message: Draft<RMsg>): Promise<RMsg> =>
  realm().write(writer => writer.upsert(RMsg, message));

export const getMsgsBeingSent = (): RMsg[] =>
  getAllMsgs().filtered(eq('eventType', MsgStatusTypes.SENDING)).toArray();

/**
 * A message that was being sent when the app stopped will never hear back: it has failed. What has become of it since,
 * or is being sent anew, is left alone.
 */
export async function fixMsgStatusSending(stuck: readonly RMsg[]): Promise<RMsg[]> {
  return realm().write(writer =>
    stuck
      .filter(({ remoteId, status }) => isSame(realm().get(RMsg, remoteId)?.status, status))
      .map(({ remoteId }) => {
        const now = new Date();
        const desc = staticIntl.formatMessage(errorMessages.emailStuckSending);
        void logError(new Error(desc), 'email');
        const status = { eventType: MsgStatusTypes.FAILED_TO_SEND, eventTime: now, desc };
        return writer.upsert(RMsg, { remoteId, updated: now, status });
      }),
  );
}

const statusLabels: Record<string, MessageDescriptor> = {
  draft: invoiceMessages.sentStatusDraft,
  [MsgStatusTypes.DELIVERED]: invoiceMessages.sentStatusDelivered,
  [MsgStatusTypes.DROPPED]: invoiceMessages.sentStatusDropped,
  [MsgStatusTypes.OPENED]: invoiceMessages.sentStatusOpened,
  [MsgStatusTypes.SENT]: invoiceMessages.sentStatusSent,
  [MsgStatusTypes.SENDING]: invoiceMessages.sentStatusSending,
  [MsgStatusTypes.FAILED_TO_SEND]: invoiceMessages.sentStatusFailedToSend,
  [MsgStatusTypes.EMAIL_LIMIT_REACHED]: invoiceMessages.sentStatusEmailLimitReached,
  [MsgStatusTypes.SIGNED]: invoiceMessages.sentStatusSigned,
  [MsgStatusTypes.VERSION_SAVED_MANUAL]: invoiceMessages.sentStatusVersionSavedManual,
  [MsgStatusTypes.VERSION_RESTORED]: invoiceMessages.sentStatusVersionRestored,
};

/** Label of a message's or document's status; nothing for those that the user isn't shown. */
export function localizedSentStatus(
  intl: IntlShape,
  status: string | null | undefined,
  docType: number,
): string | undefined {
  const label = status && Object.hasOwn(statusLabels, status) ? statusLabels[status] : undefined;
  if (!label) return undefined;
  const document = docType === DocTypes.DOCTYPE_INVOICE ? 'Invoice' : 'Estimate';
  return intl.formatMessage(label, { document });
}

export const getAllMsgs = () => realm().all(RMsg).filtered(eq('deleted', false));

/** A document's history, newest first. */
export const getMsgsByInvoiceRemoteId = (invoiceRemoteId: string) =>
  getAllMsgs().filtered(eq('invoiceRemoteId', invoiceRemoteId)).sorted(['sendTime', 'desc']);

/** An editable copy, of deleted messages too. */
export function getMsgByRemoteId(remoteId: string | null | undefined): RMsg | undefined {
  const message = remoteId ? realm().get(RMsg, remoteId) : null;
  return message ? removeObjectPrototype(message) : undefined;
}

/** Stores records of any table, all or none. Asks for no sync. */
export async function saveToRealm<N extends TableName>(
  table: N,
  records: readonly Draft<TableRecords[N]>[],
): Promise<void> {
  realm().write(writer => {
    for (const record of records)
      writer.upsert(mainTables[table] as typeof RMsg, record as Draft<RMsg>);
  });
}
