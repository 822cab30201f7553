import { lateBound } from './lateBound';

/** Covers the screen while the user has to wait. Answered by the networking store. */
export const networkBlockingSeam = lateBound<(isBlocking: boolean) => void>(() => undefined);
export const setNetworkBlocking = networkBlockingSeam.call;

/** The text on that cover; empty takes it away. Answered by the app store. */
export const loaderTextSeam = lateBound<(text: string) => void>(() => undefined);
export const setLoaderText = loaderTextSeam.call;
