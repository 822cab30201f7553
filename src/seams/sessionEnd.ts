import { lateBound } from './lateBound';

/** Runs while an expired session is taken down: shown and planned notifications go away. */
export const cancelNotificationsSeam = lateBound<() => Promise<void> | void>(() => undefined);
export const cancelNotifications = cancelNotificationsSeam.call;

/** Switches the question for an app rating on or off. Answered by the dialogs store. */
export const showAppRatingSeam = lateBound<(show: boolean) => void>(() => undefined);
export const setShouldShowAppRating = showAppRatingSeam.call;
