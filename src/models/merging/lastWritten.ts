import type { IsMine } from './merge';
import { isOrder, isWithin } from './places';
import { allNotedAt, isNotedAhead, notedAt, type ServerCopy } from './serverCopy';
import { NEW, noteOf, printOf, type Write } from './writes';

/** Whether the server's value is only what was replaced here. */
export type IsOld = (place: string, stored: unknown) => boolean;

interface Known {
  isBack: boolean;
  /** The version that was sent last from here, if nobody has looked at the server's copy since. */
  sentVersion?: number;
}

/** The one rule: at each place of a record, what was written last counts. */
export function lastWritten(
  writes: readonly Write[],
  copy: ServerCopy,
  { isBack, sentVersion }: Known,
) {
  const isOld: IsOld = (place, stored) =>
    writes.some(write => write.place === place && write.replaced.includes(printOf(stored)));

  function timeThere(place: string, stored: unknown, write: Write): number {
    const noted = isBack ? undefined : notedAt(copy, place, stored);
    if (noted !== undefined) return noted;
    const isReplaced = isOrder(place) || isOld(place, stored);
    // Whoever leaves no notes may have written the old value again, knowing a newer one.
    const notes = copy.notes?.filter(note => note.place === place) ?? [];
    const isAgain = !copy.isByDevice && notes.length > 0 && !noteOf(notes, place, stored);
    if (!write.savedAt && isReplaced && !isAgain) return 0;
    if (!copy.notes || isBack) return copy.editedAt;
    // Our own save has taken away the note of what another device had just saved. Its author will set it right.
    const isUnclear = write.place !== NEW && copy.version !== 0 && copy.version === sentVersion;
    return isUnclear || (isReplaced && !isAgain) ? allNotedAt(copy) : copy.editedAt;
  }

  const lost = new Set<string>();
  const lifted = new Map<Write, number>();
  const isMine: IsMine = (place, mine, stored) => {
    const write = noteOf(writes, place, mine);
    // What nobody here wrote is as the server has it.
    if (!write) return false;
    const at = timeThere(place, stored, write);
    // What its author saw can't be later, whatever the clocks say.
    const mayBeSeen = at <= write.seenAt || isNotedAhead(copy, place, stored);
    const wasSeen = !write.savedAt && mayBeSeen && isOld(place, stored);
    if (wasSeen && at >= write.at) lifted.set(write, at + 1);
    else if (at >= write.at) lost.add(place);
    return !lost.has(place);
  };

  return {
    isMine,
    isOld,
    /** The writes that still count, once the copies have been merged. */
    standing: () =>
      writes
        .filter(({ place }) => [...lost].every(each => each !== place && !isWithin(place, each)))
        .map(write => ({ ...write, at: lifted.get(write) ?? write.at })),
  };
}
