import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react';
import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import * as session from '../../backend/session';
import { RPayment, realm } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import { defaultInvoice } from '../../models/documents/newDocument';
import type { PaymentMethodRecord } from '../accounts/paymentMethods';
import * as accounts from '../accounts/providerAccounts';
import {
  filterOutDisabledOrSuppressedProviderMethods,
  getBlockedPaymentMethodIds,
  getChangedPaymentMethods,
  getPaymentMethodLogos,
  getProviderStoreMap,
  isInvoiceHasBeenPaid,
  loadDocumentPaymentMethods,
  type SuppressedProviders,
} from './documentMethods';
import { setAccounts, setFlags } from './sampleAccounts';
import {
  useInvoicePaymentMethodSelector,
  useLoadInvoicePaymentMethodSelector,
} from './useDocumentMethods';

const method = (id: string, status: 'allowed' | 'blocked' = 'allowed'): PaymentMethodRecord => {
  const [provider, name = ''] = id.split('$') as ['paypal' | 'stripe', string];
  return {
    id,
    provider,
    name,
    status,
    description: name,
    logo: [`${name}.svg`],
    fees: { percentage: 1 },
  };
};
const ids = (methods: readonly PaymentMethodRecord[]) => methods.map(({ id }) => id);

const ofAccount = [method('stripe$card'), method('paypal$paypal')];
const ofDocument = [method('stripe$card', 'blocked'), method('paypal$paypal')];

beforeEach(() => {
  vi.restoreAllMocks();
  setFlags('payments_enabled', 'paypal_v_stripe_variant');
  setAccounts({ paypal: 'accepting', stripe: 'accepting' });
  vi.spyOn(accounts, 'getAccountPaymentMethods').mockResolvedValue({ paymentMethods: ofAccount });
  vi.spyOn(accounts, 'getDocumentPaymentMethods').mockResolvedValue({ paymentMethods: ofDocument });
});
const onBackend = (id?: string) =>
  vi.spyOn(session, 'getInvoiceByRemoteIdFromParse').mockResolvedValue((id && { id }) as never);

it('offers for a document what it chose, before its first sync what the account does', async () => {
  onBackend('abc');
  expect(await loadDocumentPaymentMethods('invoice')).toEqual({
    documentId: 'abc',
    documentPaymentMethods: ofDocument,
  });
  onBackend();
  expect(await loadDocumentPaymentMethods('invoice')).toEqual({
    documentPaymentMethods: ofAccount,
  });

  setAccounts({ paypal: 'disabled', stripe: 'pending' });
  const find = onBackend('abc').mockClear();
  expect(await loadDocumentPaymentMethods('invoice')).toEqual({ documentPaymentMethods: [] });
  expect(find).not.toHaveBeenCalled();
});

it('leaves out providers that the document or the user switched off', () => {
  const offered = (suppressed?: SuppressedProviders | null) =>
    ids(filterOutDisabledOrSuppressedProviderMethods(ofDocument, getProviderStoreMap(suppressed)));
  expect(offered(null)).toEqual(['stripe$card', 'paypal$paypal']);
  expect(offered({ paypal: null, stripe: true })).toEqual(['paypal$paypal']);
  setAccounts({ paypal: 'disabled', stripe: 'accepting' });
  expect(offered()).toEqual(['stripe$card']);
  expect(filterOutDisabledOrSuppressedProviderMethods(ofDocument, undefined)).toEqual([]);
});

it('tells what was changed, what is blocked and which logos to show', () => {
  const added = method('stripe$link', 'blocked');
  expect(ids(getChangedPaymentMethods([...ofDocument, added], ofAccount))).toEqual(['stripe$card']);
  expect(getBlockedPaymentMethodIds([...ofDocument, added])).toEqual([
    'stripe$card',
    'stripe$link',
  ]);
  expect(getPaymentMethodLogos(ofDocument)).toEqual(['paypal.svg']);
});

it('counts a document as paid when all is settled by money that came in', () => {
  openTestDatabase();
  const invoice = {
    ...defaultInvoice(0),
    remoteId: 'invoice',
    items: [{ remoteId: 'item', description: 'Wall', qty: 1, rate: 100 }],
  } as never;
  const pay = (payment: object) =>
    realm().write(writer =>
      writer.upsert(RPayment, {
        remoteId: 'payment',
        objectId: 'payment',
        invoiceRemoteId: 'invoice',
        updated: new Date(),
        deleted: false,
        amount: 100,
        ...payment,
      } as never),
    );
  expect(isInvoiceHasBeenPaid(invoice)).toBe(false);
  pay({ paymentMode: 1, paymentValue: 100 });
  expect(isInvoiceHasBeenPaid(invoice)).toBe(false);
  pay({ date: new Date(), amount: 60 });
  expect(isInvoiceHasBeenPaid(invoice)).toBe(false);
  pay({ date: new Date() });
  expect(isInvoiceHasBeenPaid(invoice)).toBe(true);
});

it('hands the methods from the document to the selector, which changes only its own copy', async () => {
  onBackend('abc');
  type Params = { Editor: undefined; Selector: object };
  const Stack = createNativeStackNavigator<Params>();
  const navigator = createNavigationContainerRef<Params>();
  const summary = (methods: readonly PaymentMethodRecord[]) =>
    methods.map(({ id, status }) => `${id} ${status}`).join(', ');

  const Editor = observer(function Editor() {
    const { documentPaymentMethods, documentId } = useLoadInvoicePaymentMethodSelector('invoice', {
      paypal: true,
    });
    return <Text testID="editor">{`${documentId}: ${summary(documentPaymentMethods)}`}</Text>;
  });
  function Selector() {
    const { documentPaymentMethods, updatePaymentMethods } = useInvoicePaymentMethodSelector();
    return (
      <Text testID="selector" onPress={() => updatePaymentMethods('stripe$card', true)}>
        {summary(documentPaymentMethods)}
      </Text>
    );
  }
  render(
    <NavigationContainer ref={navigator}>
      <Stack.Navigator>
        <Stack.Screen name="Editor" component={Editor} />
        <Stack.Screen name="Selector" component={Selector} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(async () => undefined);
  expect(screen.getByTestId('editor').textContent).toBe('abc: stripe$card blocked');

  await act(async () =>
    navigator.navigate('Selector', {
      suppressedProviders: { paypal: true },
      documentPaymentMethods: ofDocument,
    }),
  );
  const selector = screen.getByTestId('selector');
  expect(selector.textContent).toBe('stripe$card blocked');
  act(() => selector.click());
  expect(selector.textContent).toBe('stripe$card allowed');
  expect(ofDocument[0]?.status).toBe('blocked');
});
