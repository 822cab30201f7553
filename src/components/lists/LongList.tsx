import { useImperativeHandle, useMemo, useRef } from 'react';
import { RefreshControl, View, VirtualizedList } from 'react-native';
import { readableColumn } from '../containers/readableColumn';
import type { LongListProps, Rows } from './LongList.types';
import { rowOffsets } from './rowOffsets';

interface Scrolls {
  scrollToOffset(to: { offset: number; animated?: boolean }): void;
}

/** A list of any length: only the rows in and near the window exist. */
export function LongList<Item>({
  rows,
  rowHeight,
  renderRow,
  keyOf,
  header,
  footer,
  empty,
  isRefreshing = false,
  onRefresh,
  ref,
  ...view
}: LongListProps<Item>) {
  const list = useRef<Scrolls>(null);
  useImperativeHandle(ref, () => ({
    scrollToTop: () => list.current?.scrollToOffset({ offset: 0, animated: true }),
  }));
  const { length } = rows;
  const offsets = useMemo(() => rowOffsets(length, rowHeight), [length, rowHeight]);
  return (
    <VirtualizedList
      {...view}
      // The class and its instances share one name in the types.
      ref={list as never}
      data={rows}
      getItemCount={(data: Rows<Item>) => data.length}
      getItem={(data: Rows<Item>, index) => data.at(index) as Item}
      getItemLayout={(_data, index) => {
        const offset = offsets.at(index);
        return { index, offset, length: offsets.at(index + 1) - offset };
      }}
      keyExtractor={keyOf}
      renderItem={({ item, index }: { item: Item; index: number }) => (
        // Whatever a row draws, the next begins where the list reckons.
        <View style={{ height: offsets.at(index + 1) - offsets.at(index) }}>
          {renderRow(item, index)}
        </View>
      )}
      initialNumToRender={16}
      maxToRenderPerBatch={24}
      updateCellsBatchingPeriod={16}
      windowSize={9}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      ListHeaderComponent={header ?? undefined}
      ListFooterComponent={footer ?? undefined}
      ListEmptyComponent={empty ?? undefined}
      contentContainerStyle={[readableColumn, length === 0 && { flexGrow: 1 }]}
      refreshControl={
        onRefresh ? <RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} /> : undefined
      }
    />
  );
}
