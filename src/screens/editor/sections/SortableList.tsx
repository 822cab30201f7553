import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type GestureResponderHandlers,
  PanResponder,
  type PanResponderGestureState,
  Platform,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { announce } from '../../../platform/announce';
import { type Extent, moved, targetOf } from './moved';
import { type ScrollArea, useScrollArea } from './ScrollArea';
import { useFirstThenAll } from './useFirstThenAll';

interface SortableListProps<Entry extends { remoteId: string }> {
  entries: readonly Entry[];
  /** What names a row to screen readers. */
  labelOf: (entry: Entry) => string;
  renderEntry: (entry: Entry, isDragged: boolean) => ReactNode;
  /** Called once for each drop that moved a row, with the whole list. */
  onReorder: (entries: Entry[]) => void;
}

interface Drag {
  from: number;
  to: number;
}

const steps: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };

/** This close to the window's edges, where headers and tabs lie, the column scrolls under a dragged row. */
const upperEdge = 170;
const lowerEdge = 110;
const pixelsPerFrame = 9;

/** Rows that are dragged into another order from the first touch on, or moved with the arrow keys. */
export function SortableList<Entry extends { remoteId: string }>({
  entries,
  labelOf,
  renderEntry,
  onReorder,
}: SortableListProps<Entry>) {
  const [drag, setDrag] = useState<Drag>();
  const extents = useRef(new Map<string, Extent>());
  const position = useRef(new Animated.Value(0)).current;
  const handlers = useDragHandlers({
    position,
    targetFor: (from, offset) =>
      targetOf(
        shown.map(({ remoteId }) => extents.current.get(remoteId) ?? { top: 0, height: 0 }),
        from,
        offset,
      ),
    onDrag: setDrag,
    onDrop({ from, to }) {
      setDrag(undefined);
      if (from !== to) onReorder(moved(entries, from, to));
    },
  });

  const step = (from: number, by: number) => {
    const to = from + by;
    if (to < 0 || to >= entries.length) return;
    onReorder(moved(entries, from, to));
    announce(`${to + 1} / ${entries.length}`);
  };

  const shown = useFirstThenAll(entries);
  const draggedHeight = drag ? heightOf(extents.current, entries[drag.from]) : 0;
  return shown.map((entry, index) => {
    const isDragged = drag?.from === index;
    const shift = drag && !isDragged ? shiftOf(index, drag) * draggedHeight : 0;
    return (
      <Animated.View
        key={entry.remoteId}
        {...handlers(index)}
        {...keyboard(by => step(index, by))}
        accessible
        accessibilityLabel={labelOf(entry)}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) =>
          step(index, nativeEvent.actionName === 'increment' ? 1 : -1)
        }
        onLayout={({ nativeEvent: { layout } }) =>
          extents.current.set(entry.remoteId, { top: layout.y, height: layout.height })
        }
        style={[
          styles.row,
          isDragged && styles.lifted,
          { transform: [{ translateY: isDragged ? position : shift }] },
        ]}
      >
        <View style={styles.content}>{renderEntry(entry, isDragged)}</View>
      </Animated.View>
    );
  });
}

const heightOf = (extents: Map<string, Extent>, entry?: { remoteId: string }) =>
  (entry && extents.get(entry.remoteId)?.height) ?? 0;

/** Rows between the old and the new place make room. */
function shiftOf(index: number, { from, to }: Drag): -1 | 0 | 1 {
  if (index > from && index <= to) return -1;
  return index < from && index >= to ? 1 : 0;
}

/** The browser's way to move the focused row. */
const keyboard = (step: (by: number) => void): object =>
  Platform.OS === 'web'
    ? {
        role: 'group',
        tabIndex: 0,
        onKeyDown(event: { key: string; preventDefault(): void }) {
          const by = steps[event.key];
          if (!by) return;
          event.preventDefault();
          step(by);
        },
      }
    : {};

interface DragOptions {
  position: Animated.Value;
  targetFor: (from: number, offset: number) => number;
  onDrag: (drag: Drag) => void;
  onDrop: (drag: Drag) => void;
}

/** A gesture lives in its row's handlers, so each row keeps the same ones from drawing to drawing. */
function useDragHandlers(options: DragOptions): (index: number) => GestureResponderHandlers {
  const area = useScrollArea();
  const { height } = useWindowDimensions();
  const latest = useRef({ ...options, area, height });
  latest.current = { ...options, area, height };
  const [drags] = useState(() => createDrags(() => latest.current));
  useEffect(() => drags.stopScrolling, [drags]);
  return drags.handlersOf;
}

function createDrags(getLatest: () => DragOptions & { area: ScrollArea | null; height: number }) {
  const byIndex = new Map<number, GestureResponderHandlers>();
  let drag: Drag = { from: 0, to: 0 };
  let movedBy = 0;
  let pointerY = 0;
  let scrolledFrom = 0;
  let frame = 0;

  const scrolled = () => getLatest().area?.offset.current ?? 0;
  const stopScrolling = () => cancelAnimationFrame(frame);

  const follow = () => {
    const { position, targetFor, onDrag } = getLatest();
    const offset = movedBy + scrolled() - scrolledFrom;
    position.setValue(offset);
    const to = targetFor(drag.from, offset);
    if (to === drag.to) return;
    drag = { from: drag.from, to };
    onDrag(drag);
  };
  const scroll = () => {
    const { area, height } = getLatest();
    const direction = pointerY < upperEdge ? -1 : pointerY > height - lowerEdge ? 1 : 0;
    if (direction) {
      const y = Math.max(0, scrolled() + direction * pixelsPerFrame);
      area?.view.current?.scrollTo({ y, animated: false });
      follow();
    }
    frame = requestAnimationFrame(scroll);
  };
  const drop = () => {
    stopScrolling();
    getLatest().onDrop(drag);
  };

  const create = (index: number) =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: () => true,
      // The column must not take the drag for a scroll.
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant(_event, { y0 }: PanResponderGestureState) {
        drag = { from: index, to: index };
        movedBy = 0;
        pointerY = y0;
        scrolledFrom = scrolled();
        getLatest().position.setValue(0);
        getLatest().onDrag(drag);
        frame = requestAnimationFrame(scroll);
      },
      onPanResponderMove(_event, { dy, moveY }: PanResponderGestureState) {
        movedBy = dy;
        pointerY = moveY;
        follow();
      },
      onPanResponderRelease: drop,
      onPanResponderTerminate: drop,
    }).panHandlers;

  return {
    stopScrolling,
    handlersOf(index: number) {
      const known = byIndex.get(index) ?? create(index);
      byIndex.set(index, known);
      return known;
    },
  };
}

const styles = StyleSheet.create({
  row: Platform.select<object>({
    web: { touchAction: 'none', userSelect: 'none', cursor: 'grab' },
    default: {},
  }) as ViewStyle,
  lifted: { zIndex: 1, boxShadow: '0 0 4px rgba(0, 0, 0, 0.3)', elevation: 5 },
  content: { pointerEvents: 'none' },
});
