/** Only browsers need it. */
export const ignoreStrayClicks = (): void => undefined;
