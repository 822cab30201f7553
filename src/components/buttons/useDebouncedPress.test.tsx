import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useDebouncedPress } from './useDebouncedPress';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('acts at the first tap and once more after a burst, with the latest handler', () => {
  const [early, late] = [vi.fn(), vi.fn()];
  const { result, rerender, unmount } = renderHook(({ act }) => useDebouncedPress(act), {
    initialProps: { act: early },
  });
  result.current();
  expect(early).toHaveBeenCalledOnce();
  vi.advanceTimersByTime(1200);
  expect(early).toHaveBeenCalledOnce();

  result.current();
  rerender({ act: late });
  vi.advanceTimersByTime(300);
  result.current();
  vi.advanceTimersByTime(999);
  expect([early.mock.calls.length, late.mock.calls.length]).toEqual([2, 0]);
  vi.advanceTimersByTime(1);
  expect(late).toHaveBeenCalledOnce();

  result.current();
  result.current();
  unmount();
  vi.advanceTimersByTime(5000);
  expect(late).toHaveBeenCalledTimes(2);
});
