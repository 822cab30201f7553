/*
 * Draws a row of page dots over the bottom of a pager's own layout flow, hidden from screen
 * readers and letting touches through. The orange kind marks one page by its index, while the
 * white kind fades with an animated offset as the pager moves.
 */
import { Animated, StyleSheet, View } from 'react-native';
import { Colors } from '../../assets/theme/palettes';

/**
 * `orange` decides what `offset` is: a plain page index, or an animated value counted in pages,
 * not in pixels.
 */
type DotsProps =
  | { size: number; orange?: false; offset: Pick<Animated.Value, 'interpolate'> }
  | { size: number; orange: true; offset: number };

/** One dot for each page of a pager. */
export function Dots(props: DotsProps) {
  const pages = Array.from({ length: props.size }, (_, page) => page);
  return (
    <View accessibilityElementsHidden aria-hidden style={styles.row}>
      {pages.map(page => (
        <Animated.View key={page} style={[styles.dot, dotLook(props, page, pages)]} />
      ))}
    </View>
  );
}

function dotLook(props: DotsProps, page: number, pages: number[]) {
  if (props.orange) {
    return { backgroundColor: page === props.offset ? Colors.fm_orange : Colors.slate._200 };
  }
  // There is nothing to fade to from a single page.
  if (pages.length < 2) return styles.white;
  // For page 1 of 3 the outputs are 0.5, 1 and 0.5, so an offset of 0.5, halfway from page 0,
  // gives 0.75. Clamping holds the end values when the pager is pulled past its first or last
  // page. Interpolation needs at least two points, which the return above ensures.
  const opacity = props.offset.interpolate({
    inputRange: pages,
    outputRange: pages.map(other => (other === page ? 1 : 0.5)),
    extrapolate: 'clamp',
  });
  return [styles.white, { opacity }];
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    marginHorizontal: 'auto',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  dot: { width: 8, height: 8, borderRadius: 4, marginHorizontal: 4 },
  white: { backgroundColor: '#ffffff' },
});
