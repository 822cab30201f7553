import type { IntlShape } from 'react-intl';
import { DocTypes } from '../../../domain/docTypes';
import { formatDate } from '../../../i18n/formatting';
import type { MsgStatus, RInvoice, RMsg } from '../../../models/database';
import { localizedSentStatus, MsgStatusTypes } from '../../../models/messages';

const versionStatuses: readonly string[] = [
  MsgStatusTypes.VERSION_SAVED_MANUAL,
  MsgStatusTypes.VERSION_RESTORED,
];

/** The client's signature under an estimate, as an event among the others. */
function signedEntry({ docType, setting }: Pick<RInvoice, 'docType' | 'setting'>): RMsg[] {
  const signedAt = setting?.estimateSignedAt;
  if (docType !== DocTypes.DOCTYPE_ESTIMATE || !signedAt) return [];
  return [
    {
      remoteId: '',
      status: { eventType: MsgStatusTypes.SIGNED, eventTime: signedAt, desc: null },
      to: setting.estimateSignedText ?? '',
      updated: signedAt,
      updatedAt: signedAt,
      deleted: false,
      sendTime: signedAt.getTime(),
    } as RMsg,
  ];
}

/** What happened to a document, latest first. */
export function historyEntries(
  messages: Iterable<RMsg>,
  document: Pick<RInvoice, 'docType' | 'setting'>,
  hasVersions: boolean,
): RMsg[] {
  const shown = [...messages].filter(
    ({ status }) => hasVersions || !versionStatuses.includes(status?.eventType ?? ''),
  );
  const time = ({ updated }: RMsg) => updated?.getTime() ?? 0;
  return [...shown, ...signedEntry(document)].sort((a, b) => time(b) - time(a));
}

/** Old messages tell no more than that they were sent. */
export const statusOf = ({ status, sendTime }: RMsg): Partial<MsgStatus> =>
  status ?? {
    eventType: MsgStatusTypes.SENT,
    eventTime: sendTime ? new Date(sendTime) : undefined,
  };

/** "Sent - anna@example.com" */
export function getSentStatusString(
  intl: IntlShape,
  { to, docVersion }: RMsg,
  status: string | undefined,
  docType: DocTypes,
  dateFormat: string,
): string | undefined {
  const label = localizedSentStatus(intl, status, docType);
  if (!label) return undefined;
  if (to) return `${label} - ${to}`;
  const restored = docVersion?.restoredCreatedAt;
  return status === MsgStatusTypes.VERSION_RESTORED && restored
    ? `${label} - ${formatDate(intl, dateFormat, restored)}`
    : label;
}
