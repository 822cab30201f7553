import { act, renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { usePaced } from './usePaced';

afterEach(() => vi.useRealTimers());

it('shows the last of quick changes, also when the timer rings a moment early', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const clock = vi.spyOn(performance, 'now').mockReturnValue(0);
  const { result, rerender } = renderHook(({ value }) => usePaced(value, 500), {
    initialProps: { value: 'empty' },
  });
  rerender({ value: 'reading' });
  clock.mockReturnValue(10);
  rerender({ value: 'failed' });
  expect(result.current).toBe('reading');
  clock.mockReturnValue(499.8);
  act(() => void vi.advanceTimersByTime(490));
  clock.mockReturnValue(501);
  act(() => void vi.advanceTimersByTime(2));
  expect(result.current).toBe('failed');
});
