import { afterEach, expect, it, vi } from 'vitest';
import { noteArrival, whileThingsArrive } from './withTimeout';

afterEach(() => vi.useRealTimers());

it('waits for slow work as long as something arrives, and no longer', async () => {
  vi.useFakeTimers();
  const outcome = vi.fn<(error: Error) => void>();
  void whileThingsArrive(new Promise(() => undefined), 1000).catch(outcome);
  for (let arrivals = 0; arrivals < 5; arrivals += 1) {
    await vi.advanceTimersByTimeAsync(900);
    noteArrival();
  }
  expect(outcome).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(outcome).toHaveBeenCalledOnce();
});
