import { parseBatchSize } from '../../platform/platformHelpers';
import {
  ApiErrorMessages,
  AppError,
  isNetworkError,
  isRequestTimedOutError,
  isSessionExpiredError,
  ParseErrorCodes,
} from '../errors';
import { Parse } from '../parse';
import { alsoRemoved } from '../records/alsoRemoved';
import type { StoredObject } from '../records/classes';
import { convertToServerDataWithParseObject, type ServerData } from '../records/fetch';
import { CommonFields } from '../records/fields';
import { getParseClassFromName } from '../records/registry';
import { withTimeout } from '../withTimeout';

/** Where a device stands in the server's changes of one class, in the order in which they were saved. */
export interface Position {
  updatedAt: number;
  /** The last object of that time; all of that time are wanted when it is missing. */
  objectId?: string;
}

export interface Page {
  records: ServerData[];
  /** Where these end; nothing when there were none. */
  end?: Position;
  isLast: boolean;
}

/** An object that the server won't take as it is, while others may still go there. */
export interface Refusal {
  object: StoredObject;
  error: unknown;
}

/** The server as the sync engine sees it. */
export interface ServerRecords {
  /** Objects that were saved after the position, oldest change first. */
  changedAfter(className: string, position?: Position): Promise<Page>;
  /** The server's copies of these records, by `remoteId`. */
  copiesOf(className: string, remoteIds: readonly string[]): Promise<Map<string, ServerData>>;
  /** Saves them; each then carries the server's new `updatedAt`. Gives those that were refused. */
  save(objects: readonly StoredObject[]): Promise<Refusal[]>;
  /** The server's time to the second, where it can be read. */
  time(): Promise<number | undefined>;
}

const SAVES_PER_REQUEST = 100;

/** To one of several saves in a request. */
interface Answer {
  success?: { updatedAt: string };
  error?: { code: number; error: string };
}

// Documents are large: a thousand at once would hold up the screen while they are unpacked.
const MAX_PAGE = 100;

// These speak of the server or the connection, not of the object that was sent.
const generalFailures: readonly unknown[] = [
  undefined,
  Parse.Error.INTERNAL_SERVER_ERROR,
  Parse.Error.INVALID_JSON,
  Parse.Error.TIMEOUT,
  Parse.Error.REQUEST_LIMIT_EXCEEDED,
];

const isRefusal = (error: unknown) =>
  !isNetworkError(error) &&
  !isSessionExpiredError(error) &&
  !generalFailures.includes((error as { code?: unknown }).code);

// A browser waits for ever on a connection that died silently, and every later run with it.
const PATIENCE = 120_000;

const connectionFailed = () =>
  new AppError(ApiErrorMessages.NETWORK_REQUEST_FAILED).withCode(ParseErrorCodes.CONNECTION_FAILED);

const inTime = <T>(answer: Promise<T>): Promise<T> =>
  withTimeout(answer, PATIENCE).catch(error => {
    throw isRequestTimedOutError(error) ? connectionFailed() : error;
  });

const withStamps = (objects: StoredObject[]) =>
  objects
    .map(convertToServerDataWithParseObject)
    .filter((data): data is ServerData => Boolean(data?.serverChangedInfo.remoteId));

/** What the server is asked to do for an object, one by one. */
export function savesOf(object: StoredObject) {
  const save = object._getSaveParams();
  const removal = alsoRemoved(object);
  if (!removal) return [save];
  const objects = Parse._encode(removal.entries, undefined, true);
  return [save, { ...save, body: { [removal.field]: { __op: 'Remove', objects } } }];
}

