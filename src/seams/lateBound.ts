/**
 * A door for lower areas to reach something above them: the lower area calls it, and the
 * app's start-up binds what answers. Until then the fallback answers.
 */
export function lateBound<Call extends (...args: never[]) => unknown>(fallback: Call) {
  let bound: Call = fallback;
  let tellBound = () => {};
  const whenBound = new Promise<void>(resolve => {
    tellBound = resolve;
  });
  const call = ((...args: Parameters<Call>) => bound(...args)) as Call;
  return {
    call,
    /** For what can wait for its answer: in browsers some areas arrive after the first screen. */
    whenBound,
    /** Returns what undoes it, for tests. */
    bind(answer: Call) {
      bound = answer;
      tellBound();
      return () => {
        bound = fallback;
      };
    },
  };
}
