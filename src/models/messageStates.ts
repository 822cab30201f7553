import type { RMsg } from './database/records';
import { type IsMine, isSame, layChanges } from './layChanges';

/** An e-mail's way. The backend may know of a later state before the device has told of an earlier one. */
const states = [
  'queued',
  'sending',
  'failed_to_send',
  'sent',
  'email_limit_reached',
  'delivered',
  'dropped',
  'opened',
];

const wayOf = ({ status }: RMsg) => states.indexOf(status?.eventType ?? '');

/** `layChanges` for a message: where its state was changed on both sides, the one further along its way counts. */
export function layMessageChanges(base: RMsg, mine: RMsg, stored: RMsg, isMine?: IsMine): RMsg {
  const merged = layChanges(base, mine, stored, isMine);
  const bothChanged = !isSame(base.status, mine.status) && !isSame(base.status, stored.status);
  if (!bothChanged) return merged;
  return { ...merged, status: (wayOf(stored) > wayOf(mine) ? stored : mine).status };
}
