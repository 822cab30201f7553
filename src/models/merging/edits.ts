import type { IsMine } from './merge';
import { isOrder, isWithin } from './places';
import { editTime, latestEdit, type Stamps } from './stamps';
import { isSame } from './values';
import {
  ALL,
  NEW,
  type Note,
  noteOf,
  printOf,
  VERSION,
  withEdit,
  type Write,
  writeOfAll,
} from './writes';

// The life of an edit, from the typing until every device has it. The one rule: at each place of a record, what was
// written last counts.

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
/** Whether the server's value is only what was replaced here. */
export type IsOld = (place: string, stored: unknown) => boolean;

export interface Rules<T> {
  merge?: MergeCopies<T>;
  /** The true time of an edit, where this device's clock is wrong. */
  timeOf(updated: Date): Date;
}

const KEPT_VERSIONS = 5;
/** How many notes a document has room for on the server. */
export const KEPT_NOTES = 100;

const stampsOf = (record: object) => record as Stamps;
const contentOf = (record: object) => ({ ...record, updated: null, updatedAt: null });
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

/** The server has confirmed that it saved the version `sent`. */
export function afterSave<E extends Edit>(edit: E, sent: object, savedAt?: Date): E {
  const { record, writes, versions } = edit;
  const latest = latestEdit(savedAt);
  const version = stampsOf(sent).updated.getTime();
  return {
    ...edit,
    record: savedAt ? { ...record, updatedAt: savedAt } : record,
    isUnpushed: !isSameEdit(record, sent),
    writes: writes?.map(write =>
      write.isTimed
        ? { savedAt: savedAt?.getTime(), ...write, at: Math.min(write.at, latest) }
        : write,
    ),
    versions: versions && [...versions, version].slice(-KEPT_VERSIONS),
  };
}

/** The backend took the copy back to an older version, together with its notes. */
function isTakenBack(versions: readonly number[] = [], version: number, copy: object): boolean {
  const isSavedByDevice = version === stampsOf(copy).updated.getTime();
  if (isSavedByDevice || versions.length === 0 || version === versions.at(-1)) return false;
  return version < versions[0]! || versions.includes(version);
}

/** Whether the server's notes tell of the write, or of a later one in its place, as far as they have room. */
function isToldBy(notes: readonly Note[], { place, at }: Write, latest: number): boolean {
  const isFull = notes.length > KEPT_NOTES;
  return (
    (isFull && notes.every(note => note.place === VERSION || at <= note.at)) ||
    place === NEW ||
    notes.some(
      note => (note.place === place || note.place === ALL) && note.at >= at && note.at <= latest,
    )
  );
}

/**
 * The server's copy has come in: at each place, what was written last counts. What nobody here wrote is as the server
 * has it. `notes` tell when its values were written; where the server has no room for them, all are as old as the copy.
 */
