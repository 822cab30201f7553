/** Phones' keyboards reach tabs by Tab alone. */
export const walkTabsByArrows = (): void => undefined;
