import type { RMsg } from './database/records';
import type { IsOld } from './merging/lastWritten';
import { type IsMine, merge } from './merging/merge';

/**
 * An e-mail's way. The backend may know of a later state before the device has told of an earlier one, and queues only
 * what it has accepted.
 */
const states = [
  'sending',
  'failed_to_send',
  'queued',
  'sent',
  'email_limit_reached',
  'delivered',
  'dropped',
  'opened',
];

const wayOf = ({ status }: RMsg) => states.indexOf(status?.eventType ?? '');

/** `merge` for messages: where both sides changed the state, the one further along its way counts. */
export function mergeMessages(mine: RMsg, stored: RMsg, isMine: IsMine, isOld: IsOld): RMsg {
  const merged = merge(mine, stored, isMine) as RMsg;
  const isRetried = isOld('status/eventType', stored.status?.eventType);
  if (isRetried) return merged;
  return { ...merged, status: (wayOf(stored) >= wayOf(mine) ? stored : mine).status };
}
