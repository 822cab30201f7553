/** A browser can only write a new message, not show an inbox: the user finds it themselves. */
export const openEmailApp = async (): Promise<void> => undefined;
