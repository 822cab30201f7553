import { AsyncStorageKeys } from '../../config/keys';
import { keyValueStore } from '../../platform/keyValue';
import type { OnboardingValues } from './onboardingForm';

type Answers = Partial<OnboardingValues>;

/** All that was typed or picked so far: the app or the tab may end before the user goes on, which stores it for good. */
let typed: Answers = {};

export const getTypedAnswers = (): Answers => typed;

/** The first screen waits for this. */
export async function readTypedAnswers(): Promise<void> {
  typed = JSON.parse((await keyValueStore.getItem(AsyncStorageKeys.ONBOARDING_ANSWERS)) ?? '{}');
}

/** Stored with every key, since the last one may be followed by a reload at once. */
export function keepTypedAnswers({ values }: { values: OnboardingValues }): void {
  // The picture is a record of its own, the consent the sign-up's, and the phone field tells its country itself.
  const elsewhere = {
    photo: undefined,
    accountConsent: undefined,
    contactPhoneCountryCode: undefined,
  };
  const text = JSON.stringify({ ...values, ...elsewhere });
  typed = JSON.parse(text);
  keyValueStore.setItem(AsyncStorageKeys.ONBOARDING_ANSWERS, text).catch(() => undefined);
}

/** The questions are done, or their account has left this device. */
export function forgetTypedAnswers(): void {
  typed = {};
  keyValueStore.removeItem(AsyncStorageKeys.ONBOARDING_ANSWERS).catch(() => undefined);
}
