/** A phone has no tabs. */
export const reloadOnChangeInOtherTab = (
  _key: string,
  _isKnown: (value: string) => boolean,
): void => undefined;

/** Names this tab, from its loading to its end. */
export const ownTab = (): string => 'app';

/** Whether another tab of this name is still open. */
export const isOtherTabOpen = async (_tab: string): Promise<boolean> => false;

/** Whether the app begins anew, rather than joins others that are at work on the same records. */
export const isOnlyTab = async (): Promise<boolean> => true;
