import { type ComponentRef, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type GestureResponderEvent, PanResponder, StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { PlatformValue } from '../../../platform/platformHelpers';
import { type Frame, inkFrame, inkScale, type Point } from './inkFrame';
import type { SignatureCanvasProps } from './SignatureCanvas.types';

/** The picture's pixels for each point of the surface are enough for print: iPhones take as many as their screen has. */
const DENSITY = PlatformValue(1, 2);

/** A surface to sign on with a finger. */
export function SignatureCanvas({ ref, onStrokeBegin }: SignatureCanvasProps) {
  const drawing = useRef<ComponentRef<typeof Svg>>(null);
  const [strokes, setStrokes] = useState<readonly string[]>([]);

  const points = useRef<Point[]>([]);
  const [scale, setScale] = useState(1);
  const latestScale = useRef(scale);
  latestScale.current = scale;
  // While the picture is made, the drawing is just the ink.
  const [frame, setFrame] = useState<Frame>();
  const answer = useRef<{ resolve: (url: string) => void; reject: (error: Error) => void }>(null);
  useEffect(() => {
    if (!frame) return;
    const { width, height } = frame;
    // The phone's own drawing takes the new frame over with the next picture that it shows.
    requestAnimationFrame(() => {
      if (!drawing.current) answer.current?.reject(new Error('There is no drawing'));
      drawing.current?.toDataURL(
        base64 => {
          answer.current?.resolve(`data:image/png;base64,${base64}`);
          setFrame(undefined);
        },
        { width: width * DENSITY, height: height * DENSITY },
      );
    });
  }, [frame]);

  const begin = useRef(onStrokeBegin);
  begin.current = onStrokeBegin;
  const [{ panHandlers }] = useState(() => {
    const pointOf = ({ nativeEvent }: GestureResponderEvent): Point => [
      nativeEvent.locationX / latestScale.current,
      nativeEvent.locationY / latestScale.current,
    ];
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant(event) {
        const [x, y] = pointOf(event);
        begin.current();
        points.current.push([x, y]);
        // A tap leaves a dot.
        setStrokes(known => [...known, `M${x} ${y}l0.1 0`]);
      },
      onPanResponderMove(event) {
        const [x, y] = pointOf(event);
        points.current.push([x, y]);
        setStrokes(known => [...known.slice(0, -1), `${known.at(-1) ?? ''}L${x} ${y}`]);
      },
    });
  });

  useImperativeHandle(ref, () => ({
    clear() {
      points.current = [];
      setStrokes([]);
      setScale(1);
    },
    read: () =>
      new Promise((resolve, reject) => {
        answer.current = { resolve, reject };
        setFrame(inkFrame(points.current));
      }),
  }));

  return (
    <View
      {...panHandlers}
      accessibilityLabel="Signature canvas"
      // A tablet that is turned may have less room for the ink.
      onLayout={({ nativeEvent }) => setScale(inkScale(points.current, nativeEvent.layout))}
      style={styles.surface}
    >
      <Svg
        ref={drawing}
        // iPhones fit the drawing to its place on the screen, and then cut the picture out of that.
        width={frame?.width ?? '100%'}
        height={frame?.height ?? '100%'}
        viewBox={frame && `${frame.x} ${frame.y} ${frame.width} ${frame.height}`}
        style={styles.drawing}
      >
        <G scale={frame ? 1 : scale}>
          {strokes.map((stroke, index) => (
            <Path
              // Strokes are only ever added.
              key={index}
              d={stroke}
              stroke="#000000"
              strokeWidth={3}
              strokeLinecap="round"
              strokeLinejoin="round"
              fill="none"
            />
          ))}
        </G>
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { flex: 1, backgroundColor: '#ffffff' },
  drawing: { pointerEvents: 'none' },
});
