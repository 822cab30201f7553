import { useSyncExternalStore } from 'react';
import { Env } from '../config/env';
import { keyValueStore } from '../platform/keyValue';
import { createFlagService, type Flag, type Flags } from '../platform/flagService';

/** What the app answers until the flag service has: everything new is off. */
export const defaultFlags: Flags = Object.fromEntries(
  [
    'client_signatures',
    'tarnik',
    'expenses',
    'expenses_image_export',
    'front_load_onboarding',
    'invoice_custom_template',
    'template_new_badge',
    'qr_code_prompt',
    'text_autocorrect',
    'paypal_v_stripe_variant',
    'paypal_unbranded_ach',
    'stripe_payments_tab',
    'payments_enabled',
    'referral_program',
    'referral_terms',
    'version_history',
    'new_payments_dashboard',
    'partial_payments_mobile',
    'hide_payment_invoice_ab_test',
    'doc_multiple_recipients',
    'mobile_visual_refresh',
    'acorn_financing_web',
    'acorn_financing_mobile',
    'paypal_mobile_wallets',
  ].map(name => [name, { enabled: false }]),
);

export const flagsmith = createFlagService({
  api: Env.FLAGSMITH_API_URL,
  environmentID: Env.FLAGSMITH_ENV_ID,
  defaultFlags,
  cache: keyValueStore,
});

export const hasFeature = (name: string): boolean => flagsmith.hasFeature(name);

export const getAllFlags = (): Flags => flagsmith.getAllFlags();

const OFF: Flag = { enabled: false };

/** The named flags; the screen renders again when any flag changes. */
export function useFlags<Name extends string>(names: readonly Name[]): Record<Name, Flag> {
  const all = useSyncExternalStore(flagsmith.subscribe, getAllFlags, getAllFlags);
  return Object.fromEntries(names.map(name => [name, all[name] ?? OFF])) as Record<Name, Flag>;
}

export const useFlagsmith = () => flagsmith;

export const isClientSignatureEnabled = () => hasFeature('client_signatures');

export const isOnboardingVersionEnabled = async (version: string) =>
  !Env.IS_TESTING && hasFeature(`onboarding_${version}`);

export const isReferralTermsEnabled = () => hasFeature('referral_terms');

export const isPaymentsEnabledFlagEnabled = () => hasFeature('payments_enabled');

export const isPaypalUnbrandedACHFlagEnabled = () => hasFeature('paypal_unbranded_ach');

export const paymentsEnabledWrapper = <T>(check: () => T): T | false =>
  isPaymentsEnabledFlagEnabled() && check();

export const isPaypalVStripeVariantFlagEnabled = () =>
  paymentsEnabledWrapper(() => hasFeature('paypal_v_stripe_variant'));
