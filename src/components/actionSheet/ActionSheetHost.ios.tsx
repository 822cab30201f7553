import { useEffect } from 'react';
import { ActionSheetIOS } from 'react-native';
import { actionSheetQueue } from './actionSheet';

/** Shows the waiting action sheets one by one as the system's own. */
export function ActionSheetHost() {
  const current = actionSheetQueue.useCurrent();
  useEffect(() => {
    if (current) ActionSheetIOS.showActionSheetWithOptions(current.request, current.answer);
  }, [current]);
  return null;
}
