import { useEffect, useState } from 'react';

/**
 * Hands a value to the first `count` places, one in each frame: drawing a design takes a moment, and seven at
 * once would hold up the scrolling. A place keeps what it has until its turn comes; only the first has its value at once.
 */
export function useOneByOne<Value>(value: Value, count: number): readonly (Value | undefined)[] {
  const [given, setGiven] = useState<readonly Value[]>([value]);
  const next = Array.from({ length: count }).findIndex(
    (_, place) => place >= given.length || given[place] !== value,
  );
  useEffect(() => {
    if (next < 0) return undefined;
    const frame = requestAnimationFrame(() =>
      setGiven(before => [...before.slice(0, next), value, ...before.slice(next + 1)]),
    );
    return () => cancelAnimationFrame(frame);
  }, [next, value]);
  return given;
}
