import { type ReactNode, useEffect, useState } from 'react';
import { Keyboard, Platform, StyleSheet, View } from 'react-native';

/**
 * Ends the app where Android's keyboard begins. The app draws behind the system's bars, and such a window no longer
 * shrinks for the keyboard. The height leaves out the lower bar, for which screens make room by themselves.
 */
export function KeyboardRoom({ children }: { children: ReactNode }) {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (Platform.OS !== 'android') return;
    const reports = [
      Keyboard.addListener('keyboardDidShow', event => setHeight(event.endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => {
      for (const report of reports) report.remove();
    };
  }, []);
  return <View style={[styles.fill, { paddingBottom: height }]}>{children}</View>;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
