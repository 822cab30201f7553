import { type ComponentRef, useEffect, useRef } from 'react';
import type { View } from 'react-native';
import { onBackKey } from '../../platform/backKey';

/**
 * The back key closes a dialog that can be closed, unless it is to be left by its buttons alone. It never leaves the
 * screen under the dialog.
 */
export function useDialogKeys(onDismiss: (() => void) | undefined, isBackKeyIdle = false) {
  const latest = useRef(onDismiss);
  latest.current = onDismiss;
  useEffect(
    () =>
      onBackKey(() => {
        if (!isBackKeyIdle) latest.current?.();
        return true;
      }),
    [isBackKeyIdle],
  );
  return useRef<ComponentRef<typeof View>>(null);
}
