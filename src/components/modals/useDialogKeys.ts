import { type ComponentRef, useEffect, useRef } from 'react';
import { BackHandler, type View } from 'react-native';

/** The back key closes a dialog that can be closed, and never leaves the screen under it. */
export function useDialogKeys(onDismiss: (() => void) | undefined) {
  const latest = useRef(onDismiss);
  latest.current = onDismiss;
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      latest.current?.();
      return true;
    });
    return () => subscription.remove();
  }, []);
  return useRef<ComponentRef<typeof View>>(null);
}
