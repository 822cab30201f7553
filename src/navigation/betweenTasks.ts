import { observable } from 'mobx';
import { hasStackToPop, onTopLevelNavigator } from './navigationService';

const isAtTop = observable.box(true);

onTopLevelNavigator(navigator => {
  const look = () => isAtTop.set(!hasStackToPop(navigator.getRootState()));
  navigator.addListener('state', look);
  look();
});

/**
 * Whether the user is at a list or another first screen, not in a document or a form: the time for
 * questions that can wait. Observers hear of changes.
 */
export const isBetweenTasks = (): boolean => isAtTop.get();
