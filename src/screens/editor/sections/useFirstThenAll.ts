import { useDeferredValue } from 'react';

/** As many rows as fill the largest screen. */
const atOnce = 30;

/** A long list shows its first rows at once; the others follow without holding anything up. */
export function useFirstThenAll<Entry>(entries: readonly Entry[]): readonly Entry[] {
  const isWhole = useDeferredValue(true, false);
  return isWhole ? entries : entries.slice(0, atOnce);
}
