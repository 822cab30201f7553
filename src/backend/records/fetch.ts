import { isAndroid4, parseBatchSize } from '../../platform/platformHelpers';
import { Parse } from '../parse';
import type { StoredObject } from './classes';
import { CommonFields } from './fields';
import { getParseClassFromName } from './registry';

/** A fetched object with the stamps that it had on the server, whatever is changed on it since. */
export interface ServerData {
  serverChangedInfo: { remoteId: string; updated: Date; updatedAt: Date };
  parseObject: StoredObject;
}

export function convertToServerDataWithParseObject(
  parseObject?: StoredObject | null,
): ServerData | undefined {
  if (!parseObject?.isDataAvailable()) return undefined;
  const server = parseObject._getServerData();
  if (!server) return undefined;
  return {
    serverChangedInfo: {
      remoteId: server[CommonFields.RemoteId],
      updated: new Date(server[CommonFields.Updated]),
      updatedAt: server[CommonFields.UpdatedAt],
    },
    parseObject,
  };
}

const queryFor = (className: string) =>
  new Parse.Query(getParseClassFromName(className) as never) as Parse.Query;

export async function getParseObjectWithServerData(
  remoteId: string,
  className: string,
): Promise<ServerData | undefined> {
  return convertToServerDataWithParseObject(
    await queryFor(className).equalTo(CommonFields.RemoteId, remoteId).first(),
  );
}

type FetchOptions = {
  parseClassName: string;
  /** Called after each page with the number of objects fetched so far. */
  onFetchedNewData?: (count: number) => void;
  /** Only objects that changed on the server after this time. */
  fromDate?: Date | null;
};

/** Every object of the class, page by page. Map the result by `remoteId`: an object may come twice. */
export async function getParseObjectsWithServerData({
  parseClassName,
  onFetchedNewData,
  fromDate,
}: FetchOptions): Promise<(ServerData | undefined)[]> {
  const fetched: StoredObject[] = [];

  const fetchPage = (limit: number) => {
    // Creation times never change, so an object saved meanwhile can't shift the pages and hide another.
    const query = queryFor(parseClassName).ascending(CommonFields.CreatedAt, 'objectId');
    if (fromDate) query.greaterThan(CommonFields.UpdatedAt, fromDate);
    return query.limit(limit).skip(fetched.length).find();
  };

  for (;;) {
    const limit = parseBatchSize();
    const page = await fetchPage(limit).catch(error => {
      // The oldest phones run out of memory over a large page.
      if (!isAndroid4()) throw error;
      return fetchPage(1);
    });
    if (page.length === 0) return fetched.map(convertToServerDataWithParseObject);
    fetched.push(...page);
    onFetchedNewData?.(fetched.length);
  }
}
