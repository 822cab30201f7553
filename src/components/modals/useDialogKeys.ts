import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';
import { onBackKey } from '../../platform/backKey';

/** The back key closes a dialog that can be closed, and never leaves the screen under it. */
export function useDialogKeys(onDismiss: (() => void) | undefined) {
  const latest = useRef(onDismiss);
  latest.current = onDismiss;
  useEffect(
    () =>
      onBackKey(() => {
        latest.current?.();
        return true;
      }),
    [],
  );
  return useRef<ComponentRef<typeof View>>(null);
}
