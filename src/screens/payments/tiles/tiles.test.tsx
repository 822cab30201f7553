/*
 * Renders the tiles of both providers, in a document and in the settings, against the real stores
 * with sample accounts, and checks what they show, report and set off. The calls to the services,
 * the browser and the tracking are replaced by spies, so a press never changes the stored account
 * by itself; a test that needs a new state sets it with setAccounts. A table covers the states one
 * by one, and the separate tests after it follow presses further, into callbacks, navigation and
 * prompts.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import * as tracking from '../../../diagnostics/trackEvent';
import { localeStore } from '../../../i18n/localeStore';
import { staticIntl } from '../../../i18n/staticIntl';
import { OnboardOrigin } from '../../../payments/accounts/onboardOrigin';
import { paymentsStore, paypalStore } from '../../../payments/accounts/paymentsStore';
import * as accounts from '../../../payments/accounts/providerAccounts';
import { PromptName } from '../../../payments/accounts/promptTriggers';
import {
  paypalStates,
  setAccounts,
  setFlags,
  stripeStates,
} from '../../../payments/kit/sampleAccounts';
import * as browser from '../../../platform/openUrl';
import { navigateSeam } from '../../../seams/navigation';
import {
  FennimarPaymentsHeader,
  InvoicePaypalBox,
  InvoiceStripeBox,
  SettingsPaypalBox,
  SettingsStripeBox,
} from '.';

/**
 * One string for each tracked event, its name and component, such as "payments-viewed
 * tile-initial". It is replaced before each test, and the spy looks the variable up at each call,
 * so it writes to the current list.
 */
let events: string[];
const navigate = vi.fn();
const updateDocument = vi.fn();
const backToInvoice = () => undefined;

beforeEach(() => {
  events = [];
  vi.spyOn(tracking, 'trackEvent').mockImplementation(
    async ({ name, meta }) => void events.push(`${name} ${meta?.component}`),
  );
  vi.spyOn(accounts, 'getAccountPaymentMethods').mockResolvedValue({ paymentMethods: [] });
  vi.spyOn(accounts, 'updateAccountPaymentMethods').mockResolvedValue({ paymentMethods: [] });
  // The services answer, and nothing changes.
  for (const call of ['paypalEnable', 'paypalDisable'] as const)
    vi.spyOn(accounts, call).mockResolvedValue(paypalStates.disabled!());
  vi.spyOn(accounts, 'stripeDisable').mockResolvedValue(stripeStates.accepting!());
  vi.spyOn(browser, 'openUrlWithBrowser').mockResolvedValue(undefined);
  navigateSeam.bind(navigate);
  setFlags('payments_enabled', 'paypal_v_stripe_variant');
  // The rows marked EUR count as a mismatch because the app's own currency is fixed here.
  localeStore.currency = 'USD';
  paymentsStore.setOnboardOrigin(OnboardOrigin.mobileSettings);
  // The stores are shared by the whole file, so a prompt raised in one test would still be up in
  // the next and show in raised().
  for (const name of Object.values(PromptName)) paymentsStore.closePrompt(name);
});
afterEach(() => {
  // Unmounts while the spies are still in place, so nothing that runs on the way out reaches the
  // real functions.
  cleanup();
  vi.restoreAllMocks();
  // The mocks navigate and updateDocument live as long as the file, so their recorded calls must
  // be wiped for the exact call counts to hold.
  vi.clearAllMocks();
});

/**
 * Functions instead of elements, so each test builds its tile after its accounts are set. The
 * document tiles share updateDocument, which records what they ask to change.
 */
const tiles = {
  'PayPal in a document': () => (
    <InvoicePaypalBox
      onUpdatePaymentSuppressed={updateDocument}
      navigateBackToInvoice={backToInvoice}
    />
  ),
  'Stripe in a document': () => (
    <InvoiceStripeBox
      onUpdateStripePaymentSuppressed={updateDocument}
      navigateBackToInvoice={backToInvoice}
    />
  ),
  'PayPal in the settings': () => <SettingsPaypalBox />,
  'Stripe in the settings': () => <SettingsStripeBox />,
};

const show = (tile: () => React.JSX.Element) =>
  render(<RawIntlProvider value={staticIntl}>{tile()}</RawIntlProvider>);

/** "off", "on", or the word on the tile's button */
function control(): string | undefined {
  const toggle = screen.queryByRole<HTMLInputElement>('switch');
  // A switch that is unchecked and disabled reads "off, fixed", the state of a blocked Stripe
  // account.
  if (toggle) return `${toggle.checked ? 'on' : 'off'}${toggle.disabled ? ', fixed' : ''}`;
  // The button is found by its label, "Stripe: Fix", but its visible text is returned, "Fix". With
  // neither a switch nor a button the result is undefined.
  return screen.queryByRole('button', { name: /^(PayPal|Stripe): / })?.textContent ?? undefined;
}
/**
 * The async act also lets promises settle that the click has set off, so the checks after it see
 * the updated tile.
 */
