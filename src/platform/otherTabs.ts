/** A phone has no tabs. */
export const reloadOnChangeInOtherTab = (
  _key: string,
  _isKnown: (value: string) => boolean,
): void => undefined;
