/** Phones carry the app's files anyway. */
export const keepAppOffline = (): void => undefined;

/** The store brings new versions. */
export const fetchNewVersion = async (): Promise<void> => undefined;