export function afterLook<T extends object>(
  edit: Edit,
  there: T,
  notes: readonly Note[] | undefined,
  { merge, timeOf }: Rules<T>,
): Edit {
  const { record, writes: all = [] } = inTime(edit, timeOf);
  const here = record as T;
  const { updatedAt } = stampsOf(there);
  const latest = latestEdit(updatedAt);
  const thereAt = editTime(stampsOf(there));
  const version = notes?.find(({ place }) => place === VERSION)?.at ?? 0;
  const isBack = Boolean(notes) && isTakenBack(edit.versions, version, there);
  const versions = notes
    ? [...(edit.versions ?? []).filter(each => each !== version), version].slice(-KEPT_VERSIONS)
    : edit.versions;
  if (all.length === 0 && !isBack) return { record: there, isUnpushed: false, versions };
  const writes = isBack
    ? [
        { ...writeOfAll(thereAt, ALL), isTimed: true as const },
        ...all.filter(({ at, savedAt }) => !savedAt || at > thereAt),
      ]
    : all;
  const told = notes?.filter(({ place }) => place !== VERSION) ?? [];
  const allAt = told.find(({ place }) => place === ALL)?.at ?? 0;

  const isOld: IsOld = (place, stored) =>
    writes.some(write => write.place === place && write.replaced.includes(printOf(stored)));

  function timeThere(place: string, stored: unknown, write: Write): number {
    const note = isBack ? undefined : noteOf(told, place, stored);
    const isReplaced = isOrder(place) || isOld(place, stored);
    if (note) return Math.min(Math.max(note.at, allAt), latest);
    if (!write.savedAt && isReplaced) return 0;
    // Whoever takes no notes may have written the old value again, knowing ours.
    const isSavedByDevice = version === stampsOf(there).updated.getTime();
    const isAgain = !isSavedByDevice && told.some(each => each.place === write.place);
    // Our own last save has taken away the note of what another device had just saved. Its author will set it right.
    const isUnclear = version !== 0 && version === edit.sentVersion;
    return notes && !isBack && (isUnclear || (isReplaced && !isAgain)) ? allAt : thereAt;
  }

  const lost = new Set<string>();
  const lifted = new Map<Write, number>();
  const isMine: IsMine = (place, mine, stored) => {
    const write = noteOf(writes, place, mine);
    if (!write) return false;
    const at = timeThere(place, stored, write);
    // What its author saw can't be later, whatever the clocks say.
    const wasSeen = isOld(place, stored) && at <= write.seenAt;
    if (wasSeen && at >= write.at) lifted.set(write, at + 1);
    else if (at >= write.at) lost.add(place);
    return !lost.has(place);
  };

  const hereAt = edit.isUnpushed ? stampsOf(here).updated.getTime() : editTime(stampsOf(here));
  const later = hereAt > thereAt ? here : there;
  // Whoever goes on writing after a deletion elsewhere wants to keep the record.
  const { deleted } = later as { deleted?: boolean };
  const both = merge ? { ...merge(here, there, isMine, isOld), deleted } : later;
  const standing = writes
    .filter(({ place }) => [...lost].every(each => each !== place && !isWithin(place, each)))
    .map(write => ({ ...write, at: lifted.get(write) ?? write.at }));
  const isThere =
    isSame(contentOf(both), contentOf(there)) &&
    (!notes || standing.every(write => isToldBy(notes, write, latest)));
  if (isThere) {
    return {
      record: there,
      isUnpushed: false,
      writes: standing
        .filter(({ place }) => place !== ALL && place !== NEW)
        .map(write => ({ savedAt: updatedAt?.getTime(), ...write })),
      versions,
    };
  }
  const times = [stampsOf(here).updated.getTime(), thereAt, ...standing.map(({ at }) => at)];
  const updated = new Date(Math.max(...times) + 1);
  return {
    record: { ...both, updated, updatedAt },
    isUnpushed: true,
    isTimed: true,
    writes: standing,
    knownAt: thereAt,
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

/** What older versions of the app remembered of an edit: the server's copy that it was made from, and what was sent. */
export interface OlderEdit {
  base?: object;
  sent?: readonly object[];
  written?: readonly (Note & { isTimed?: true })[];
  isTimed?: boolean;
}

export function fromOlder(
  record: object,
  { base, sent = [], written = [], isTimed }: OlderEdit,
): EditState {
  const at = stampsOf(record).updated.getTime();
  const [first, ...others] = [...(base ? [base] : []), ...sent, record];
  let writes: Write[] = base ? [] : [writeOfAll(at)];
  let before = first!;
  for (const version of others) {
    // All but the last of them were sent.
    const known = writes.map(write => ({ ...write, isTimed: true as const }));
    writes = withEdit(known, contentOf(before), contentOf(version), at);
    before = version;
  }
  return {
    isUnpushed: true,
    isTimed,
    writes: writes.map(write => {
      const note = written.find(({ place }) => place === write.place);
      const isRight = note ? note.isTimed : isTimed;
      return { ...write, at: note?.at ?? at, isTimed: isRight ? true : undefined };
    }),
    knownAt: base ? editTime(stampsOf(base)) : 0,
  };
}
