import { type ReactNode, useMemo, useRef } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';

const largest = 5;

export interface ZoomViewProps {
  width: number;
  height: number;
  children: ReactNode;
}

/** Lets two fingers enlarge what it holds and one finger move it; a double tap puts it back. */
export function ZoomView({ width, height, children }: ZoomViewProps) {
  const scale = useRef(new Animated.Value(1)).current;
  const place = useRef(new Animated.ValueXY()).current;

  const gesture = useMemo(() => {
    const held = { scale: 1, x: 0, y: 0 };
    const moving = { scale: 1, x: 0, y: 0 };
    const show = () => {
      // Never so far that nothing is left to see.
      const room = { x: (width * (moving.scale - 1)) / 2, y: (height * (moving.scale - 1)) / 2 };
      moving.x = Math.max(-room.x, Math.min(room.x, moving.x));
      moving.y = Math.max(-room.y, Math.min(room.y, moving.y));
      scale.setValue(moving.scale);
      place.setValue(moving);
    };
    const hold = () => Object.assign(held, moving);

    const pinch = Gesture.Pinch()
      .runOnJS(true)
      .onUpdate(event => {
        moving.scale = Math.max(1, Math.min(largest, held.scale * event.scale));
        show();
      })
      .onEnd(hold);
    const pan = Gesture.Pan()
      .runOnJS(true)
      .averageTouches(true)
      .onUpdate(event => {
        moving.x = held.x + event.translationX;
        moving.y = held.y + event.translationY;
        show();
      })
      .onEnd(hold);
    const doubleTap = Gesture.Tap()
      .runOnJS(true)
      .numberOfTaps(2)
      .onEnd(() => {
        moving.scale = held.scale > 1 ? 1 : 2;
        show();
        hold();
      });
    return Gesture.Race(doubleTap, Gesture.Simultaneous(pinch, pan));
  }, [width, height, scale, place]);

  return (
    <GestureHandlerRootView style={{ width, height }}>
      <GestureDetector gesture={gesture}>
        <View style={[styles.frame, { width, height }]}>
          <Animated.View style={{ transform: [...place.getTranslateTransform(), { scale }] }}>
            {children}
          </Animated.View>
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
});
