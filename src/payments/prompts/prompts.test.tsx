/*
 * Tests the payment prompts through the rendered page: a test raises a prompt in paymentsStore,
 * presses what a user would press, and then looks at the store, the screen and the recorded
 * events. The components are rendered once before each test with no prompt up. The backend calls
 * and provider pages that the tests would reach are replaced by spies, and events are caught at
 * postEventSeam. The stores live as long as the module, so the setup has to bring them back to a
 * known state each time.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { runInAction } from 'mobx';
import { RawIntlProvider } from 'react-intl';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import * as endpoints from '../../backend/endpoints';
import { KitHosts } from '../../components/KitHosts';
import { ModalManagerContextProvider } from '../../components/modals';
import { postEventSeam } from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import { localeStore } from '../../i18n/localeStore';
import { staticIntl } from '../../i18n/staticIntl';
import { openTestDatabase } from '../../models/database/testing';
import { getSetting } from '../../models/settings';
import * as navigation from '../../seams/navigation';
import { OnboardOrigin } from '../accounts/onboardOrigin';
import { accountQueue } from '../accounts/ChangeQueue';
import { paymentsStore, paypalStore } from '../accounts/paymentsStore';
import type { PaypalAccountStatus } from '../accounts/PaypalStore';
import { PromptName } from '../accounts/promptTriggers';
import * as accounts from '../accounts/providerAccounts';
import * as pages from '../accounts/providerPages';
import { setAccounts } from '../kit/sampleAccounts';
import { PaymentsPrompts, PaymentsReminderModal } from '.';

/**
 * Tests assign a new array to drop earlier events. That works because the bound function looks the
 * variable up at each push instead of holding on to one array.
 */
let events: [name: string, meta: Record<string, unknown>][];

beforeEach(() => {
  vi.restoreAllMocks();
  // One test switches to fake timers and does not switch back itself.
  vi.useRealTimers();
  openTestDatabase();
  events = [];
  postEventSeam.bind(async ({ name, meta }) => void events.push([name, meta ?? {}]));
  vi.spyOn(endpoints, 'saveAccountConsent').mockResolvedValue(undefined);
  for (const open of ['openLandingPage', 'openPaypalOnboarding', 'openStripeOnboarding'] as const)
    vi.spyOn(pages, open).mockResolvedValue(undefined);
  // closePrompt rather than setPromptState, so that a way back or other follow-up left by the last
  // test is forgotten as well. It runs before render, so the components start with nothing to
  // show.
  for (const name of Object.values(PromptName)) paymentsStore.closePrompt(name);
  paymentsStore.setOnboardOrigin(OnboardOrigin.mobileSettings);
  // The currency waiting to be taken on. The currency tests start from USD and expect this one
  // after the notice is confirmed.
  localeStore.setTempCurrency('GBP');
  render(
    <RawIntlProvider value={staticIntl}>
      <ModalManagerContextProvider>
        <PaymentsReminderModal />
        <PaymentsPrompts />
      </ModalManagerContextProvider>
      <KitHosts />
    </RawIntlProvider>,
  );
});

const raise = (name: PromptName) => act(() => void paymentsStore.setPromptState(name, true));
/**
 * The async act also lets promises that the click started and that are already settled run on, so
 * their effects are visible when press returns.
 */
const press = async (text: string) => {
  await act(async () => void fireEvent.click(screen.getByText(text)));
};
const isUp = (name: PromptName) => paymentsStore.promptState[name];
/**
 * runInAction makes the changes one MobX transaction: the prompts render the finished accounts and
 * no half-set state in between.
 */
const have = (accounts: Parameters<typeof setAccounts>[0]) =>
  act(() => runInAction(() => setAccounts(accounts)));

