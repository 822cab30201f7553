import { changesOf, isOrder, isWithin } from './places';
import { allNotedAt, isNotedAhead, notedAt, type ServerCopy } from './serverCopy';
import { noteOf, printOf, type Write } from './writes';

/** Whether the server's value is only what was replaced here. */
export type IsOld = (place: string, stored: unknown) => boolean;

/** The one rule: at each place of a record, what was written last counts. */
export function lastWritten(
  writes: readonly Write[],
  copy: ServerCopy,
  /** The version that was sent last from here, if nobody has looked at the server's copy since. */
  sentVersion?: number,
) {
  const isOld: IsOld = (place, stored) =>
    writes.some(write => write.place === place && write.replaced.includes(printOf(stored)));

  /** When the value there was written, as far as anybody can tell. */
  function timeThere(place: string, stored: unknown, write: Write): number {
    const noted = notedAt(copy, place, stored);
    if (noted !== undefined) return noted;
    const isReplaced = isOrder(place) || isOld(place, stored);
    if (!copy.notes) return isReplaced && !write.savedAt ? 0 : copy.editedAt;
    // Devices note all that they write, but when two saves cross, the second takes away the notes of the first. Whoever
    // wrote the value will see that, and note it again.
    const isByDevice = copy.isByDevice || copy.version === sentVersion;
    // Whoever leaves no notes may have written the old value again, knowing a newer one.
    const isNewThere = !isReplaced || copy.notes.some(note => note.place === place);
    return !isByDevice && isNewThere ? copy.editedAt : allNotedAt(copy);
  }

  /** The write here that is later than what the server has, and when it must have been made. */
  function winner(place: string, mine: unknown, stored: unknown) {
    const write = noteOf(writes, place, mine);
    // What nobody here wrote is as the server has it.
    if (!write) return undefined;
    const at = timeThere(place, stored, write);
    if (write.at > at) return { write, at: write.at };
    // What its author saw can't be later, whatever the clocks say.
    const mayBeSeen = at <= write.seenAt || isNotedAhead(copy, place, stored);
    const wasSeen = !write.savedAt && mayBeSeen && isOld(place, stored);
    return wasSeen ? { write, at: at + 1 } : undefined;
  }

  return {
    isOld,
    isMine: (place: string, mine: unknown, stored: unknown) => Boolean(winner(place, mine, stored)),
    /** The writes that still count in what the two copies have come to. */
    standing(here: object, there: object, both: object): Write[] {
      const lost = changesOf(here, both).map(({ place }) => place);
      const won = changesOf(there, both).flatMap(
        ({ place, before, after }) => winner(place, after, before) ?? [],
      );
      return writes
        .filter(({ place }) => !lost.some(each => each === place || isWithin(place, each)))
        .map(write => {
          const times = won.filter(each => each.write === write).map(({ at }) => at);
          return { ...write, at: Math.max(write.at, ...times) };
        });
    },
  };
}
