import type { ReactNode } from 'react';
import type { GlyphName } from '../icons';
import { EmptyListContent } from './emptyLists';

interface SearchedListProps {
  /** There is nothing to search in, whatever was typed. */
  isEmpty: boolean;
  emptyText: string;
  emptyIcon: GlyphName;
  emptyLabel?: string;
  hasMatches: boolean;
  noMatchText: string;
  /** The list itself. */
  children: ReactNode;
}

/** A list, or what to say when it has no rows. */
export function SearchedList(props: SearchedListProps) {
  if (props.isEmpty) {
    return (
      <EmptyListContent
        iconName={props.emptyIcon}
        emptyListString={props.emptyText}
        accessibilityLabel={props.emptyLabel}
      />
    );
  }
  if (!props.hasMatches) {
    return (
      <EmptyListContent
        iconName="search"
        emptyListString={props.noMatchText}
        accessibilityLabel="No search results"
      />
    );
  }
  return props.children;
}
