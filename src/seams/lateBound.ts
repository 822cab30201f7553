/**
 * A door for lower areas to reach something above them: the lower area calls it, and the
 * app's start-up binds what answers. Until then the fallback answers.
 */
export function lateBound<Call extends (...args: never[]) => unknown>(fallback: Call) {
  let bound: Call = fallback;
  const call = ((...args: Parameters<Call>) => bound(...args)) as Call;
  return {
    call,
    /** Returns what undoes it, for tests. */
    bind(answer: Call) {
      bound = answer;
      return () => {
        bound = fallback;
      };
    },
  };
}
