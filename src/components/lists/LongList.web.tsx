import { type ComponentRef, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { ScrollView, StyleSheet, View } from 'react-native';
import { readableColumn } from '../containers/readableColumn';
import type { LongListProps } from './LongList.types';
import { rowOffsets } from './rowOffsets';

/** How far beyond the window rows are drawn, and how much of that may be used up before more are. */
const ahead = 600;
const slack = 300;

/**
 * A list of any length: only the rows in and near the window exist. They are drawn within the
 * scroll event itself, so that even a dragged scroll bar never shows an empty place.
 */
export function LongList<Item>({
  rows,
  rowHeight,
  renderRow,
  keyOf,
  header,
  footer,
  empty,
  style,
  ref,
  testID,
  accessibilityLabel,
}: LongListProps<Item>) {
  const view = useRef<ComponentRef<typeof ScrollView>>(null);
  useImperativeHandle(ref, () => ({
    scrollToTop: () => view.current?.scrollTo({ y: 0, animated: true }),
  }));
  const { length } = rows;
  const offsets = useMemo(() => rowOffsets(length, rowHeight), [length, rowHeight]);

  const headerHeight = useRef(0);
  const [place, setPlace] = useState({ top: 0, height: window.innerHeight });
  const first = offsets.rowAt(place.top - ahead);
  const last = Math.min(length - 1, offsets.rowAt(place.top + place.height + ahead));

  const onScroll = (scrolledTo: number, height: number) => {
    // The last event of a wheel may come when another screen has taken this one's place, and knows no position.
    if (height === 0) return;
    const top = scrolledTo - headerHeight.current;
    if (Math.abs(top - place.top) < slack && height === place.height) return;
    flushSync(() => setPlace({ top, height }));
  };

  const drawn = [];
  for (let index = first; index <= last; index += 1) {
    const item = rows.at(index);
    if (item === undefined) continue;
    const top = offsets.at(index);
    drawn.push(
      <View
        key={keyOf(item, index)}
        style={[styles.row, { top, height: offsets.at(index + 1) - top }]}
      >
        {renderRow(item, index)}
      </View>,
    );
  }
  return (
    <ScrollView
      ref={view}
      testID={testID}
      accessibilityLabel={accessibilityLabel}
      scrollEventThrottle={1}
      onScroll={({ nativeEvent }) =>
        onScroll(nativeEvent.contentOffset.y, nativeEvent.layoutMeasurement.height)
      }
      onLayout={({ nativeEvent }) =>
        setPlace(({ top }) => ({ top, height: nativeEvent.layout.height }))
      }
      style={[styles.list, style]}
      contentContainerStyle={[readableColumn, length === 0 && styles.whole]}
    >
      <View
        onLayout={({ nativeEvent }) => {
          headerHeight.current = nativeEvent.layout.height;
        }}
      >
        {header}
      </View>
      {length === 0 ? empty : <View style={{ height: offsets.at(length) }}>{drawn}</View>}
      {footer}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  whole: { flexGrow: 1 },
  row: { position: 'absolute', left: 0, right: 0 },
});
