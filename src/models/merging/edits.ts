import { type IsOld, lastWritten } from './lastWritten';
import type { IsMine } from './merge';
import { isTakenBack, serverCopy, tellsOf } from './serverCopy';
import { editTime, latestEdit, type Stamps } from './stamps';
import { isSame } from './values';
import { ALL, NEW, type Note, withEdit, type Write, writeOfAll } from './writes';

// The life of an edit, from the typing until every device has it.

/** What is remembered of a record beside the record itself. */
export interface EditState {
  /** The server hasn't confirmed the last edit. */
  isUnpushed: boolean;
  /** `updated` has been put right, as far as this device's clock is wrong. */
  isTimed?: boolean;
  /** What was written here, until no other device's save can run over it any more. */
  writes?: readonly Write[];
  /** When the version was edited that the last edit here was made from: the edit is later, whatever the clock says. */
  knownAt?: number;
  /** The last versions that this device has seen or saved, by the time that their writers noted. */
  versions?: readonly number[];
  /** The version that was sent last, until the server's copy has been looked at again. */
  sentVersion?: number;
}

export interface Edit extends EditState {
  record: object;
}

/** How two copies of a record become one; without it, a record is one thing, and the later edit stays whole. */
export type MergeCopies<T> = (mine: T, stored: T, isMine: IsMine, isOld: IsOld) => T;

export interface Rules<T> {
  merge?: MergeCopies<T>;
  /** Whether what both copies come to has to stay, though the later one is deleted, unlike the other. */
  isNeeded?: (both: T, deleted: T) => boolean;
  /** The true time of an edit, where this device's clock is wrong. */
  timeOf(updated: Date): Date;
}

const KEPT_VERSIONS = 5;

const stampsOf = (record: object) => record as Stamps;
export const contentOf = (record: object) => ({ ...record, updated: null, updatedAt: null });
const isSameEdit = (one: object, other: object) =>
  stampsOf(one).updated.getTime() === stampsOf(other).updated.getTime();

/** Somebody saved the record on this device. */
export function afterEdit(
  before: Edit | null,
  record: object,
  derived?: readonly string[],
): EditState {
  if (before && isSameEdit(before.record, record)) {
    const { record: _record, ...state } = before;
    return state;
  }
  const { writes = [], versions, sentVersion } = before ?? {};
  const old = before && contentOf(before.record);
  const at = stampsOf(record).updated.getTime();
  const savedAt = before && stampsOf(before.record).updatedAt;
  return {
    isUnpushed: true,
    writes: withEdit(writes, old ?? undefined, contentOf(record), at, {
      derived,
      seenAt: savedAt ? latestEdit(savedAt) : 0,
    }),
    knownAt: before?.isUnpushed ? before.knownAt : before ? editTime(stampsOf(before.record)) : 0,
    versions,
    sentVersion,
  };
}

/** Whether something was typed into a record that another browser tab doesn't know of yet. */
export const hasNewsFor = ({ writes = [] }: Edit, other: Edit): boolean =>
  writes.some(
    ({ isTimed, place, print }) =>
      !isTimed && !other.writes?.some(each => each.place === place && each.print === print),
  );

/** The same with the true times of its edits: in any case after what they were made from. */
function inTime<E extends Edit>(edit: E, timeOf: Rules<unknown>['timeOf']): E {
  const { record, isUnpushed, isTimed, writes = [], knownAt = 0 } = edit;
  const trueTime = (at: number, before: number) =>
    Math.max(timeOf(new Date(at)).getTime(), before + 1);
  const updated =
    isTimed || !isUnpushed
      ? stampsOf(record).updated
      : new Date(trueTime(stampsOf(record).updated.getTime(), knownAt));
  return {
    ...edit,
    record: { ...record, updated },
    isTimed: true,
    writes: writes.map(write =>
      write.isTimed ? write : { ...write, at: trueTime(write.at, write.after), isTimed: true },
    ),
  };
}

/** The record is about to be sent. Whatever is typed from now on is typed in the knowledge of this version. */
export function beforeSave<E extends Edit>(edit: E, timeOf: Rules<unknown>['timeOf']): E {
  const timed = inTime(edit, timeOf);
  const version = stampsOf(timed.record).updated.getTime();
  return { ...timed, knownAt: version, sentVersion: version };
}

/** The write is at the server, which saved it then. It can't have been made later, whatever the clock said. */
const arrived = (write: Write, savedAt?: Date | null): Write => ({
  savedAt: savedAt?.getTime(),
  ...write,
  at: Math.min(write.at, latestEdit(savedAt)),
});

