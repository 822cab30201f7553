import type { Edited } from '../../models/database';
import { editTime, nextVersion, type Stamps } from '../../models/database/stamps';
import type { IsMine } from '../../models/layChanges';
import { lastWritten, withNotedOrder } from '../../models/writtenFields';

export interface LocalCopy extends Stamps {
  /** The server hasn't confirmed this copy's last edit. */
  isUnpushed: boolean;
}

/** `rest`: this device knows something newer already. */
export type SyncStep = 'push' | 'pull' | 'rest';

/** What to do about a record when the server's copy comes in. `isFull` takes even what looks older. */
export function decide(
  local: LocalCopy | undefined,
  server: { updatedAt: Date },
  isFull = false,
): SyncStep {
  // An edit is weighed when it is sent, against the server's copy of that moment.
  if (local?.isUnpushed) return 'push';
  // The stamp of our own last save says nothing of what clients did between our look and that save.
  return isFull || !local?.updatedAt || server.updatedAt >= local.updatedAt ? 'pull' : 'rest';
}

/** `stored` with all that was changed from `base` to `mine`; `isMine` says which counts where both changed the same. */
export type LayChanges<T> = (base: T, mine: T, stored: T, isMine: IsMine) => T;

/**
 * What an edit made here and the server's copy come to. Changes of different fields and lines all stay, and where
 * both changed the same, the one written later counts, whatever else was edited since. Without `lay`, a record is one
 * thing: the later edit stays whole.
 */
export function bringTogether<T extends Stamps & { deleted?: boolean }>(
  { base, here, there, isKnown, wasSent, writtenHere, writtenThere: notes }: Edited<T>,
  lay?: LayChanges<T>,
): T {
  const hereAt = here.updated.getTime();
  const thereAt = editTime(there);
  const later = isKnown || hereAt > thereAt ? here : there;
  if (!lay) return later;
  // Nothing can have been written after the server saved it.
  const writtenThere = notes.map(field => ({ ...field, at: Math.min(field.at, thereAt) }));
  const isMine: IsMine = (place, mine, stored) =>
    isKnown ||
    (lastWritten(writtenHere, place, mine) ?? hereAt) >
      (lastWritten(writtenThere, place, stored) ?? thereAt);
  const from = base ?? ({} as T);
  return {
    ...lay(
      isKnown ? from : (withNotedOrder(from, here, there, writtenHere, writtenThere, wasSent) as T),
      here,
      there,
      isMine,
    ),
    // Whoever goes on writing after a deletion elsewhere wants to keep the record.
    deleted: later.deleted,
    // A stamp that lies ahead of its edit would make the next edit look like the older one.
    updated: isKnown && here.updated > there.updated ? here.updated : nextVersion(later.updated),
  };
}
