/** Phones take theirs away by themselves. */
export const hideStartPicture = (): void => undefined;
