import { useIsFocused } from '@react-navigation/native';
import { useMemo } from 'react';
import { type Results, useResults } from '../../models/database';
import { type SearchModel, searchStore } from '../../stores/searchStore';
import { usePaced } from './usePaced';
import { useResultCount } from './useResultCount';

/** A sync may store records many times a second. */
const changesPauseMs = 500;
/** More matches than these nobody reads; they type on. */
const maxMatches = 50;

/** Live results while the screen can be seen; it catches up when it comes back. */
export const useVisibleResults = <T extends object, C extends string>(query: Results<T, C>) =>
  usePaced(useResults(query, useIsFocused()), changesPauseMs);

/** The keys of the clients or items that a list shows: all of them, or the first that match the search. */
export function useSearchedRecords<T extends { remoteId: string }, C extends string>(
  model: SearchModel,
  getAll: () => Results<T, C>,
  getFiltered: (query: string, limit: number) => T[],
) {
  const { query } = searchStore.search[model];
  const all = useVisibleResults(getAll());
  // Another array after each change, also when the same records stand in it: the rows then draw again.
  const keys = useMemo(
    () =>
      query ? getFiltered(query, maxMatches).map(({ remoteId }) => remoteId) : [...all.keys()],
    [all, query, getFiltered],
  );
  useResultCount(query ? keys.length : undefined);
  return { keys, query, isEmpty: all.length === 0 };
}