/** The server has confirmed that it saved the version `sent`. */
export function afterSave<E extends Edit>(edit: E, sent: object, savedAt?: Date): E {
  const { record, writes, versions } = edit;
  const version = stampsOf(sent).updated.getTime();
  return {
    ...edit,
    record: savedAt ? { ...record, updatedAt: savedAt } : record,
    isUnpushed: !isSameEdit(record, sent),
    writes: writes?.map(write => (write.isTimed ? arrived(write, savedAt) : write)),
    versions: versions && [...versions, version].slice(-KEPT_VERSIONS),
  };
}

const isDeleted = (copy: object) => (copy as { deleted?: boolean }).deleted;

/**
 * The server's copy has come in, with the notes of when its values were written where it has room for them. The record
 * becomes what both copies come to, and stays unpushed if the server doesn't have that yet.
 */
export function afterLook<T extends object>(
  edit: Edit,
  there: T,
  notes: readonly Note[] | undefined,
  { merge, isNeeded, timeOf }: Rules<T>,
): Edit {
  const { record, writes: all = [] } = inTime(edit, timeOf);
  const { updatedAt } = stampsOf(there);
  const copy = serverCopy(there, notes);
  const hasArrived = ({ at }: Write) => notes?.some(note => note.at === at);
  // Where the answer got lost, nobody knows when that was. A write from a clock ahead then counts as old as what its
  // author saw, so that it never wins over somebody who has seen it.
  const timeOfArrived = ({ at, seenAt }: Write) => (at > copy.latest ? seenAt : at);
  const own = all
    .map(write =>
      hasArrived(write) ? arrived({ ...write, at: timeOfArrived(write) }, updatedAt) : write,
    )
    // Only settings and the like are made on two devices at once. Whoever writes into a document knows that it is there.
    .filter(({ place, savedAt }) => !notes || place !== NEW || !savedAt);
  const here = record as T;
  const { sentVersion, versions: seen = [] } = edit;
  const isBack = isTakenBack(seen, copy);
  const versions = notes
    ? [...seen.filter(each => each !== copy.version), copy.version].slice(-KEPT_VERSIONS)
    : undefined;
  if (own.length === 0 && !isBack) return { record: there, isUnpushed: false, versions };

  const writes = isBack
    ? // Other devices have to hear of it: their older edits must not come back.
      [
        { ...writeOfAll(copy.editedAt, ALL), isTimed: true as const },
        ...own.filter(({ savedAt }) => !savedAt),
      ]
    : own;
  // The notes in it are as old as what it was taken back to.
  const known = isBack ? { ...copy, notes: undefined } : copy;
  const { isMine, isOld, standing } = lastWritten(writes, known, sentVersion);
  const hereAt = edit.isUnpushed ? stampsOf(here).updated.getTime() : editTime(stampsOf(here));
  const [later, earlier] = hereAt > copy.editedAt ? [here, there] : [there, here];
  const merged = merge?.(here, there, isMine, isOld);
  const isKept = merged && !isDeleted(earlier) && isNeeded?.(merged, later);
  // Whoever goes on writing after a deletion elsewhere wants to keep the record.
  const both = merged ? { ...merged, deleted: isDeleted(later) && !isKept } : later;
  const left = standing(contentOf(here), contentOf(there), contentOf(both));

  const isNews = ({ place }: Write) => place !== NEW;
  const isThere =
    isSame(contentOf(both), contentOf(there)) &&
    left.filter(isNews).every(write => tellsOf(copy, write));
  if (isThere) {
    return {
      record: there,
      isUnpushed: false,
      writes: left.map(write => arrived(write, updatedAt)),
      versions,
    };
  }
  const times = [stampsOf(here).updated.getTime(), copy.editedAt, ...left.map(({ at }) => at)];
  const updated = new Date(Math.max(...times) + 1);
  return {
    record: { ...both, updated, updatedAt },
    isUnpushed: true,
    isTimed: true,
    writes: left,
    knownAt: copy.editedAt,
    versions,
  };
}

/** Another device's save that knows nothing of ours takes no longer to reach the server. */
const ON_ITS_WAY = 120_000;

/** All that the server had by `lookedAt` has been seen here: older writes need nobody any more who looks after them. */
export function isSettled({ isUnpushed, writes }: EditState, lookedAt: number): boolean {
  return (
    !isUnpushed &&
    Boolean(writes?.every(({ savedAt }) => savedAt && savedAt + ON_ITS_WAY < lookedAt))
  );
}
