import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { staticIntl } from '../../../i18n/staticIntl';
import * as pages from '../../../payments/accounts/providerPages';
import { getPaymentsRemindMeLater } from '../../../platform/keyValue';
import { PaymentsStep } from './PaymentsStep';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const Stack = createNativeStackNavigator();

it('goes on once the page for payments is open, or with a reminder for later', async () => {
  const goOn = vi.fn<() => void>();
  render(
    <RawIntlProvider value={staticIntl}>
      <SafeAreaProvider initialMetrics={metrics}>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen name="Payments">{() => <PaymentsStep onContinue={goOn} />}</Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </SafeAreaProvider>
    </RawIntlProvider>,
  );
  const press = (name: string) =>
    act(async () => void fireEvent.click(screen.getByRole('button', { name })));
  let open = () => undefined as void;
  vi.spyOn(pages, 'openLandingPage').mockReturnValue(
    new Promise(resolve => {
      open = resolve;
    }),
  );
  await press('Set Up Online Payments');
  expect(goOn).not.toHaveBeenCalled();
  await act(async () => open());
  expect(goOn).toHaveBeenCalledOnce();
  expect(await getPaymentsRemindMeLater()).toBeUndefined();

  await press('Remind Me Later');
  expect(goOn).toHaveBeenCalledTimes(2);
  expect(Number(await getPaymentsRemindMeLater())).toBeGreaterThan(0);
});