const press = (element: HTMLElement) => act(async () => void fireEvent.click(element));
const theControl = () =>
  screen.queryByRole('switch') ?? screen.getByRole('button', { name: /^(PayPal|Stripe): / });
/**
 * The names of the prompts that are up at the moment, read straight from the payments store.
 */
const raised = () =>
  Object.entries(paymentsStore.promptState)
    .filter(([, isUp]) => isUp)
    .map(([name]) => name);

describe('a provider’s tile', () => {
  const paypalPrompt = 'paypal-onboard-prompt';
  const stripePrompt = 'stripe-onboard-prompt';
  const fixPrompt = 'currency-mismatch-fix-prompt';

  // What it shows, how its showing and its press are told, and the prompt that the press raises.
  it.each<
    [
      tile: keyof typeof tiles,
      state: string,
      shows: string | undefined,
      seen: string,
      pressed: string,
      prompt?: string,
    ]
  >([
    ['PayPal in a document', 'initial', 'off', 'initial', 'initial', paypalPrompt],
    ['PayPal in a document', 'pending', 'Finish Setup', 'pending', 'pending', paypalPrompt],
    ['PayPal in a document', 'onboarded', 'Finish Setup', 'onboarded', 'onboarded', paypalPrompt],
    ['PayPal in a document', 'closed', 'Closed', 'closed', 'closed', paypalPrompt],
    [
      'PayPal in a document',
      'accepting',
      'on',
      'enabled-invoice-accepting',
      'disabled-invoice-accepting',
    ],
    [
      'PayPal in a document',
      'disabled',
      'off',
      'global-disabled',
      'global-enabled',
      'paypal-enabling-prompt',
    ],
    [
      'PayPal in a document',
      'accepting, EUR',
      'Fix',
      'currency-mismatch-fix',
      'currency-mismatch-fix',
      fixPrompt,
    ],
    // Switched off it needs no currency yet.
    [
      'PayPal in a document',
      'disabled, EUR',
      'off',
      'global-disabled',
      'global-enabled',
      'paypal-enabling-prompt',
    ],
    ['Stripe in a document', 'initial', 'off', 'initial', 'initial', stripePrompt],
    ['Stripe in a document', 'pending', 'Finish Setup', 'pending', 'pending', stripePrompt],
    [
      'Stripe in a document',
      'pending-verification',
      'off',
      'pending-verification',
      'pending-verification',
      stripePrompt,
    ],
    ['Stripe in a document', 'rejected', 'off, fixed', 'rejected', ''],
    ['Stripe in a document', 'restricted', 'off, fixed', 'restricted', ''],
    [
      'Stripe in a document',
      'restricted-soon',
      'on',
      'enabled-invoice-accepting',
      'disabled-invoice-accepting',
    ],
    [
      'Stripe in a document',
      'disabled',
      'off',
      'global-disabled',
      'global-enabled',
      'stripe-enable-prompt',
    ],
    [
      'Stripe in a document',
      'accepting, EUR',
      'Fix',
      'currency-mismatch-fix',
      'currency-mismatch-fix',
      fixPrompt,
    ],
    ['PayPal in the settings', 'accepting', 'on', 'global-enabled', 'global-disabled'],
    ['PayPal in the settings', 'disabled, EUR', 'off', 'global-disabled', 'global-enabled'],
    ['Stripe in the settings', 'accepting', 'on', 'global-enabled', 'global-disabled'],
    ['Stripe in the settings', 'rejected', 'off, fixed', 'rejected', ''],
  ])('%s, %s', async (name, state, shows, seen, pressed, prompt) => {
    // "accepting, EUR" splits into the status "accepting" and the currency "EUR"; "initial" has no
    // second part and gets "usd". The lower case is no mismatch with the app's "USD", as the plain
    // accepting rows show "on" and not "Fix".
    const [status, currency = 'usd'] = state.split(', ');
    // The status goes to the provider under test alone, while the currency is given for both, so
    // one call serves all rows.
    setAccounts({
      [name.startsWith('PayPal') ? 'paypal' : 'stripe']: status,
      morePaypal: { paypalPrimaryCurrency: currency },
      moreStripe: { stripePrimaryCurrency: currency },
    });
    show(tiles[name]);
    expect(control()).toBe(shows);
    // Events of other components are tracked too; the filter keeps those whose component starts
    // with "tile-".
    const tileEvents = () => events.filter(event => event.includes(' tile-'));
    expect(tileEvents()).toEqual([`payments-viewed tile-${seen}`]);

    await press(theControl());
    // The first event is the view checked above. Dropping it leaves exactly what the press added,
    // so a second view would fail here as well. An empty name stands for a disabled control, where
    // nothing may be reported.
    expect(tileEvents().slice(1)).toEqual(pressed ? [`payments-cta tile-${pressed}`] : []);
    expect(raised()).toEqual(prompt ? [prompt] : []);
    // What is stored shows, not what was pressed.
    expect(control()).toBe(shows);
  });
});

