import type { ReactElement, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** An array, or live results that read a record only when it is asked for. */
export interface Rows<Item> {
  readonly length: number;
  at(index: number): Item | undefined;
}

export interface LongListHandle {
  scrollToTop(): void;
}

export interface LongListProps<Item> {
  rows: Rows<Item>;
  /** With its separator. Every row's height is known beforehand, so that any place in the list can be drawn at once. */
  rowHeight: number | ((index: number) => number);
  renderRow: (item: Item, index: number) => ReactElement | null;
  keyOf: (item: Item, index: number) => string;
  header?: ReactElement | null;
  footer?: ReactElement | null;
  /** Stands in for the rows when there are none. */
  empty?: ReactElement | null;
  isRefreshing?: boolean;
  onRefresh?: () => void;
  testID?: string;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<LongListHandle>;
}
