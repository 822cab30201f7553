import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { IntlProvider } from 'react-intl';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { providerStates } from '../../../local-backend/lib/providerStates.mjs';
import * as endpoints from '../../backend/endpoints';
import { localeStore } from '../../i18n/localeStore';
import type { PaymentMethodRecord } from '../accounts/paymentMethods';
import {
  fmPaymentsStore,
  paymentsStore,
  paypalStore,
  stripeStore,
} from '../accounts/paymentsStore';
import type { PaypalAccountStatus } from '../accounts/PaypalStore';
import * as accounts from '../accounts/providerAccounts';
import { saveNonExistedConsent } from './consents';
import * as eligibility from './eligibility';
import { useFormatProviderFees, usePaymentsFormatCurrency } from './fees';
import { loadPaymentMethodsLogos } from './methodLogos';
import { calculatePaymentsTabDestination, usePaymentsDashboardEligibility } from './paymentsTab';
import { getDetailsTextForPOPending, getPOEmail, getPOPendingOrders } from './pendingOrders';
import { setAccounts, setFlags } from './sampleAccounts';
import { useIsEligibleForPaymentMethodSelector } from './useDocumentMethods';
import { getPaypalGenericHook, usePaypalPaymentsOrders } from './usePaypalAccount';

const wrapper = ({ children }: { children: ReactNode }) => (
  <IntlProvider locale="en-US" onError={() => undefined}>
    {children}
  </IntlProvider>
);
const resultOf = <Result,>(hook: () => Result): Result =>
  renderHook(hook, { wrapper }).result.current;

const method = (
  provider: 'paypal' | 'stripe',
  description: string,
  fees: PaymentMethodRecord['fees'],
): PaymentMethodRecord => ({
  id: `${provider}$${description}`,
  provider,
  name: description,
  status: 'allowed',
  description,
  logo: [],
  fees,
});

const allFlags = ['payments_enabled', 'new_payments_dashboard', 'paypal_v_stripe_variant'];

