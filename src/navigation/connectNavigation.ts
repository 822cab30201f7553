import {
  activeRouteNameSeam,
  navigateSeam,
  navigateToLocaleSeam,
  navigateToSettingsSeam,
} from '../seams/navigation';
import { followBrowser } from './browserHistory';
import { keepFocus } from './keepFocus';
import {
  getActiveRouteName,
  navigate,
  navigateToLocale,
  navigateToSettings,
  onTopLevelNavigator,
} from './navigationService';
import type { RouteName } from './routes';
import { walkTabsByArrows } from './walkTabs';

/** Lets the areas below go to screens. Called once by the start-up. */
export function connectNavigation(): void {
  navigateSeam.bind((name, params) => navigate(name as RouteName, params as never));
  navigateToSettingsSeam.bind(navigateToSettings);
  navigateToLocaleSeam.bind(navigateToLocale);
  activeRouteNameSeam.bind(() => getActiveRouteName());
  onTopLevelNavigator(followBrowser);
  onTopLevelNavigator(keepFocus);
  walkTabsByArrows();
}
