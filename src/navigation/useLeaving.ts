import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { onBackKey } from '../platform/backKey';
import { leaveByKeyboard } from './leaveByKeyboard';
import { useRouteHandlers } from './useRouteHandlers';

/** Header button, the phone's back key and the keyboard all leave the screen in this way. */
export function useLeaving(leave: () => unknown, { byEnter = true } = {}): void {
  useRouteHandlers({ onBack: leave });
  useFocusEffect(useCallback(() => leaveByKeyboard(leave, { byEnter }), [leave, byEnter]));
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          void leave();
          return true;
        }),
      [leave],
    ),
  );
}
