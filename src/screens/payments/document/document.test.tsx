import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { runInAction } from 'mobx';
import type { ReactNode } from 'react';
import { RawIntlProvider } from 'react-intl';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import * as session from '../../../backend/session';
import { KitHosts } from '../../../components/KitHosts';
import { DepositTypes, DocTypes, PassingFeesType } from '../../../domain/docTypes';
import { localeStore } from '../../../i18n/localeStore';
import { staticIntl } from '../../../i18n/staticIntl';
import type { RInvoice } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { defaultInvoice } from '../../../models/documents/newDocument';
import { defaultInvoiceItem } from '../../../models/documents/record';
import type { PaymentMethodRecord } from '../../../payments/accounts/paymentMethods';
import {
  fmPaymentsStore,
  paypalStore,
  stripeStore,
} from '../../../payments/accounts/paymentsStore';
import * as accounts from '../../../payments/accounts/providerAccounts';
import { setAccounts, setFlags } from '../../../payments/kit/sampleAccounts';
import { ensureInvoiceInSyncSeam } from '../../../seams/sync';
import { paymentMethodSelectorNavigationOptions } from '../methods/PaymentMethodSelectorScreen';
import { asOwner, InvoiceOnlinePaymentButton } from './InvoiceOnlinePaymentButton';
import { InvoicePaymentMethodSelectorScreen } from './InvoicePaymentMethodSelectorScreen';
import { InvoicePaymentsDepositSection } from './InvoicePaymentsDepositSection';
import { InvoicePaymentsPassingFeesSection } from './InvoicePaymentsPassingFeesSection';

const { DOCTYPE_INVOICE: INVOICE, DOCTYPE_ESTIMATE: ESTIMATE } = DocTypes;

beforeEach(() => {
  openTestDatabase();
  localeStore.currency = 'USD';
  setFlags('payments_enabled', 'paypal_v_stripe_variant');
  setAccounts({});
});
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

const show = (children: ReactNode) =>
  render(<RawIntlProvider value={staticIntl}>{children}</RawIntlProvider>);
const have = (state: Parameters<typeof setAccounts>[0]) => act(() => setAccounts(state));

function anInvoice(setting: object = {}, docType: DocTypes = INVOICE): RInvoice {
  const document = defaultInvoice(docType, staticIntl);
  return {
    ...document,
    items: [{ ...defaultInvoiceItem(), code: 'Door', rate: 200, quantity: 1 }],
    setting: { ...document.setting!, ...setting },
  };
}

describe('below the page of a document', () => {
  const link = 'Go to invoice online payment link';
  const preview = 'Go to invoice online payment preview';
  it.each([
    ['closed', 'not-eligible', INVOICE, true, link],
    ['initial', 'accepting', INVOICE, true, link],
    ['accepting', 'initial', INVOICE, true, link],
    ['not-eligible', 'rejected', INVOICE, true, link],
    ['initial', 'accepting', INVOICE, false, preview],
    ['pending', 'initial', INVOICE, true, preview],
    ['not-eligible', 'initial', INVOICE, false, undefined],
    ['not-eligible', 'not-eligible', INVOICE, true, undefined],
    ['accepting', 'accepting', ESTIMATE, true, undefined],
  ])(
    'PayPal %s, Stripe %s, kind %i, Stripe on offer: %s',
    (paypal, stripe, docType, withStripe, label) => {
      setFlags('payments_enabled', ...(withStripe ? ['paypal_v_stripe_variant'] : []));
      setAccounts({ paypal, stripe });
      show(<InvoiceOnlinePaymentButton invoice={anInvoice({}, docType)} />);
      expect(screen.queryByRole('button')?.getAttribute('aria-label') ?? undefined).toBe(label);
    },
  );

  it.each([
    ['https://pay.example/9', 'https://pay.example/9?is_owner=true'],
    ['https://pay.example/9?', 'https://pay.example/9?is_owner=true'],
    ['https://pay.example/9?a=1', 'https://pay.example/9?a=1&is_owner=true'],
    ['https://pay.example/9?a=1#b?c', 'https://pay.example/9?a=1&is_owner=true#b?c'],
  ])('opens %s as its owner', (address, expected) => {
    expect(asOwner(address)).toBe(expected);
  });
});

it('opens the page to pay on once it can ask for what was typed last', async () => {
  setAccounts({ paypal: 'accepting' });
  const steps: string[] = [];
  ensureInvoiceInSyncSeam.bind(async () => void steps.push('synced'));
  vi.spyOn(accounts, 'getPaymentsEligibility').mockImplementation(async () => {
    steps.push('asked');
    return { isEligible: false };
  });
  vi.spyOn(window, 'open').mockReturnValue(null);
  show(<InvoiceOnlinePaymentButton invoice={anInvoice()} />);
  fireEvent.click(screen.getByRole('button'));
  await waitFor(() => expect(steps).toEqual(['synced', 'asked']));
});

describe('a deposit', () => {
  const reset = vi.fn<() => void>();
  const showDeposit = () =>
    show(
      <InvoicePaymentsDepositSection
        invoice={anInvoice({ depositType: DepositTypes.PERCENT, depositRate: 20 })}
        resetDeposit={reset}
        onPressDeposit={() => undefined}
      />,
    );
  const know = (isKnown: boolean) =>
    act(() =>
      runInAction(() => {
        paypalStore.isPaypalKnown = isKnown;
        stripeStore.isStripeKnown = isKnown;
      }),
    );

  it('is dropped when no account takes payments, though not before that is known', () => {
    know(false);
    setAccounts({ paypal: 'initial' });
    showDeposit();
    expect(screen.getByText(/^Start accepting Online Payments to request/)).toBeTruthy();
    expect(reset).not.toHaveBeenCalled();
    have({ paypal: 'accepting' });
    know(true);
    expect(screen.getByText('20%')).toBeTruthy();
    expect(reset).not.toHaveBeenCalled();
    have({ paypal: 'other-currency' });
    expect(reset).toHaveBeenCalledOnce();
  });
});