beforeEach(() => {
  setFlags(...allFlags);
  setAccounts({});
  localeStore.currency = 'USD';
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

describe('what a provider’s state allows', () => {
  const both = 'PaymentDashboardTabsStripeAndPaypal';
  const onlyPaypal = 'PaymentDashboardTabsOnlyPayPal';
  const onlyStripe = 'PaymentDashboardTabsOnlyStripe';
  const none = 'Low processing fees';
  const paypalFees = 'No hidden fees. PayPal at 3.49% + $0.49';
  const stripeFees = 'No hidden fees. Cards at 2.9% + $0.30';
  const bothFees = 'No hidden fees. PayPal at 3.49% + $0.49, and Cards at 2.9% + $0.30';

  // Which provider takes a document's payments, whether a surcharge and the choice of methods are offered, where
  // the payments tab leads, and what the fees read.
  it.each<
    [paypal: string, stripe: string, takes: string, offers: string, leadsTo: string, fees: string]
  >([
    ['not-eligible', 'not-eligible', '', '', 'Reports', none],
    ['initial', 'not-eligible', '', '', 'InvoicesListNavigator', paypalFees],
    ['pending', 'initial', '', '', 'PaymentDashboardPending', bothFees],
    ['onboarded', 'not-eligible', '', '', 'PaymentDashboardPending', paypalFees],
    ['accepting', 'not-eligible', 'paypal', 'surcharge', onlyPaypal, paypalFees],
    ['disabled', 'not-eligible', '', '', onlyPaypal, paypalFees],
    ['closed', 'not-eligible', '', '', onlyPaypal, paypalFees],
    ['not-eligible', 'initial', '', '', 'InvoicesListNavigator', stripeFees],
    ['initial', 'pending', '', '', 'PaymentDashboardPending', bothFees],
    ['not-eligible', 'pending-verification', '', '', 'PaymentDashboardPending', stripeFees],
    ['initial', 'accepting', 'stripe', 'surcharge methods', onlyStripe, bothFees],
    ['initial', 'restricted-soon', 'stripe', 'surcharge methods', onlyStripe, bothFees],
    ['initial', 'disabled', '', '', onlyStripe, bothFees],
    ['pending', 'rejected', '', '', 'PaymentDashboardRejected', bothFees],
    ['pending', 'restricted', '', '', 'PaymentDashboardRestricted', bothFees],
    ['accepting', 'rejected', 'paypal', 'surcharge', onlyPaypal, bothFees],
    ['accepting', 'accepting', 'paypal stripe', 'surcharge methods', both, bothFees],
  ])('PayPal %s, Stripe %s', (paypal, stripe, takes, offers, leadsTo, fees) => {
    setAccounts({ paypal, stripe });
    fmPaymentsStore.setAccountPaymentMethods({
      paymentMethods: [
        method('paypal', 'PayPal', { percentage: 3.49, fixedAmount: 0.49, maxAmount: 0 }),
        method('stripe', 'Cards', { percentage: 2.9, fixedAmount: 0.3, maxAmount: null }),
      ],
    });
    const invoice = {};
    const paymentsDashboardEligibility = resultOf(() =>
      usePaymentsDashboardEligibility({ paymentsStore }),
    );
    const { destination, initialRouteName } = calculatePaymentsTabDestination({
      paymentsDashboardEligibility,
    });
    expect({
      takes: [
        eligibility.isPaypalEligibleForDeposits({ paypalStore, invoice }) && 'paypal',
        eligibility.isStripeEligibleForPassingFees({ stripeStore, invoice }) && 'stripe',
      ]
        .filter(Boolean)
        .join(' '),
      offers: [
        eligibility.useIsEligibleForPassingFeesSurcharge(paypalStore, stripeStore) && 'surcharge',
        resultOf(() => useIsEligibleForPaymentMethodSelector(stripeStore)) && 'methods',
      ]
        .filter(Boolean)
        .join(' '),
      leadsTo: initialRouteName ?? destination,
      fees: resultOf(useFormatProviderFees).generateFeeDescription(
        paymentsStore.getUserEligiblePaymentMethods(),
      ),
    }).toEqual({ takes, offers, leadsTo, fees });
  });

  it('counts no account whose money or document doesn’t fit, and no Stripe before it is offered', () => {
    setAccounts({
      paypal: 'accepting',
      stripe: 'accepting',
      morePaypal: { paypalPrimaryCurrency: 'EUR' },
    });
    const suppressed = { setting: { stripePaymentSuppressed: true, paymentSuppressed: null } };
    expect(eligibility.isPaypalEligibleForDeposits({ paypalStore, invoice: suppressed })).toBe(
      false,
    );
    expect(eligibility.isStripeEligibleForDeposits({ stripeStore, invoice: suppressed })).toBe(
      false,
    );
    localeStore.currency = 'eur';
    expect(eligibility.isPaypalEligibleForDeposits({ paypalStore, invoice: suppressed })).toBe(
      true,
    );
    expect(resultOf(() => useIsEligibleForPaymentMethodSelector(stripeStore))).toBe(false);

    setFlags('payments_enabled', 'new_payments_dashboard');
    expect(resultOf(() => usePaymentsDashboardEligibility({ paymentsStore })).accepting).toEqual([
      'paypal',
    ]);
    setFlags('payments_enabled', 'paypal_v_stripe_variant');
    expect(resultOf(() => usePaymentsDashboardEligibility({ paymentsStore })).eligible).toEqual([]);
  });
});

it('names fees of one price together, in the currency of the account', () => {
  setAccounts({
    paypal: 'accepting',
    stripe: 'accepting',
    moreStripe: { stripePrimaryCurrency: 'gbp' },
  });
  const cards = { percentage: 2.9, fixedAmount: 0.3, maxAmount: null };
  const { generateFeeDescription } = resultOf(useFormatProviderFees);
  expect(
    generateFeeDescription([
      method('paypal', 'Visa and Mastercard', cards),
      method('paypal', 'Apple Pay', cards),
      method('paypal', 'Bank transfer', { percentage: 1, fixedAmount: 0, maxAmount: 10 }),
      method('paypal', 'Google Pay', cards),
      method('stripe', 'Link', cards),
    ]),
  ).toBe(
    'No hidden fees. Visa, Mastercard, Apple Pay and Google Pay at 2.9% + $0.30, ' +
      'Bank transfer at 1% per payment ($10 max), and Link at 2.9% + £0.30',
  );
  const format = resultOf(usePaymentsFormatCurrency);
  expect([0, null, 15, 0.5].map(amount => format({ paymentsStore, amount }))).toEqual([
    '',
    '',
    '$15',
    '$0.50',
  ]);
});

it('says which payments wait for the set-up of PayPal, and never names a document it doesn’t know', () => {
  const order = (invoiceRemoteId: string, amountCents: number) => ({
    orderId: invoiceRemoteId,
    invoiceRemoteId,
    amountCents,
  });
  const progressiveOnboardingPendingOrders = [order('a', 1250), order('b', 150), order('b', 100)];
  const progressiveOnboardingEmail = 'owner@example.com';
  const details = { progressiveOnboardingPendingOrders, progressiveOnboardingEmail };
  const incomplete = /^Your account setup is incomplete/;

  expect(getDetailsTextForPOPending(details)).toMatch(/payments of \$15\.00 from more than one/);
  expect(getDetailsTextForPOPending({ ...details, currentInvoiceRemoteId: 'b' })).toMatch(
    /^This invoice has a pending payment of \$2\.50.*owner@example\.com/,
  );
  expect(getDetailsTextForPOPending({ ...details, progressiveOnboardingEmail: null })).toMatch(
    incomplete,
  );
  expect(
    getDetailsTextForPOPending({
      progressiveOnboardingPendingOrders: getPOPendingOrders(undefined),
      progressiveOnboardingEmail: getPOEmail(undefined),
    }),
  ).toMatch(incomplete);
});

it('notes a consent once, whatever was answered before', async () => {
  const ask = vi.spyOn(endpoints, 'getAccountConsent');
  const save = vi.spyOn(endpoints, 'saveAccountConsent').mockResolvedValue(undefined);
  const consent = {
    consentType: 'paypal_onboarding',
    consentValue: 'v0',
    consentStatus: 'consent_implicit',
    consentMessage: 'By proceeding',
  } as const;

  ask.mockResolvedValueOnce('consent_revoked');
  await saveNonExistedConsent(consent);
  ask.mockRejectedValueOnce(new Error('offline'));
  await expect(saveNonExistedConsent(consent)).rejects.toThrow('offline');
  expect(save).not.toHaveBeenCalled();

  ask.mockResolvedValueOnce(undefined);
  await saveNonExistedConsent(consent);
  expect(save).toHaveBeenCalledExactlyOnceWith([consent]);
});

describe('logos of payment methods', () => {
  const size = { width: 25, height: 16 };
  const draw = async (...logos: string[]) =>
    (await loadPaymentMethodsLogos({ logos, size })).map(
      ({ props }) =>
        (props as { xml?: string; uri?: string }).xml ?? (props as { uri: string }).uri,
    );
  const picture = '<?xml version="1.0"?><!-- a --><svg xmlns="http://www.w3.org/2000/svg"/>';
  const answer = vi.fn<(address: string) => Response>();

  beforeEach(() => {
    fmPaymentsStore.paymentMethodsCachedLogos = {};
    answer.mockReset().mockImplementation(() => new Response(picture));
    vi.stubGlobal('fetch', async (address: string) => answer(address));
    return () => vi.unstubAllGlobals();
  });

  it('loads each once, for all rows, and again after half an hour', async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: 0 });
    expect(await Promise.all([draw('a', 'b', 'a'), draw('a')])).toEqual([
      [picture, picture, picture],
      [picture],
    ]);
    expect(answer).toHaveBeenCalledTimes(2);
    vi.setSystemTime(1_800_000);
    await draw('a', 'b');
    expect(answer).toHaveBeenCalledTimes(2);
    vi.setSystemTime(1_800_001);
    await draw('a');
    expect(answer).toHaveBeenCalledTimes(3);
  });

  it('keeps no error page as a picture, and then draws the whole list from its addresses', async () => {
    for (const failure of [
      new Response(picture, { status: 500 }),
      new Response('<!doctype html><html><svg></svg></html>'),
    ]) {
      answer.mockImplementation(address => (address === 'bad' ? failure : new Response(picture)));
      expect(await draw('good', 'bad')).toEqual(['good', 'bad']);
    }
    expect(Object.keys(fmPaymentsStore.paymentMethodsCachedLogos)).toEqual(['good']);
  });
});

