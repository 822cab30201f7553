/** Lets an operation run only once at a time: calls made meanwhile get the running one's outcome. */
export function debounceWhileAwaiting<Args extends unknown[], Result>(
  operation: (...args: Args) => Promise<Result>,
): (...args: Args) => Promise<Result> {
  let running: Promise<Result> | undefined;
  return (...args) => {
    running ??= operation(...args).finally(() => {
      running = undefined;
    });
    return running;
  };
}
