/** A browser window has whatever shape its user gives it. */
export const lockPortrait = async (): Promise<void> => undefined;
export const lockLandscape = async (): Promise<void> => undefined;