it('counts a press on the tile’s switch once, and says what to switch', async () => {
  setAccounts({ paypal: 'accepting' });
  show(tiles['PayPal in a document']);
  await press(screen.getByRole('switch'));
  await press(screen.getByText('PayPal & Venmo'));
  // One call comes from the switch and one from the description inside the box. Had the press on
  // the switch also reached the box around it, there would be three. Both ask for false because
  // the account stays on between them.
  expect(updateDocument.mock.calls).toEqual([[false], [false]]);
});

it('switches an account: on at once, PayPal off by way of its own screen', async () => {
  setAccounts({ paypal: 'disabled', stripe: 'accepting' });
  const page = show(tiles['PayPal in the settings']);
  await press(screen.getByRole('switch'));
  // The request goes out some time after the press, so the check is repeated until it holds.
  await vi.waitFor(() => expect(accounts.paypalEnable).toHaveBeenCalledOnce());

  // The mocked service answered with a disabled account, so the switch turns on only by setting
  // the account here.
  act(() => setAccounts({ paypal: 'accepting', stripe: 'accepting' }));
  await press(screen.getByRole('switch'));
  expect(navigate).toHaveBeenCalledExactlyOnceWith('PaymentsConfirm');
  // Turning PayPal off leads to another screen first, and the request must not be sent from the
  // tile.
  expect(accounts.paypalDisable).not.toHaveBeenCalled();
  // The next tile has a switch too, and getByRole throws when it finds more than one.
  page.unmount();

  show(tiles['Stripe in the settings']);
  await press(screen.getByRole('switch'));
  await vi.waitFor(() => expect(accounts.stripeDisable).toHaveBeenCalledOnce());
});

it('leaves to the prompt what it needs to finish for the document', async () => {
  setAccounts({
    paypal: 'disabled',
    stripe: 'accepting',
    moreStripe: { stripePrimaryCurrency: 'eur' },
  });
  const page = show(tiles['PayPal in a document']);
  await press(screen.getByRole('switch'));
  // The press on a disabled account only raises the prompt. The document is updated when the
  // prompt's callback runs, which the next line does by hand.
  expect(updateDocument).not.toHaveBeenCalled();
  paypalStore.executeEnablingModalCallback();
  expect(updateDocument).toHaveBeenCalledExactlyOnceWith(true);
  page.unmount();

  show(tiles['Stripe in a document']);
  await press(screen.getByText('Fix'));
  // The account has "eur"; offerCurrencyFix puts it into the locale store in upper case, before
  // the prompt reads it.
  expect(localeStore.tempCurrency).toBe('EUR');
  expect(paymentsStore.triggerProvider).toBe('Stripe');
  expect(paymentsStore.navigateBackToInvoice).toBe(backToInvoice);
});

it('leads from a blocked Stripe account to the page where it is mended', async () => {
  setAccounts({ stripe: 'restricted-soon' });
  show(tiles['Stripe in the settings']);
  await press(screen.getByText('Resolve'));
  // The address is matched in part, so the test does not depend on the rest of the configured
  // value.
  expect(browser.openUrlWithBrowser).toHaveBeenCalledExactlyOnceWith(
    expect.stringContaining('/account/status/'),
  );
  expect(events).toContain('payments-cta tile-restricted-soon');
});

it('tells in the header more about payments, unless bank transfers are offered there', async () => {
  setAccounts({ paypal: 'accepting', morePaypal: { isACHUpgradeEligible: true } });
  const header = () => <FennimarPaymentsHeader />;
  const page = show(header);
  // The selector asks for an element inside a button, since the text has no press handler of its
  // own and relies on the one around it.
  await press(screen.getByText(/Learn more/, { selector: '[role=button] *' }));
  expect(raised()).toEqual([PromptName.LEARN_MORE_PROMPT]);
  page.unmount();

  setFlags('payments_enabled', 'paypal_unbranded_ach');
  show(header);
  expect(screen.queryByText(/Learn more/)).toBeNull();
  // The header is still mounted, and getByText throws on several matches, so the fee text must
  // appear exactly once across the header and the tile.
  show(tiles['PayPal in a document']);
  expect(screen.getByText(/at 1% with a \$15 max/)).toBeTruthy();
});
