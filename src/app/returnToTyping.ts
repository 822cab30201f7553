import { logError } from '../diagnostics/logError';
import { onTopLevelNavigator } from '../navigation/navigationService';
import { focusedRoute } from '../navigation/navigationState';
import { returnToUnfinishedForm } from '../navigation/unfinishedForm';

/** Each time the signed-in part of the app shows, the form that was being typed into opens again. */
export function returnToTyping(): void {
  onTopLevelNavigator(navigator => {
    let isInside = false;
    const look = () => {
      const state = navigator.getRootState();
      const wasInside = isInside;
      isInside = state !== undefined && focusedRoute(state)?.name === 'App';
      if (isInside && !wasInside) {
        returnToUnfinishedForm().catch((error: unknown) => logError(error, 'startup'));
      }
    };
    navigator.addListener('state', look);
    look();
  });
}
