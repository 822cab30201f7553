import { lateBound } from './lateBound';

/** The text on the cover of a busy screen; empty takes it away. Answered by the app store. */
export const loaderTextSeam = lateBound<(text: string) => void>(() => undefined);
export const setLoaderText = loaderTextSeam.call;

/** Covers the screen, or uncovers it. Answered by the networking store. */
export const networkBlockingSeam = lateBound<(isBlocking: boolean) => void>(() => undefined);
export const setNetworkBlocking = networkBlockingSeam.call;