describe('a prompt', () => {
  // Each row holds the prompt, a text that proves it is shown, whether leaving keeps or forgets
  // the way back, and the one event that leaving sends. Undefined means that leaving sends none.
  it.each([
    // Hidden: what another prompt is still to do afterwards stays remembered.
    [PromptName.QR_CODE_PROMPT, 'Online Payments For Printed Invoices', 'hidden', 'payments-cta'],
    [PromptName.PAYMENTS_REMINDER_PROMPT, 'Reminder to set up Payments', 'hidden', 'payments-cta'],
    [
      PromptName.PAYMENTS_UNBRANDED_UPGRADE,
      'New PayPal Features Available',
      'hidden',
      'payments-cta',
    ],
    [
      PromptName.SURCHARGE_FOR_ALL_INVOICES,
      'Save Money on Payment Processing Fees',
      'hidden',
      'mobile-button-tap',
    ],
    [PromptName.PAYPAL_ONBOARD_PROMPT, 'Set Up PayPal', 'closed', 'payments-cta'],
    [PromptName.STRIPE_ONBOARD_PROMPT, 'Set Up Stripe', 'closed', 'payments-cta'],
    [PromptName.LEARN_MORE_PROMPT, 'Fast & Flexible Payments', 'closed', 'payments-cta'],
    [PromptName.PAYPAL_ENABLING_PROMPT, 'Unlock Online Payments', 'closed', 'payments-cta'],
    [PromptName.STRIPE_ENABLING_PROMPT, 'Unlock Online Payments', 'closed', 'payments-cta'],
    [PromptName.ONLINE_PAYMENT_PREVIEW_PROMPT, 'Online Payment Preview', 'closed', 'payments-cta'],
    [PromptName.CURRENCY_MISMATCH_PROMPT, 'Heads-up on Currency change', 'closed', undefined],
    [PromptName.CURRENCY_MISMATCH_FIX_PROMPT, 'Unlock Online Payments', 'closed', 'payments-cta'],
  ] as const)('%s shows alone and is left by the keyboard', (name, title, end, event) => {
    have({ paypal: 'initial', stripe: 'initial' });
    const goBack = () => undefined;
    // Serves as a marker that is compared by identity: it must still be there after "hidden" and
    // be null after "closed".
    paymentsStore.setNavigateBackToInvoice(goBack);
    raise(name);
    expect(screen.getAllByRole('dialog')).toHaveLength(1);
    expect(screen.getByText(title)).toBeTruthy();
    // Drops the events of the showing itself, so that only those of leaving are compared.
    events = [];
    act(() => void fireEvent.keyDown(document, { key: 'Escape' }));
    expect(isUp(name)).toBe(false);
    expect(screen.queryByRole('dialog')).toBeNull();
    expect(paymentsStore.navigateBackToInvoice).toBe(end === 'hidden' ? goBack : null);
    expect(events.map(([eventName]) => eventName)).toEqual(event ? [event] : []);
  });
});

describe('onboarding', () => {
  it('follows the account, and tells once of each content from where it was seen', () => {
    // With no known origin the view is held back. The first origin sends it for the pending
    // content; the second changes nothing, as that content has already reported. The onboarded
    // content is a new component with its own memory, so it reports again, now with
    // mobile-invoice-editor.
    paymentsStore.setOnboardOrigin(OnboardOrigin.notDefined);
    have({ paypal: 'pending' });
    raise(PromptName.PAYPAL_ONBOARD_PROMPT);
    expect(screen.getByText('Finish Setup')).toBeTruthy();
    expect(events).toEqual([]);
    act(() => paymentsStore.setOnboardOrigin(OnboardOrigin.mobileSettings));
    act(() => paymentsStore.setOnboardOrigin(OnboardOrigin.mobileInvoiceEditor));
    have({ paypal: 'onboarded', morePaypal: { isPrimaryEmailConfirmed: true } });
    expect(screen.getByText('1. Connect your bank account')).toBeTruthy();
    expect(events.map(([name, meta]) => [name, meta.component, meta.source])).toEqual([
      ['payments-viewed', 'modal-pending', 'mobile-settings'],
      ['payments-viewed', 'modal-onboarded-email-verified', 'mobile-invoice-editor'],
    ]);
  });

  it('leaves the next showing alone when the first one’s second is over', async () => {
    have({ stripe: 'pending' });
    raise(PromptName.STRIPE_ONBOARD_PROMPT);
    // Switched on before the press, so that the timer the press starts runs on the fake clock.
    vi.useFakeTimers();
    await press('Continue to Stripe');
    expect(isUp(PromptName.STRIPE_ONBOARD_PROMPT)).toBe(true);
    act(() => void fireEvent.click(screen.getByLabelText('Close')));
    raise(PromptName.STRIPE_ONBOARD_PROMPT);
    // Counted from the first press, 1500 ms is past the delay after which that showing would have
    // closed the prompt. The second showing has not been pressed yet and must stay; its own press
    // then closes it within 1000 ms.
    act(() => void vi.advanceTimersByTime(1500));
    expect(isUp(PromptName.STRIPE_ONBOARD_PROMPT)).toBe(true);
    await press('Continue to Stripe');
    act(() => void vi.advanceTimersByTime(1000));
    expect(isUp(PromptName.STRIPE_ONBOARD_PROMPT)).toBe(false);
  });
});

