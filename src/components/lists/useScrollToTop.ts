import { useEffect, useRef } from 'react';
import type { LongListHandle } from './LongList.types';

const pauseMs = 200;

const areSame = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && a.every((key, index) => key === b[index]);

/**
 * Shows the beginning of a list once other rows, or another order, have stood in it for a moment. When only
 * what the rows say has changed, whoever works through the list stays in their place.
 */
export function useScrollToTop(keys: readonly string[]) {
  const list = useRef<LongListHandle>(null);
  const shown = useRef(keys);
  useEffect(() => {
    if (areSame(shown.current, keys)) return undefined;
    const timer = setTimeout(() => {
      shown.current = keys;
      list.current?.scrollToTop();
    }, pauseMs);
    return () => clearTimeout(timer);
  }, [keys]);
  return list;
}