/** With a session of its own, or as the signed-in user. */
export function parseRecords(sessionToken?: string): ServerRecords {
  const asUser = sessionToken ? { sessionToken } : {};
  const queryFor = (className: string) =>
    new Parse.Query(getParseClassFromName(className) as never) as Parse.Query;

  const since = (className: string, { updatedAt, objectId }: Position) => {
    const at = new Date(updatedAt);
    if (!objectId) return queryFor(className).greaterThanOrEqualTo(CommonFields.UpdatedAt, at);
    // Many objects can share one time. By time and id, none is skipped or shifted by saves meanwhile.
    return Parse.Query.or(
      queryFor(className).greaterThan(CommonFields.UpdatedAt, at),
      queryFor(className).equalTo(CommonFields.UpdatedAt, at).greaterThan('objectId', objectId),
    );
  };

  const copiesOf: ServerRecords['copiesOf'] = async (className, remoteIds) => {
    if (remoteIds.length === 0) return new Map();
    // Two devices may have created the same setting; everybody takes the copy that was saved last.
    const query = queryFor(className)
      .containedIn(CommonFields.RemoteId, [...remoteIds])
      .ascending(CommonFields.UpdatedAt, 'objectId')
      .limit(remoteIds.length * 10);
    const objects = await inTime(query.find(asUser));
    return new Map(
      withStamps(objects).map(data => [data.serverChangedInfo.remoteId, data] as const),
    );
  };

  /** Whether the server has some of these new objects already, though its answer never came. */
  async function hasArrived(objects: readonly StoredObject[]): Promise<boolean> {
    const fresh = objects.filter(object => !object.id);
    if (fresh.length === 0) return false;
    const ids = fresh.map(object => object.get(CommonFields.RemoteId));
    return (await copiesOf(fresh[0]!.className, ids)).size > 0;
  }

  /** Saves an object and takes out what has to leave one of its lists: in one request, so that nobody meets only half. */
  async function saveBoth(object: StoredObject) {
    const root = Parse.serverURL!.replace(/^https?:\/\/[^/]+/, '');
    const requests = savesOf(object).map(save => ({ ...save, path: `${root}/${save.path}` }));
    const { request } = Parse.CoreManager.getRESTController();
    const answers: Answer[] = await request('POST', 'batch', { requests }, asUser);
    for (const { error } of answers) if (error) throw new Parse.Error(error.code, error.error);
    const times = answers.map(({ success }) => success!.updatedAt).sort();
    object._handleSaveResponse({ ...answers[0]!.success, updatedAt: times.at(-1) }, 200);
  }

  return {
    copiesOf,

    async changedAfter(className, position) {
      const query = position ? since(className, position) : queryFor(className);
      const limit = Math.min(parseBatchSize(), MAX_PAGE);
      query.ascending(CommonFields.UpdatedAt, 'objectId').limit(limit);
      const objects = await inTime(query.find(asUser));
      const last = objects.at(-1);
      const end = last && { updatedAt: last.updatedAt!.getTime(), objectId: last.id! };
      return { records: withStamps(objects), end, isLast: objects.length < limit };
    },

    async save(objects) {
      let left = objects.filter(alsoRemoved);
      try {
        const options = { ...asUser, batchSize: SAVES_PER_REQUEST };
        const plain = objects.filter(object => !alsoRemoved(object));
        await inTime(Parse.Object.saveAll(plain, options));
      } catch (error) {
        // Where the whole request failed, the client gives an error for each object.
        const reason = Array.isArray(error) ? error[0] : error;
        if (isNetworkError(reason)) throw reason;
        // Sent once more, a document would be there twice. The next try finds it.
        if (Array.isArray(error) && (await hasArrived(objects))) throw connectionFailed();
        // One refused object fails them all, with an error that names neither it nor the true code.
        left = objects.filter(each => !each.id || each.dirty());
      }
      const refused: Refusal[] = [];
      for (const object of left) {
        try {
          await inTime<unknown>(alsoRemoved(object) ? saveBoth(object) : object.save(null, asUser));
        } catch (error) {
          if (!isRefusal(error)) throw error;
          refused.push({ object, error });
        }
      }
      return refused;
    },

    async time() {
      try {
        const answer = await inTime(fetch(`${Parse.serverURL}/health`));
        // Browsers hide it from pages of another address.
        return Date.parse(answer.headers.get('date') ?? '') || undefined;
      } catch {
        // Without a network, the next request says so.
        return undefined;
      }
    },
  };
}
