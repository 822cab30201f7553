import type { TopLevelNavigator } from './navigationService';

/** Phones have a back key and no addresses. */
export const followBrowser = (_navigator: TopLevelNavigator): void => undefined;
