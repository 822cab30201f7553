/*
 * Tests the consent check, the weekly limit notice and what the service holds of an account, with
 * the backend calls stubbed. Stored values and modal flags outlast a test, so they are reset
 * before each one. What the service holds is cleared separately, by the setup of the last group.
 */
import { runInAction } from 'mobx';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import * as endpoints from '../../../backend/endpoints';
import * as backend from '../../../backend/invoke';
import { AsyncStorageKeys } from '../../../config/keys';
import type { ConsentStatus } from '../../../domain/consent';
import { keyValueStore } from '../../../platform/keyValue';
import { dialogsStore } from '../../../stores/dialogsStore';
import { isReferralConsentGranted, maybeShowReferralLimitModal } from './referralProgramme';
import * as service from './referralService';

const key = AsyncStorageKeys;

beforeEach(async () => {
  await keyValueStore.multiRemove(await keyValueStore.getAllKeys());
  runInAction(() => {
    dialogsStore.shouldShowReferralConsentModal = false;
    dialogsStore.shouldShowReferralLimitModal = false;
  });
});
// Runs after a failed test too, so a faked date or a stubbed call can't leak into the next one.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

// Only 'consent_given' counts as agreement. An implicit or revoked consent, or no answer, raises
// the modal.
it.each([
  ['consent_given', true],
  ['consent_implicit', false],
  ['consent_revoked', false],
  [undefined, false],
])('takes %s for consent: %s', async (status, isGranted) => {
  // A stored 'false' settles nothing: only 'true' spares the request, so the backend is asked in
  // each of the four cases.
  await keyValueStore.setItem(key.REFERRAL_CONSENT_GIVEN, 'false');
  const ask = vi.spyOn(endpoints, 'getAccountConsent');
  ask.mockResolvedValue(status as ConsentStatus | undefined);
  expect(await isReferralConsentGranted()).toBe(isGranted);
  expect(dialogsStore.shouldShowReferralConsentModal).toBe(!isGranted);
  // The 'true' is written without being awaited, so the test polls for it. In the other cases
  // nothing is written and the 'false' from above remains.
  await vi.waitFor(async () =>
    expect(await keyValueStore.getItem(key.REFERRAL_CONSENT_GIVEN)).toBe(`${isGranted}`),
  );
  dialogsStore.setShouldShowReferralConsentModal(false);
  // Now as a user who has gone elsewhere: even without consent the modal must stay down.
  await isReferralConsentGranted(() => false);
  expect(dialogsStore.shouldShowReferralConsentModal).toBe(false);
  // After a grant the stored 'true' answers the second check, which leaves one call. Otherwise the
  // backend is asked both times.
  expect(ask).toHaveBeenCalledTimes(isGranted ? 1 : 2);
});

// The week turns on Monday, 4 May 2026, at 00:00 UTC. Told at 23:59 on Sunday, the user is told
// again a minute later; told at midnight on Monday, not even at 23:59 on the 10th. 'no date' is
// stored as NaN and counts as never told, while a time still to come keeps the notice away.
it.each([
  ['never', '2026-05-06T10:00Z', true],
  ['no date', '2026-05-06T10:00Z', true],
  ['2026-05-03T23:59Z', '2026-05-04T00:00Z', true],
  ['2026-05-04T00:00Z', '2026-05-10T23:59Z', false],
  ['2026-06-01T00:00Z', '2026-05-10T23:59Z', false],
])('tells of the weekly limit, last told %s, at %s: %s', async (last, now, isShown) => {
  // Only `Date` is faked. The timers stay real, so waiting on the store can't hang on a stopped
  // clock.
  vi.useFakeTimers({ now: new Date(now), toFake: ['Date'] });
  if (last !== 'never') {
    await keyValueStore.setItem(key.REFERRAL_LIMIT_MODAL_LAST_SHOWN, `${Date.parse(last)}`);
  }
  await maybeShowReferralLimitModal();
  expect(dialogsStore.shouldShowReferralLimitModal).toBe(isShown);
});

describe('what is held of an account', () => {
  const history = (totalAmount: number) => ({
    totalAmount,
    referralsThisWeek: 0,
    maxWeeklyReferrals: 5,
    results: [],
  });
  const leave = () => {
    service.removeCachedReferralHistory();
    service.clearInMemoryReferralLink();
  };
  beforeEach(leave);

  it('is asked for once, and anew by a sync', async () => {
    const invoke = vi.spyOn(backend, 'invoke');
    // The two answers are handed out in order, so the 40 can only come from the request that the
    // sync makes.
    invoke.mockResolvedValueOnce(history(20)).mockResolvedValueOnce(history(40));
    await service.getReferralHistoryWithCache();
    expect(await service.getReferralHistoryWithCache()).toEqual(history(20));
    await service.refetchReferralHistoryWithCache();
    expect(await service.getReferralHistoryWithCache()).toEqual(history(40));
    expect(invoke).toHaveBeenCalledTimes(2);
  });

  it('never reaches the next account, however late it comes', async () => {
    // Lets the test choose the moment of each answer, here after the account has been left.
    const link = Promise.withResolvers<unknown>();
    const rewards = Promise.withResolvers<unknown>();
    const invoke = vi.spyOn(backend, 'invoke');
    // Queued in the order of the calls on the next line: the link first, then the rewards.
    invoke.mockReturnValueOnce(link.promise).mockReturnValueOnce(rewards.promise);
    const asked = [service.getReferralLink(), service.getReferralHistoryWithCache()];
    // Comes while both requests are still open, which is the case under test.
    leave();
    link.resolve('https://refer.example/a');
    rewards.resolve(history(20));
    // `allSettled` doesn't throw on a rejection, so both late answers can be checked for one.
    for (const { status } of await Promise.allSettled(asked)) expect(status).toBe('rejected');
    expect(service.getHeldReferralLink()).toBe('');
    // The next account gets its own request and its own zero, not the 20 that came late.
    invoke.mockResolvedValueOnce(history(0));
    expect(await service.getReferralHistoryWithCache()).toEqual(history(0));
  });
});
