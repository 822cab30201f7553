import type { TopLevelNavigator } from './navigationService';

/** Phones' screen readers find their place on a new screen by themselves. */
export const keepFocus = (_navigator: TopLevelNavigator): void => undefined;
