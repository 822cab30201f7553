import { activeRouteNameSeam, navigateSeam, navigateToSettingsSeam } from '../seams/navigation';
import { followBrowser } from './browserHistory';
import {
  getActiveRouteName,
  navigate,
  navigateToSettings,
  onTopLevelNavigator,
} from './navigationService';
import type { RouteName } from './routes';

/** Lets the areas below go to screens. Called once by the start-up. */
export function connectNavigation(): void {
  navigateSeam.bind((name, params) => navigate(name as RouteName, params as never));
  navigateToSettingsSeam.bind(navigateToSettings);
  activeRouteNameSeam.bind(() => getActiveRouteName());
  onTopLevelNavigator(followBrowser);
}
