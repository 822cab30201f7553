/** Browsers have no such key; their back button belongs to the address history. */
export const onBackKey =
  (_handler: () => boolean): (() => void) =>
  () =>
    undefined;
