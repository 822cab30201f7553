import { useEffect } from 'react';
import { ActionSheetIOS, Platform } from 'react-native';
import { actionSheetQueue } from './actionSheet';
import { ActionSheetDialog } from './ActionSheetDialog';

/** Shows the waiting action sheets one by one: the system's on iOS, the kit's own elsewhere. */
export const ActionSheetHost = Platform.OS === 'ios' ? SystemActionSheets : KitActionSheets;

function SystemActionSheets() {
  const current = actionSheetQueue.useCurrent();
  useEffect(() => {
    if (current) ActionSheetIOS.showActionSheetWithOptions(current.request, current.answer);
  }, [current]);
  return null;
}

function KitActionSheets() {
  const current = actionSheetQueue.useCurrent();
  if (!current) return null;
  return <ActionSheetDialog key={current.id} sheet={current.request} onAnswer={current.answer} />;
}
