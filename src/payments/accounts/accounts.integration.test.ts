import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { type AppBackend, startAppBackend } from '../../backend/testing';
import { AsyncStorageKeys } from '../../config/keys';

let backend: AppBackend;
let session: string;
let keyValue: typeof import('../../platform/keyValue');
let account: typeof import('../../stores/accountEvents');
let tokens: typeof import('./serviceTokens');
let payments: typeof import('./paymentsStore');
let flags: typeof import('../../diagnostics/flags').flagsmith;

beforeAll(async () => {
  // Its own: the payment services know no session that rules could name.
  backend = await startAppBackend({ own: true });
  keyValue = await import('../../platform/keyValue');
  account = await import('../../stores/accountEvents');
  tokens = await import('./serviceTokens');
  payments = await import('./paymentsStore');
  ({ flagsmith: flags } = await import('../../diagnostics/flags'));
  (await import('./connectPayments')).connectPayments();
});
afterAll(() => backend.stop());

const signOut = async () => {
  await keyValue.clearAsyncStorage();
  account.forgetAccountInMemory();
};
beforeEach(async () => {
  vi.restoreAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  await signOut();
  session = await backend.newDevice();
});

const refresh = async () => {
  const { paypalStore, stripeStore } = payments;
  const before = [paypalStore.paypalStatus, stripeStore.stripeStatus];
  await Promise.all([paypalStore.updatePaypalStatus(), stripeStore.updateStripeStatus()]);
  await vi.waitFor(() => {
    expect(paypalStore.paypalStatus).not.toBe(before[0]);
    expect(stripeStore.stripeStatus).not.toBe(before[1]);
  });
};
const useBothProviders = () =>
  vi
    .spyOn(flags, 'hasFeature')
    .mockImplementation(name => ['payments_enabled', 'paypal_v_stripe_variant'].includes(name));

it.each([
  // [PayPal, Stripe, can be set up, takes payments, all in their beginning]
  ['not-eligible', 'not-eligible', [false, false], [false, false], false],
  ['initial', 'initial', [true, true], [false, false], true],
  ['not-eligible', 'initial', [false, true], [false, false], true],
  ['initial', 'pending', [true, true], [false, false], false],
  ['pending', 'pending-verification', [true, true], [false, false], false],
  ['onboarded', 'restricted', [true, false], [false, false], false],
  ['accepting', 'accepting', [false, false], [true, true], false],
  ['paused', 'restricted-soon', [false, false], [false, true], false],
  ['disabled', 'disabled', [false, false], [false, false], false],
  ['closed', 'rejected', [false, false], [false, false], false],
] as const)(
  'knows what a %s PayPal and a %s Stripe account can do, also after a restart without network',
  async (paypal, stripe, canBeSetUp, takesPayments, isInitial) => {
    await backend.setProvider('paypal', paypal, session);
    await backend.setProvider('stripe', stripe, session);
    await refresh();
    const judge = ({ paypalStore, stripeStore }: typeof payments.paymentsStore) => ({
      canBeSetUp: [
        paypalStore.isPaypalOnboardingAvailable,
        stripeStore.isStripeOnboardingAvailable,
      ],
      takesPayments: [
        paypalStore.isPaypalAcceptingAndEnabled,
        stripeStore.isStripeSubsetOfAcceptingAndEnabled,
      ],
    });
    const expected = { canBeSetUp, takesPayments };
    expect(judge(payments.paymentsStore)).toEqual(expected);
    expect(payments.paymentsStore.areAllProvidersInitial).toBe(isInitial);

    const restarted = new payments.PaymentsStore();
    await restarted.paypalStore.loadPaypalStatus();
    await restarted.stripeStore.loadStripeStatus();
    expect(judge(restarted)).toEqual(expected);

    await signOut();
    expect(payments.paypalStore.isPaypalEmpty).toBe(true);
    expect(payments.stripeStore.isStripeEligible).toBe(false);
    await account.readAccount();
    expect(payments.paypalStore.isPaypalEmpty).toBe(true);
  },
);

