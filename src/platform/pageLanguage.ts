/** Phones ask the app itself. */
export const setPageLanguage: (locale: string) => void = () => undefined;
