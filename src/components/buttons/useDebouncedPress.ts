import { useEffect, useRef } from 'react';

const quietMs = 1000;

/**
 * The first press of a burst acts at once; all that follow while less than a second passes
 * between them act once more when it has gone quiet. Nothing acts after the button has gone.
 */
export function useDebouncedPress(onPress: (() => void) | undefined): () => void {
  const latest = useRef(onPress);
  latest.current = onPress;
  const burst = useRef<{ timer?: ReturnType<typeof setTimeout>; pending: boolean }>({
    pending: false,
  });
  useEffect(() => {
    const { current } = burst;
    return () => clearTimeout(current.timer);
  }, []);

  return () => {
    const { current } = burst;
    if (current.timer === undefined) latest.current?.();
    else current.pending = true;
    clearTimeout(current.timer);
    current.timer = setTimeout(() => {
      current.timer = undefined;
      const { pending } = current;
      current.pending = false;
      if (pending) latest.current?.();
    }, quietMs);
  };
}