it('starts with a stored answer that nobody can read', async () => {
  await keyValue.keyValueStore.setItem(AsyncStorageKeys.PAYPAL_STATUS, '{"paypal":');
  await keyValue.keyValueStore.setItem(AsyncStorageKeys.STRIPE_STATUS, '7');
  await account.readAccount();
  expect(payments.paypalStore.isPaypalEmpty).toBe(true);
  expect(payments.stripeStore.isStripeOnboardingAvailable).toBe(false);
});

it('exchanges the session once for calls that come together, and keeps the token', async () => {
  const calls = vi.spyOn(globalThis, 'fetch');
  const [first, second] = await Promise.all([tokens.getPaypalToken(), tokens.getPaypalToken()]);
  expect(await tokens.getPaypalToken()).toBe(first);
  expect(second).toBe(first);
  expect(calls).toHaveBeenCalledOnce();
});

it('gives nothing that was asked for one account to the next', async () => {
  await backend.setProvider('paypal', 'accepting', session);
  await backend.addRule({ path: '/paypal/auth', delay: 400 });
  const calls = vi.spyOn(globalThis, 'fetch');
  const late = payments.paypalStore.updatePaypalStatus();
  await vi.waitFor(() => expect(calls).toHaveBeenCalled());
  await signOut();
  await expect(late).rejects.toThrow('account has changed');
  expect(await keyValue.keyValueStore.getItem(AsyncStorageKeys.PAYPAL_TOKEN)).toBeNull();
  expect(payments.paypalStore.isPaypalEmpty).toBe(true);
  await expect(tokens.getPaypalToken()).rejects.toThrow('Missing parse token');
});

it.each([
  [{ origin: 'manage_account' }, '/paypal/', 'token platform version origin'],
  [
    { origin: 'mobile-settings', endpoint: 'connect', tos: 'v0_implicit', isAchUpgrade: true },
    '/paypal/connect',
    'token platform version origin tos achUpgrade onboardingRedirectUrl',
  ],
])('leads to PayPal from %o with what its page needs', async (asked, path, names) => {
  const { getPayPalOnboardUrl } = await import('./providerPages');
  const address = new URL(await getPayPalOnboardUrl(asked));
  expect(address.pathname).toBe(path);
  expect([...address.searchParams.keys()].join(' ')).toBe(names);
  expect((await fetch(address)).status).toBe(200);
});

it('says which call failed and how, without what it was called with', async () => {
  const token = await tokens.getStripeToken();
  const refused = { path: '/stripe/api', session: token, status: 404, body: { error: 'No "me"' } };
  await backend.addRule(refused);
  const { getStripeAccountStatus } = await import('./providerAccounts');
  await expect(getStripeAccountStatus()).rejects.toThrow(
    `Unexpected status 404 GET ${backend.url}/stripe/api/v2/accounts/me: "{\\"error\\":\\"No \\\\\\"me\\\\\\"\\"}"`,
  );
  await backend.addRule({ ...refused, status: 0 });
  await expect(getStripeAccountStatus()).rejects.toThrow(/^Unexpected error calling api GET .*/);
});

it('gives up an exchange that nobody answers, and drops a token that its service refuses', async () => {
  const { getStripeAccountStatus } = await import('./providerAccounts');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const silence = vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => undefined));
  const failure = expect(tokens.getStripeToken()).rejects.toThrow('after timeout');
  await vi.waitFor(() => expect(silence).toHaveBeenCalled());
  await vi.advanceTimersByTimeAsync(30_000);
  await failure;
  vi.useRealTimers();
  silence.mockRestore();

  await keyValue.keyValueStore.setItem(AsyncStorageKeys.STRIPE_TOKEN, 'refused');
  await expect(getStripeAccountStatus()).rejects.toThrow('401');
  expect(await getStripeAccountStatus()).toHaveProperty('stripe');
});

