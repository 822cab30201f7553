// A tab that the browser has put to sleep may hold the lock for hours.
const PATIENCE = 20_000;

/** Runs the work when no other tab of the app is at it, or after so long all the same. */
export async function oneAtATime<T>(
  name: string,
  work: () => Promise<T>,
  patience = PATIENCE,
): Promise<T> {
  const locks = globalThis.navigator?.locks;
  if (!locks) return work();
  const waiting = new AbortController();
  const timer = setTimeout(() => waiting.abort(), patience);
  let hasBegun = false;
  const begin = () => {
    hasBegun = true;
    clearTimeout(timer);
    return work();
  };
  try {
    return await locks.request(`fennimar-${name}`, { signal: waiting.signal }, begin);
  } catch (error) {
    if (hasBegun) throw error;
    return work();
  }
}
