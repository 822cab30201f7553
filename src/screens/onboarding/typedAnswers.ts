import { AsyncStorageKeys } from '../../config/keys';
import { keyValueStore } from '../../platform/keyValue';
import type { OnboardingValues } from './onboardingForm';

type Answers = Partial<OnboardingValues>;

/** All that was typed or picked so far: the app or the tab may end before the user goes on, which stores it for good. */
let typed: Answers = {};

export const getTypedAnswers = (): Answers => typed;

/** The logo's record holds times. */
const withTimes = (name: string, value: unknown) =>
  typeof value === 'string' && (name === 'updated' || name === 'updatedAt')
    ? new Date(value)
    : value;

/** The first screen waits for this. */
export async function readTypedAnswers(): Promise<void> {
  const text = await keyValueStore.getItem(AsyncStorageKeys.ONBOARDING_ANSWERS);
  typed = JSON.parse(text ?? '{}', withTimes);
}

/** Stored with every key, since the last one may be followed by a reload at once. */
export function keepTypedAnswers({ values }: { values: OnboardingValues }): void {
  // The consent is the sign-up's, and the phone field tells its country itself.
  const elsewhere = { accountConsent: undefined, contactPhoneCountryCode: undefined };
  const text = JSON.stringify({ ...values, ...elsewhere });
  typed = JSON.parse(text, withTimes);
  keyValueStore.setItem(AsyncStorageKeys.ONBOARDING_ANSWERS, text).catch(() => undefined);
}

/** The questions are done, or their account has left this device. */
export function forgetTypedAnswers(): void {
  typed = {};
  keyValueStore.removeItem(AsyncStorageKeys.ONBOARDING_ANSWERS).catch(() => undefined);
}