it('opens the page that was asked for last, whatever the one before waits for', async () => {
  const browser = await import('../../platform/openUrl');
  const pages = await import('./providerPages');
  vi.spyOn(browser, 'reserveBrowserWindow').mockReturnValue(undefined);
  vi.spyOn(browser, 'releaseBrowserWindow').mockReturnValue(undefined);
  const open = vi.spyOn(browser, 'openUrlWithBrowser').mockResolvedValue(undefined);
  await backend.addRule({ path: '/paypal/auth', delay: 300 });
  const late = pages.openManageAccount('manage_account');
  expect(pages.openManageAccount('manage_account')).toBe(late);
  await pages.openPaypalDashboard();
  expect(open).toHaveBeenCalledOnce();
  await late;
  expect(open).toHaveBeenCalledOnce();
});

it.each(['paypal', 'stripe'] as const)(
  'switches %s off and on with its methods, and leaves them as they were when that fails',
  async provider => {
    useBothProviders();
    const { paymentsStore, fmPaymentsStore } = payments;
    const other = provider === 'paypal' ? 'stripe$card' : 'paypal$paypal';
    await backend.setProvider('paypal', 'accepting', session);
    await backend.setProvider('stripe', 'accepting', session);
    await refresh();
    await fmPaymentsStore.changeBlockedMethods(() => [other]);
    const blocked = () => fmPaymentsStore.blockedAccountPaymentMethodIds;
    const offered = () =>
      paymentsStore.accountLevelPaymentMethods.filter(method => method.provider === provider);
    const switchIt = (enabled: boolean) =>
      paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(enabled, provider);

    const token = await tokens[provider === 'paypal' ? 'getPaypalToken' : 'getStripeToken']();
    await backend.addRule({ path: '/disable', session: token, status: 503 });
    await expect(switchIt(false)).rejects.toThrow();
    expect(blocked()).toEqual([other]);

    const shown = offered().map(({ id }) => id);
    await switchIt(false);
    await vi.waitFor(() => expect(offered()).toEqual([]));
    expect(blocked()).toEqual(expect.arrayContaining([other, ...shown]));

    await switchIt(true);
    await vi.waitFor(() => expect(offered().map(({ id }) => id)).toEqual(shown));
    await fmPaymentsStore.loadAccountPaymentMethods();
    expect(blocked()).toEqual([other]);
  },
);

it.each(['paypal', 'stripe', 'a pause of paypal'])(
  'shows how %s stands when the answer to switching it off gets lost',
  async what => {
    const { paymentsStore, paypalStore, stripeStore } = payments;
    const { usePaypalPause } = await import('../kit/usePaypalAccount');
    const [pause] = usePaypalPause();
    await backend.setProvider('paypal', 'accepting', session);
    await backend.setProvider('stripe', 'accepting', session);
    await refresh();
    const ask = globalThis.fetch;
    vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, request) => {
      const reply = await ask(url, request);
      if (/\/(disable|pause)$/.test(String(url))) throw new TypeError('Failed to fetch');
      return reply;
    });
    const change = what.startsWith('a pause')
      ? pause(new Date(Date.now() + 60_000))
      : paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(false, what);
    await expect(change).rejects.toThrow('Network request failed');
    const isEnabled = () =>
      what === 'stripe' ? stripeStore.isStripeEnabled : paypalStore.isPaypalEnabled;
    await vi.waitFor(() => expect(isEnabled()).toBe(false));
  },
);

it('has the methods of PayPal back once a pause is over', async () => {
  const { paypalStore, fmPaymentsStore } = payments;
  const { paypalPause } = await import('./providerAccounts');
  await backend.setProvider('paypal', 'accepting', session);
  const until = Date.now() + 5000;
  await paypalStore.changePaypalAccount(() => paypalPause(new Date(until)));
  await fmPaymentsStore.changeBlockedMethods(methods => [
    ...methods.map(({ id }) => id).filter(id => id.startsWith('paypal$')),
    'stripe$klarna',
  ]);
  expect(paypalStore.isPaypalPaused).toBe(true);
  await new Promise(done => setTimeout(done, until - Date.now()));
  await paypalStore.updatePaypalStatus();
  expect(paypalStore.isPaypalAcceptingAndEnabled).toBe(true);
  await fmPaymentsStore.loadAccountPaymentMethods();
  expect(fmPaymentsStore.blockedAccountPaymentMethodIds).toEqual(['stripe$klarna']);
});