describe('switching a provider on again', () => {
  const name = PromptName.PAYPAL_ENABLING_PROMPT;
  const afterwards = vi.fn();
  /** The service answers only then. */
  let answer: () => Promise<void>;
  beforeEach(() => {
    afterwards.mockReset();
    vi.spyOn(accounts, 'getAccountPaymentMethods').mockResolvedValue({ paymentMethods: [] });
    vi.spyOn(accounts, 'updateAccountPaymentMethods').mockResolvedValue({ paymentMethods: [] });
    const status = { paypal: { paypalStatus: 2, userEnabled: true } } as PaypalAccountStatus;
    // Resolved by hand, so that a test can press, close or raise again between the request and its
    // answer.
    const { promise, resolve } = Promise.withResolvers<PaypalAccountStatus>();
    vi.spyOn(accounts, 'paypalEnable').mockReturnValue(promise);
    answer = () =>
      act(async () => {
        // The answer is held until the request has really been made, as a press may have other
        // work to finish before it.
        await vi.waitUntil(() => vi.mocked(accounts.paypalEnable).mock.calls.length > 0);
        resolve(status);
        // An empty change sent through the same queue and awaited, to let the account work queued
        // ahead of it finish before the test looks.
        await accountQueue.change(async () => undefined);
      });
    paypalStore.setEnablingModalCallback(afterwards);
    raise(name);
  });

  it('does once what was remembered, and closes only then', async () => {
    await press('Unlock');
    // Pressed while the first request is unanswered; it must not lead to a second call of the
    // callback.
    await press('Unlock');
    expect(afterwards).not.toHaveBeenCalled();
    await answer();
    expect(afterwards).toHaveBeenCalledOnce();
    expect(isUp(name)).toBe(false);
  });

  it('leaves a prompt that was raised meanwhile as it is', async () => {
    await press('Unlock');
    // Closing ends the first showing and forgets its callback. The answer that comes later belongs
    // to that showing, so it may neither close the new one nor run the callback of either.
    act(() => void fireEvent.click(screen.getByLabelText('Close')));
    const later = vi.fn();
    paypalStore.setEnablingModalCallback(later);
    raise(name);
    await answer();
    expect(isUp(name)).toBe(true);
    expect(afterwards).not.toHaveBeenCalled();
    expect(later).not.toHaveBeenCalled();
  });
});

describe('another currency', () => {
  const navigateToLocale = vi.fn();
  const navigateToSettings = vi.fn();
  const goBack = vi.fn();
  // Each row holds the route the user is on, the prompt, its button and the only destination that
  // may be called. From Edit the two prompts differ: the fix prompt goes back to the invoice, the
  // other goes to the settings.
  it.each([
    ['LocaleScreen', PromptName.CURRENCY_MISMATCH_PROMPT, 'Continue', navigateToLocale],
    ['LocaleScreen', PromptName.CURRENCY_MISMATCH_FIX_PROMPT, 'Switch Currency', navigateToLocale],
    ['Edit', PromptName.CURRENCY_MISMATCH_FIX_PROMPT, 'Switch Currency', goBack],
    ['Edit', PromptName.CURRENCY_MISMATCH_PROMPT, 'Continue', navigateToSettings],
    [
      'SettingsScreen',
      PromptName.CURRENCY_MISMATCH_FIX_PROMPT,
      'Switch Currency',
      navigateToSettings,
    ],
  ])('from %s by %s is taken on after the notice', async (route, name, button, destination) => {
    // Each bind returns a function that takes the binding off again; they are collected for the
    // end of the test.
    const undo = [
      navigation.activeRouteNameSeam.bind(() => route),
      navigation.navigateToLocaleSeam.bind(navigateToLocale),
      navigation.navigateToSettingsSeam.bind(navigateToSettings),
    ];
    const destinations = [navigateToLocale, navigateToSettings, goBack];
    // The mocks are shared by the rows, so calls from an earlier row would otherwise count here.
    for (const mock of destinations) mock.mockReset();
    localeStore.setCurrency('USD');
    const formBefore = localeStore.isUpdated;
    // Set in each row, also where another destination is expected, which shows that a known way
    // back is not taken everywhere.
    paymentsStore.setNavigateBackToInvoice(goBack);
    raise(name);
    await press(button);
    // The prompt's button alone changes nothing yet; GBP replaces USD only after OK.
    expect(localeStore.currency).toBe('USD');
    await press('OK');
    expect(localeStore.currency).toBe('GBP');
    expect(localeStore.isUpdated).not.toBe(formBefore);
    expect(destinations.filter(mock => mock.mock.calls.length > 0)).toEqual([destination]);
    for (const unbind of undo) unbind();
  });
});

it('switches surcharges on for the account before the open document, and hides last', async () => {
  const steps: unknown[] = [];
  // Stands in for the open document and notes what it finds when it is called: the stored setting,
  // the two arguments, and whether the prompt is still up.
  paymentsStore.updateSetInvoiceFeesType((feesType, isFromPrompt) => {
    steps.push(getSetting(SettingKeys.PaymentAlwaysAddSurcharge), feesType, isFromPrompt);
    steps.push(isUp(PromptName.SURCHARGE_FOR_ALL_INVOICES));
  });
  raise(PromptName.SURCHARGE_FOR_ALL_INVOICES);
  // Checked before the button is pressed: raising the prompt is enough to save this consent.
  expect(endpoints.saveAccountConsent).toHaveBeenCalledWith([
    expect.objectContaining({
      consentType: 'passing_fees_surcharge',
      consentMessage: expect.stringContaining('Card Network Rules'),
    }),
  ]);
  await press('Turn on Surcharges');
  // In order: the account setting was already true, the fees type was 1, the call came from the
  // prompt, and the prompt was still up. Hiding first would make the last value false.
  expect(steps).toEqual([true, 1, true, true]);
  expect(isUp(PromptName.SURCHARGE_FOR_ALL_INVOICES)).toBe(false);
});
