import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { beforeEach, expect, it, vi } from 'vitest';
import { KitHosts } from '../../../components/KitHosts';
import { staticIntl } from '../../../i18n/staticIntl';
import type { PaymentMethodRecord } from '../../../payments/accounts/paymentMethods';
import { fmPaymentsStore } from '../../../payments/accounts/paymentsStore';
import * as accounts from '../../../payments/accounts/providerAccounts';
import { setAccounts, setFlags } from '../../../payments/kit/sampleAccounts';
import {
  PaymentMethodSelectorScreen,
  paymentMethodSelectorNavigationOptions,
} from './PaymentMethodSelectorScreen';

const method = (name: string, status: 'allowed' | 'blocked'): PaymentMethodRecord => ({
  id: `stripe$${name}`,
  provider: 'stripe',
  name,
  status,
  description: name,
  logo: [],
  fees: { percentage: 2.9, fixedAmount: 0.3 },
});
const Stack = createNativeStackNavigator();

beforeEach(() => {
  setFlags('payments_enabled', 'paypal_v_stripe_variant');
  setAccounts({ stripe: 'accepting' });
  fmPaymentsStore.setAccountPaymentMethods({
    paymentMethods: [method('card', 'allowed'), method('link', 'blocked')],
  });
  render(
    <RawIntlProvider value={staticIntl}>
      <NavigationContainer
        initialState={{ index: 1, routes: [{ name: 'Settings' }, { name: 'Selector' }] }}
      >
        <Stack.Navigator>
          <Stack.Screen name="Settings">{() => 'The settings'}</Stack.Screen>
          <Stack.Screen
            name="Selector"
            component={PaymentMethodSelectorScreen}
            options={paymentMethodSelectorNavigationOptions}
          />
        </Stack.Navigator>
      </NavigationContainer>
      <KitHosts />
    </RawIntlProvider>,
  );
});

it('sends a choice until it is taken or given up, and keeps nothing of what was given up', async () => {
  vi.spyOn(accounts, 'getAccountPaymentMethods').mockResolvedValue({
    paymentMethods: [method('card', 'allowed'), method('link', 'blocked')],
  });
  const send = vi
    .spyOn(accounts, 'updateAccountPaymentMethods')
    .mockRejectedValue(new Error('No answer'));
  const switchOff = vi.spyOn(accounts, 'stripeDisable');
  expect(screen.getAllByText('2.90% + $0.30 per payment')).toHaveLength(2);
  fireEvent.click(screen.getByLabelText('Switch card payment method status'));
  fireEvent.click(screen.getByLabelText('Payment Methods Selector Back'));
  for (let retry = 0; retry < 3; retry += 1) {
    fireEvent.click(await screen.findByText('Retry'));
    await waitFor(() => expect(send).toHaveBeenCalledTimes(retry + 2));
  }
  await screen.findByText(/please contact support/);
  expect(screen.queryByText('Retry')).toBeNull();
  expect(send).toHaveBeenLastCalledWith(['stripe$card', 'stripe$link']);
  fireEvent.click(screen.getByText('Back to Settings'));
  await waitFor(() => expect(screen.queryByText('card')).toBeNull());
  expect(fmPaymentsStore.blockedAccountPaymentMethodIds).toEqual(['stripe$link']);
  expect(switchOff).not.toHaveBeenCalled();
});
