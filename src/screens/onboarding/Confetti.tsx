import { useEffect, useState } from 'react';
import { AccessibilityInfo, Animated, Easing, Platform, StyleSheet } from 'react-native';
import { Fullscreen } from '../../components/containers';

const COUNT = 200;
const ORIGIN = { x: 200, y: 900 };
const START_DELAY = 50;
const EXPLOSION = 300;
const FALL = 3000;
const BURST_AT = EXPLOSION / (EXPLOSION + FALL);
const colors = ['#f4511e', '#f59e0b', '#2b7de9', '#2e9e4f', '#d81b60', '#7b1fa2'];

interface Frame {
  width: number;
  height: number;
}

/** Where a piece is thrown to, and how it comes down from there. */
function aPiece({ width, height }: Frame) {
  const x = Math.random() * width - ORIGIN.x;
  const top = Math.random() * height * 0.9;
  const turns = `${Math.round(360 + Math.random() * 1080)}deg`;
  return {
    color: colors[Math.floor(Math.random() * colors.length)],
    x: [0, x, x + (Math.random() - 0.5) * 120],
    y: [0, top - ORIGIN.y, top + height * 0.7 - ORIGIN.y],
    turns,
  };
}

function Burst({ frame }: { frame: Frame }) {
  const [progress] = useState(() => new Animated.Value(0));
  const [pieces] = useState(() => Array.from({ length: COUNT }, () => aPiece(frame)));
  const [isOver, setIsOver] = useState(false);

  useEffect(() => {
    const animation = Animated.timing(progress, {
      toValue: 1,
      delay: START_DELAY,
      duration: EXPLOSION + FALL,
      easing: Easing.linear,
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start(({ finished }) => finished && setIsOver(true));
    return () => animation.stop();
  }, [progress]);

  if (isOver) return null;
  const inputRange = [0, BURST_AT, 1];
  const opacity = progress.interpolate({
    inputRange: [0, 0.001, 0.75, 1],
    outputRange: [0, 1, 1, 0],
  });
  return pieces.map(({ color, x, y, turns }, index) => (
    <Animated.View
      key={index}
      style={[
        styles.piece,
        {
          backgroundColor: color,
          opacity,
          transform: [
            { translateX: progress.interpolate({ inputRange, outputRange: x }) },
            { translateY: progress.interpolate({ inputRange, outputRange: y }) },
            { rotateX: progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', turns] }) },
            { rotate: progress.interpolate({ inputRange: [0, 1], outputRange: ['0deg', turns] }) },
          ],
        },
      ]}
    />
  ));
}

/** One burst over the whole parent, unless the user has asked the system for less motion. */
export function Confetti() {
  const [frame, setFrame] = useState<Frame>();
  const [isWanted, setIsWanted] = useState(false);
  useEffect(() => {
    let isShown = true;
    void AccessibilityInfo.isReduceMotionEnabled().then(
      isReduced => isShown && setIsWanted(!isReduced),
    );
    return () => {
      isShown = false;
    };
  }, []);
  return (
    <Fullscreen
      aria-hidden
      onLayout={({ nativeEvent: { layout } }) => setFrame(current => current ?? layout)}
      style={styles.over}
    >
      {frame && isWanted ? <Burst frame={frame} /> : null}
    </Fullscreen>
  );
}

const styles = StyleSheet.create({
  over: { overflow: 'hidden', pointerEvents: 'none', zIndex: 1 },
  piece: { position: 'absolute', left: ORIGIN.x, top: ORIGIN.y, width: 8, height: 14 },
});
