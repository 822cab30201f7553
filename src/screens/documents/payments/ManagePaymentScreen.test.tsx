import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { PaymentModes } from '../../../domain/docTypes';
import { staticIntl } from '../../../i18n/staticIntl';
import type { RInvoice, RPayment } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { saveInvoice } from '../../../models/documents/record';
import { saveDocument } from '../../../models/documents/testing';
import { ManagePaymentScreen } from './ManagePaymentScreen';

type Params = { ManagePaymentScreen: { invoice: RInvoice; payment: RPayment } };
const Stack = createNativeStackNavigator<Params>();

it('lets a planned payment be as much as the invoice comes to by now', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  openTestDatabase();
  const invoice = await saveDocument({ total: 100, updated: new Date(0) });
  const payment = { remoteId: 'payment', paymentMode: PaymentModes.FLAT, paymentValue: 50 };
  render(
    <RawIntlProvider value={staticIntl}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen
              name="ManagePaymentScreen"
              component={ManagePaymentScreen as never}
              initialParams={{ invoice, payment: payment as RPayment }}
            />
          </Stack.Navigator>
        </NavigationContainer>
      </SafeAreaInsetsContext>
    </RawIntlProvider>,
  );
  const input = screen.getByLabelText('payment amount');
  fireEvent.change(input, { target: { value: '200' } });
  fireEvent.blur(input);
  expect(screen.queryByText('Amount cannot exceed $100.00')).not.toBeNull();
  const change = (total: number) =>
    act(async () => {
      await saveInvoice({ ...invoice, total, updated: new Date() });
      // Results are watched from the next turn on.
      await new Promise(resolve => setTimeout(resolve));
    });
  await change(300);
  expect(screen.queryByText(/Amount cannot exceed/)).toBeNull();
  await change(150);
  expect(screen.queryByText('Amount cannot exceed $150.00')).not.toBeNull();
});
