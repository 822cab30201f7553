/** Phones carry the app's files anyway. */
export const keepAppOffline = (): void => undefined;
