import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { expect, it, vi } from 'vitest';
import { staticIntl } from '../../../i18n/staticIntl';
import * as tokens from '../../../payments/accounts/serviceTokens';
import { StripeConnectTransactions } from './StripeTabs';

// The page itself comes from Stripe's service.
vi.mock('./StripePage', () => ({ StripePage: () => 'Transactions' }));

it('keeps the page that came when an earlier question for it fails at last', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const early = Promise.withResolvers<string>();
  vi.spyOn(tokens, 'getStripeToken').mockReturnValueOnce(early.promise).mockResolvedValue('token');
  const navigation = createNavigationContainerRef<{ Tab: undefined; Other: undefined }>();
  const Stack = createNativeStackNavigator<{ Tab: undefined; Other: undefined }>();
  render(
    <RawIntlProvider value={staticIntl}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="Tab" component={StripeConnectTransactions} />
          <Stack.Screen name="Other">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </RawIntlProvider>,
  );
  act(() => navigation.navigate('Other'));
  act(() => navigation.goBack());
  await screen.findByText('Transactions');
  await act(async () => early.reject(new Error('after timeout')));
  expect(screen.queryByText('Transactions')).toBeTruthy();
});
