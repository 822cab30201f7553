import { useEffect } from 'react';
import { ActionSheetIOS } from 'react-native';
import { actionSheetQueue } from './actionSheet';

// The phone keeps showing a sheet while a change of language draws everything anew.
let lastShown = 0;

/** Shows the waiting action sheets one by one as the system's own. */
export function ActionSheetHost() {
  const current = actionSheetQueue.useCurrent();
  useEffect(() => {
    if (!current || current.id === lastShown) return;
    lastShown = current.id;
    ActionSheetIOS.showActionSheetWithOptions(current.request, current.answer);
  }, [current]);
  return null;
}