it('leaves the methods of PayPal as another device has chosen them after it ended the pause', async () => {
  const { paypalStore, fmPaymentsStore } = payments;
  const service = await import('./providerAccounts');
  await backend.setProvider('paypal', 'accepting', session);
  await paypalStore.changePaypalAccount(() => service.paypalPause(new Date(Date.now() + 60_000)));
  await service.paypalEnable();
  await service.updateAccountPaymentMethods(['paypal$paypal-ach']);
  await paypalStore.updatePaypalStatus();
  expect(paypalStore.isPaypalAcceptingAndEnabled).toBe(true);
  await fmPaymentsStore.loadAccountPaymentMethods();
  expect(fmPaymentsStore.blockedAccountPaymentMethodIds).toEqual(['paypal$paypal-ach']);
});

it('offers cards through one provider, and bank payments of PayPal only where they are open', async () => {
  const { paymentsStore, fmPaymentsStore } = payments;
  await backend.setProvider('paypal', 'ach-upgrade', session);
  await backend.setProvider('stripe', 'accepting', session);
  await refresh();
  await fmPaymentsStore.loadAccountPaymentMethods();
  const names = () => paymentsStore.accountLevelPaymentMethods.map(({ name }) => name);
  const spy = useBothProviders();
  expect(names()).toContain('card');
  expect(names().filter(name => name.startsWith('paypal'))).toEqual(['paypal']);
  spy.mockImplementation(name => ['payments_enabled', 'paypal_unbranded_ach'].includes(name));
  expect(names()).toEqual(['paypal', 'paypal-credit-or-debit-card', 'paypal-ach']);
});

it('switches off a provider whose last method was blocked', async () => {
  useBothProviders();
  const { paymentsStore, fmPaymentsStore, stripeStore, paypalStore } = payments;
  await backend.setProvider('paypal', 'accepting', session);
  await backend.setProvider('stripe', 'accepting', session);
  await refresh();
  await fmPaymentsStore.changeBlockedMethods(methods =>
    methods.map(({ id }) => id).filter(id => id.startsWith('stripe$')),
  );
  await paymentsStore.updateAccountLevelPaymentMethods();
  await vi.waitFor(() => expect(stripeStore.isStripeEnabled).toBe(false));
  expect(paypalStore.isPaypalEnabled).toBe(true);

  // With both on, cards go through Stripe: this is all that the user is shown of PayPal.
  await paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(true, 'stripe');
  await fmPaymentsStore.changeBlockedMethods(() => ['paypal$paypal']);
  await paymentsStore.updateAccountLevelPaymentMethods();
  expect([stripeStore.isStripeEnabled, paypalStore.isPaypalEnabled]).toEqual([true, false]);
});

it('shows the prompt for QR codes at the second print, once', async () => {
  const { PromptName, TriggerAction } = await import('./promptTriggers');
  const { paymentsStore } = payments;
  vi.spyOn(flags, 'hasFeature').mockReturnValue(true);
  await keyValue.keyValueStore.removeItem(AsyncStorageKeys.ACTION_COUNTS);
  await backend.setProvider('paypal', 'accepting', session);
  await refresh();
  const isShown = () => paymentsStore.promptState[PromptName.QR_CODE_PROMPT];
  await paymentsStore.handlePromptTriggerAction(TriggerAction.INVOICE_PRINTED);
  expect(isShown()).toBe(false);
  await paymentsStore.handlePromptTriggerAction(TriggerAction.INVOICE_PRINTED);
  expect(isShown()).toBe(true);
  paymentsStore.closePrompt(PromptName.QR_CODE_PROMPT);
  await paymentsStore.handlePromptTriggerAction(TriggerAction.INVOICE_PRINTED);
  expect(isShown()).toBe(false);

  // Each tap on a tile brings its own prompt, and no other.
  await paymentsStore.handlePromptTriggerAction(TriggerAction.STRIPE_TOGGLE_ON);
  const shown = Object.entries(paymentsStore.promptState).filter(([, isOpen]) => isOpen);
  expect(shown).toEqual([[PromptName.STRIPE_ENABLING_PROMPT, true]]);
});
