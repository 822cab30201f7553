import { lateBound } from './lateBound';

/** Goes to a screen by its route name. Answered by the navigation service. */
export const navigateSeam = lateBound<(name: string, params?: object) => void>(() => undefined);
export const navigateTo = navigateSeam.call;

/** Back to the top of the current stack, then to the settings. */
export const navigateToSettingsSeam = lateBound<() => void>(() => navigateTo('Settings'));
export const navigateToSettings = navigateToSettingsSeam.call;

/** The same, and on to the locale page, opened anew. */
export const navigateToLocaleSeam = lateBound<() => void>(() => navigateTo('LocaleScreen'));
export const navigateToLocale = navigateToLocaleSeam.call;

/** The deepest focused route's name; null before the navigator is there. */
export const activeRouteNameSeam = lateBound<() => string | null>(() => null);
export const getActiveRouteName = activeRouteNameSeam.call;
