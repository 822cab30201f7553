import { useRef, useState } from 'react';

/** Ignores further calls until the first one is done, so that a double tap acts once. */
export function onceAtATime<Args extends unknown[]>(
  work: (...args: Args) => Promise<unknown>,
): (...args: Args) => Promise<void> {
  let isRunning = false;
  return async (...args) => {
    if (isRunning) return;
    isRunning = true;
    try {
      await work(...args);
    } finally {
      isRunning = false;
    }
  };
}

/** The same for what a component does, which is a new function each time it is drawn. */
export function useOnceAtATime<Args extends unknown[]>(work: (...args: Args) => Promise<unknown>) {
  const latest = useRef(work);
  latest.current = work;
  const [once] = useState(() => onceAtATime((...args: Args) => latest.current(...args)));
  return once;
}
