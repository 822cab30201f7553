import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen, waitFor } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { staticIntl } from '../../i18n/staticIntl';
import { openTestDatabase } from '../../models/database/testing';
import { saveInvoice } from '../../models/documents/record';
import { saveDocument } from '../../models/documents/testing';
import { InvoiceEmailScreen } from './InvoiceEmailScreen';

const Stack = createNativeStackNavigator();

it('names what is open by now, also when the client pays while an e-mail is being written', async () => {
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  openTestDatabase();
  const invoice = await saveDocument({
    items: [{ remoteId: 'line', code: 'Wall', quantity: 1, rate: 100 }],
    client: { remoteId: 'client', name: 'Anna', email: 'anna@example.com' },
  });
  render(
    <RawIntlProvider value={staticIntl}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen
              name="InvoiceEmailScreen"
              component={InvoiceEmailScreen as never}
              initialParams={{
                invoiceRemoteId: invoice.remoteId,
                docType: 0,
                emailType: 'invoice',
              }}
            />
          </Stack.Navigator>
        </NavigationContainer>
      </SafeAreaInsetsContext>
    </RawIntlProvider>,
  );
  const balance = () => screen.getByTestId('invoiceEmailBalance').textContent;
  expect(balance()).toBe('$100.00');
  await act(async () => void (await saveInvoice({ ...invoice, payments: [{ amount: 30 }] })));
  await waitFor(() => expect(balance()).toBe('$70.00'));
});
