/** Runs the work when no other tab of the app is at it. A phone has no tabs. */
export const oneAtATime = <T>(
  _name: string,
  work: () => Promise<T>,
  _patience?: number,
): Promise<T> => work();
