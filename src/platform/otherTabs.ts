/** A phone has no tabs. */
export const reloadOnChangeInOtherTab = (
  _key: string,
  _isKnown: (value: string) => boolean,
): void => undefined;

/** Whether the app begins anew, rather than joins others that are at work on the same records. */
export const isOnlyTab = async (): Promise<boolean> => true;
