import { actionSheetQueue } from './actionSheet';
import { ActionSheetDialog } from './ActionSheetDialog';

/** Shows the waiting action sheets one by one. */
export function ActionSheetHost() {
  const current = actionSheetQueue.useCurrent();
  if (!current) return null;
  return <ActionSheetDialog key={current.id} sheet={current.request} onAnswer={current.answer} />;
}