describe('the PayPal account', () => {
  it('keeps a pause for the next start of the app; a failed one changes nothing', async () => {
    setAccounts({ paypal: 'accepting' });
    const onAfterDone = vi.fn();
    const call = vi.fn<(until: Date) => Promise<PaypalAccountStatus>>();
    const usePause = getPaypalGenericHook(call);
    const [pause] = resultOf(() => usePause({ onAfterDone }));
    const until = new Date();

    call.mockRejectedValueOnce(new Error('offline'));
    await expect(pause(until)).rejects.toThrow('offline');
    expect(paypalStore.isPaypalAcceptingAndEnabled).toBe(true);
    expect(onAfterDone).not.toHaveBeenCalled();

    call.mockResolvedValueOnce(providerStates.paypal.disabled());
    await pause(until);
    expect(onAfterDone).toHaveBeenCalledOnce();
    paypalStore.paypalStatus = {};
    await paypalStore.loadPaypalStatus();
    expect(paypalStore.isPaypalEnabled).toBe(false);
  });

  it('shows the orders of the newest load', async () => {
    const ask = vi.spyOn(accounts, 'getPaypalPaymentsOrders');
    const order = (orderId: string) => ({ orders: [{ orderId }] }) as never;
    const { result, rerender } = renderHook(usePaypalPaymentsOrders, { initialProps: false });
    expect(result.current).toMatchObject({
      paypalPaymentsOrders: [],
      isLoading: false,
      error: null,
    });
    expect(ask).not.toHaveBeenCalled();

    ask.mockRejectedValueOnce(new Error('offline'));
    await act(async () => rerender(true));
    expect(result.current).toMatchObject({ isLoading: false, error: { message: 'offline' } });

    let answerLate: (orders: never) => void = () => undefined;
    ask.mockReturnValueOnce(new Promise(resolve => (answerLate = resolve)));
    ask.mockResolvedValueOnce(order('new'));
    await act(async () => {
      const early = result.current.retry();
      await result.current.retry();
      answerLate(order('old'));
      await early;
    });
    expect(result.current).toMatchObject({
      paypalPaymentsOrders: [{ orderId: 'new' }],
      isLoading: false,
      error: null,
    });
  });
});
