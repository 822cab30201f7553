import { beforeEach, expect, it, vi } from 'vitest';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { decideFirstScreen } from './decideFirstScreen';
import { onboardingRoute } from './resumeOnboarding';

const state = vi.hoisted(() => ({ isOnboarded: false, page: undefined as string | undefined }));
vi.mock('../onboarding/progress', () => ({
  isOnboardingComplete: () => state.isOnboarded,
  getOnboardingLastPage: async () => state.page,
}));
vi.mock('../../stores/flagIdentity', () => ({
  isFrontLoadOnboardingEnabled: async () => {
    throw new Error('Network request failed');
  },
}));

const nobody = { isAuthenticated: false, isAnonymous: true, loginEmail: '' };
const guest = { ...nobody, isAuthenticated: true };
const owner = { isAuthenticated: true, isAnonymous: false, loginEmail: 'owner@example.com' };

beforeEach(() => keyValueStore.removeItem(AsyncStorageKeys.SESSION_EXPIRED));

it.each([
  ['a new device', nobody, false, undefined, { name: 'WelcomeV2' }],
  ['a guest at work', guest, true, undefined, { name: 'App' }],
  ['a guest who has not begun', guest, false, 'Template', { name: 'WelcomeV2' }],
  ['an owner at work', owner, true, 'Template', { name: 'App' }],
  [
    'an owner in the middle of the onboarding',
    owner,
    false,
    'TemplateWithPayments',
    {
      name: 'WelcomeV2',
      params: { screen: 'OnboardingV2WithPayments', params: { screen: 'TemplateWithPayments' } },
    },
  ],
  [
    'an owner before the onboarding, offline',
    owner,
    false,
    undefined,
    { name: 'WelcomeV2', params: { screen: 'OnboardingV2' } },
  ],
])('opens for %s', async (_who, account, isOnboarded, page, screen) => {
  Object.assign(state, { isOnboarded, page });
  expect(await decideFirstScreen(account)).toEqual(screen);
});

it('asks for the password again after an expired session, but no guest', async () => {
  Object.assign(state, { isOnboarded: true });
  await keyValueStore.setItem(AsyncStorageKeys.SESSION_EXPIRED, 'true');
  const lastOwner = { ...owner, isAuthenticated: false };
  expect(await decideFirstScreen(lastOwner)).toEqual({
    name: 'WelcomeV2',
    params: {
      screen: 'WelcomeLoginV2',
      params: { action: 'session-expired', initialEmail: 'owner@example.com' },
    },
  });
  expect(await decideFirstScreen(nobody)).toEqual({ name: 'WelcomeV2' });
});

it.each([
  ['Payments', { screen: 'OnboardingV2WithPayments' }],
  ['PaymentsWithPayments', { screen: 'OnboardingV2WithPayments' }],
  ['BusinessSize', { screen: 'OnboardingV2', params: { screen: 'BusinessSize' } }],
  ['SomethingOld', { screen: 'OnboardingV2' }],
])('resumes the stored page %s', (page, route) => expect(onboardingRoute(page)).toEqual(route));