describe('the fees of online payments', () => {
  const setFeesType = vi.fn<(type: PassingFeesType) => void>();
  const followAccount = vi.fn<() => void>();
  const showFees = (invoice = anInvoice(), isNew = false) =>
    show(
      <InvoicePaymentsPassingFeesSection
        invoice={invoice}
        isNew={isNew}
        isConverted={false}
        onButtonPressForMarkup={vi.fn<() => void>()}
        setInvoiceFeesType={setFeesType}
        followAccountFeesType={followAccount}
      />,
    );

  it.each([
    ['not-eligible', 'not-eligible', ESTIMATE, {}, undefined],
    ['not-eligible', 'not-eligible', INVOICE, {}, /^Start accepting Online Payments/],
    ['disabled', 'not-eligible', ESTIMATE, {}, /^Start accepting Online Payments/],
    ['accepting', 'accepting', INVOICE, { paymentSuppressed: true }, 'Add fees with mark up'],
    ['accepting', 'initial', INVOICE, { paymentSuppressed: true }, /^Start accepting/],
  ])('PayPal %s, Stripe %s, kind %i, %o', (paypal, stripe, docType, setting, text) => {
    setAccounts({ paypal, stripe });
    const { container } = showFees(anInvoice(setting, docType));
    if (text) expect(screen.getByText(text)).toBeTruthy();
    else expect(container.textContent).toBe('');
  });

  it('become a surcharge as soon as the account says so, which new documents follow', async () => {
    setAccounts({ paypal: 'accepting', stripe: 'accepting' });
    showFees(anInvoice(), true);
    await act(async () => void fireEvent.click(screen.getByText('Add fees with surcharge')));
    // PayPal's fees are the higher ones.
    await waitFor(() => expect(screen.getByText('$7.74 surcharge')).toBeTruthy());
    expect(followAccount).toHaveBeenCalledOnce();
    fireEvent.click(screen.getByRole('switch'));
    expect(setFeesType).toHaveBeenCalledExactlyOnceWith(PassingFeesType.SURCHARGE);
    // Nobody could be charged those of a provider that the invoice doesn't take.
    cleanup();
    showFees(anInvoice({ paymentSuppressed: true }));
    expect(screen.getByText('$6.28 surcharge')).toBeTruthy();
  });
});

it('sends the methods of a document that was never saved once, after bringing it to the server', async () => {
  const method = (id: string, status: 'allowed' | 'blocked'): PaymentMethodRecord => ({
    id,
    provider: 'stripe',
    name: id,
    status,
    description: id,
    logo: [],
    fees: { percentage: 1 },
  });
  setAccounts({ stripe: 'accepting' });
  const methods = [method('card', 'allowed'), method('link', 'allowed')];
  fmPaymentsStore.setAccountPaymentMethods({ paymentMethods: methods });
  const steps: string[] = [];
  ensureInvoiceInSyncSeam.bind(async () => void steps.push('synced'));
  vi.spyOn(session, 'getInvoiceByRemoteIdFromParse').mockImplementation(
    async () => (steps.includes('synced') ? { id: 'abc' } : undefined) as never,
  );
  vi.spyOn(accounts, 'getDocumentPaymentMethods').mockResolvedValue({ paymentMethods: methods });
  const answer = [method('card', 'allowed'), method('link', 'blocked')];
  const send = vi
    .spyOn(accounts, 'updateDocumentPaymentMethods')
    .mockResolvedValue({ paymentMethods: answer });
  const takeOver = vi.fn<(methods: PaymentMethodRecord[]) => void>();

  const Stack = createNativeStackNavigator();
  const params = {
    invoiceRemoteId: 'invoice',
    documentPaymentMethods: methods,
    saveInvoice: async () => void steps.push('saved'),
    onGoBackFromInvoicePaymentMethodSelector: takeOver,
  };
  const routes = [{ name: 'List' }, { name: 'Invoice' }, { name: 'Selector', params }];
  show(
    <>
      <NavigationContainer initialState={{ index: 2, routes }}>
        <Stack.Navigator>
          <Stack.Screen name="List">{() => 'The list'}</Stack.Screen>
          <Stack.Screen name="Invoice">{() => 'The invoice'}</Stack.Screen>
          <Stack.Screen
            name="Selector"
            component={InvoicePaymentMethodSelectorScreen as never}
            options={paymentMethodSelectorNavigationOptions}
          />
        </Stack.Navigator>
      </NavigationContainer>
      <KitHosts />
    </>,
  );
  fireEvent.click(screen.getByLabelText('Switch link payment method status'));
  const back = screen.getByLabelText('Payment Methods Selector Back');
  fireEvent.click(back);
  fireEvent.click(back);
  await waitFor(() => expect(screen.queryByText('card')).toBeNull());
  expect(screen.getByText('The invoice')).toBeTruthy();
  expect(steps).toEqual(['saved', 'synced']);
  expect(send).toHaveBeenCalledExactlyOnceWith('abc', ['link']);
  expect(takeOver).toHaveBeenCalledExactlyOnceWith(answer);
});
