import { useState, useSyncExternalStore } from 'react';
import { eq } from './filters';
import { realm } from './realm';
import type { LiveResults } from './results';
import type { RecordType } from './schema';
import type { Results } from './types';

/**
 * Live results for a component: it draws again after each commit that changes them, and the object given back is
 * then another one, so that memoised lists notice. The query may be built anew on each drawing. A screen that
 * can't be seen may stop watching; it catches up when it watches again.
 */
export function useResults<T extends object, C extends string>(
  query: Results<T, C>,
  isWatching = true,
): Results<T, C> {
  const live = query as unknown as LiveResults;
  const [known, setKnown] = useState(() => watch(live));
  let watched = known;
  if (known.table !== live.table || known.identity !== live.identity) {
    watched = watch(live);
    setKnown(watched);
  }
  return useSyncExternalStore(
    isWatching ? watched.subscribe : notAtAll,
    watched.current,
    watched.current,
  ) as unknown as Results<T, C>;
}

const notAtAll = () => () => undefined;

/** One record, deleted or not; null while there is none. */
export function useRecord<T extends object, C extends string>(
  type: RecordType<T, C>,
  remoteId: string,
): T | null {
  return useResults(realm().all(type).filtered(eq('remoteId', remoteId))).at(0) ?? null;
}

function watch(results: LiveResults) {
  let current = results;
  let seenVersion = results.table.version;
  return {
    table: results.table,
    identity: results.identity,
    current: () => current,
    subscribe(onChange: () => void) {
      const tell = () => {
        seenVersion = results.table.version;
        current = results.filtered(null);
        onChange();
      };
      let stop: () => void = notAtAll;
      // A long list reads itself once more to be watched, which needn't hold up its first rows.
      const timer = setTimeout(() => {
        stop = results.listen(tell);
        // Something may have been stored between drawing and watching.
        if (seenVersion !== results.table.version) tell();
      });
      return () => {
        clearTimeout(timer);
        stop();
      };
    },
  };
}
