import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import * as endpoints from '../backend/endpoints';
import { AsyncStorageKeys } from '../config/keys';
import { keyValueStore } from '../platform/keyValue';
import { shouldShowAppRate } from './appRate';

const now = Date.UTC(2026, 4, 4, 12);
const ago = (hours: number, minutes = 0) => `${now - (hours * 60 + minutes) * 60_000}`;
const lastAsked = () => keyValueStore.getItem(AsyncStorageKeys.LAST_APP_RATE_TIMESTAMP);

beforeEach(async () => {
  vi.useFakeTimers({ now, toFake: ['Date'] });
  await keyValueStore.removeItem(AsyncStorageKeys.LAST_APP_RATE_TIMESTAMP);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it.each([
  ['never asked', null, true],
  ['asked 20 hours and 59 minutes ago', ago(20, 59), false],
  ['asked 21 hours ago', ago(21), true],
  ['the clock was set back since', ago(-30), false],
  ['the stored time is no number', 'yesterday', false],
])('asks for a rating when due: %s', async (_case, lastTime, isDue) => {
  vi.spyOn(endpoints, 'getAppRateEnabled').mockResolvedValue({ isEnabled: true });
  expect(await shouldShowAppRate({ hasCreatedInvoice: true, lastTime })).toBe(isDue);
  expect(await lastAsked()).toBe(isDue ? `${now}` : null);
});

it('leaves alone who has rated, who has no document, and everybody while the backend says no', async () => {
  const ask = vi.spyOn(endpoints, 'getAppRateEnabled');
  expect(await shouldShowAppRate({ hasCreatedInvoice: true, ratingGiven: 'true' })).toBe(false);
  expect(await shouldShowAppRate({ hasCreatedInvoice: false })).toBe(false);
  expect(ask).not.toHaveBeenCalled();
  ask.mockResolvedValueOnce({} as never).mockRejectedValueOnce(new Error('down'));
  expect(await shouldShowAppRate({ hasCreatedInvoice: true })).toBe(false);
  expect(await shouldShowAppRate({ hasCreatedInvoice: true })).toBe(false);
  expect(await lastAsked()).toBeNull();
});
