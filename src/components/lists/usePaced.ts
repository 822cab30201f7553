import { useEffect, useReducer, useRef } from 'react';

/**
 * Follows a value that may change in quick succession: the first change shows at once, those that come
 * within `pauseMs` of it together afterwards. A long list then stays usable while a sync fills it.
 */
export function usePaced<Value>(value: Value, pauseMs: number): Value {
  const shown = useRef({ value, since: Number.NEGATIVE_INFINITY });
  const [draws, drawAgain] = useReducer((count: number) => count + 1, 0);
  const { current } = shown;
  const wait = current.value === value ? 0 : current.since + pauseMs - performance.now();
  if (current.value !== value && wait <= 0) shown.current = { value, since: performance.now() };

  const isWaiting = wait > 0;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(drawAgain, shown.current.since + pauseMs - performance.now());
    return () => clearTimeout(timer);
    // A timer may ring a moment early; then it is set once more.
  }, [isWaiting, pauseMs, draws]);
  return shown.current.value;
}
