import { type ReactNode, useEffect, useState } from 'react';
import { Keyboard, KeyboardAvoidingView, Platform } from 'react-native';
import { isIpad } from '../../platform/platformHelpers';
import { makesRoomAfter } from './keyboardFrame';

/** Keeps a form clear of the keyboard on iOS; on Android `KeyboardRoom` does that for the whole app. */
export function KeyboardAvoidingWrapper({ children }: { children: ReactNode }) {
  const [isEnabled, setEnabled] = useState(true);
  useEffect(() => {
    if (!isIpad()) return;
    const subscription = Keyboard.addListener('keyboardWillChangeFrame', event => {
      const start = 'startCoordinates' in event ? event.startCoordinates : undefined;
      const makesRoom = makesRoomAfter(start as typeof event.endCoordinates, event.endCoordinates);
      if (makesRoom !== undefined) setEnabled(makesRoom);
    });
    return () => subscription.remove();
  }, []);
  if (Platform.OS !== 'ios') return children;
  return (
    <KeyboardAvoidingView behavior="padding" enabled={isEnabled} style={{ flex: 1 }}>
      {children}
    </KeyboardAvoidingView>
  );
}
