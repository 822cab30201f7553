import { type ComponentRef, useImperativeHandle, useRef, useState } from 'react';
import { PanResponder, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { SignatureCanvasProps } from './SignatureCanvas.types';

/** A surface to sign on with a finger. */
export function SignatureCanvas({ ref, onStrokeBegin }: SignatureCanvasProps) {
  const drawing = useRef<ComponentRef<typeof Svg>>(null);
  const [strokes, setStrokes] = useState<readonly string[]>([]);

  const begin = useRef(onStrokeBegin);
  begin.current = onStrokeBegin;
  const [{ panHandlers }] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: () => true,
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant({ nativeEvent: { locationX: x, locationY: y } }) {
        begin.current();
        // A tap leaves a dot.
        setStrokes(known => [...known, `M${x} ${y}l0.1 0`]);
      },
      onPanResponderMove({ nativeEvent: { locationX: x, locationY: y } }) {
        setStrokes(known => [...known.slice(0, -1), `${known.at(-1) ?? ''}L${x} ${y}`]);
      },
    }),
  );

  useImperativeHandle(ref, () => ({
    clear: () => setStrokes([]),
    read: () =>
      new Promise((resolve, reject) => {
        if (!drawing.current) reject(new Error('There is no drawing'));
        drawing.current?.toDataURL(base64 => resolve(`data:image/png;base64,${base64}`));
      }),
  }));

  return (
    <View {...panHandlers} accessibilityLabel="Signature canvas" style={styles.surface}>
      <Svg ref={drawing} width="100%" height="100%" style={styles.drawing}>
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
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  surface: { flex: 1, backgroundColor: '#ffffff' },
  drawing: { pointerEvents: 'none' },
});
