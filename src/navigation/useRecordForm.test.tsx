import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { IntlProvider } from 'react-intl';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { alertQueue } from '../components/dialogs/alertQueue';
import { TextField } from '../components/form';
import { clientMessages } from '../i18n/messages';
import { defaultClient, getClientByRemoteId, saveClient } from '../models/clients';
import { RClient } from '../models/database';
import { openTestDatabase } from '../models/database/testing';
import { useRecordForm } from './useRecordForm';
import type { FormNavigation } from './useScreenForm';

type Params = { List: undefined; Form: { onBack?: () => unknown } };
const Stack = createNativeStackNavigator<Params>();
const navigator = createNavigationContainerRef<Params>();
let ada: RClient;

function FormScreen({ navigation }: { navigation: FormNavigation }) {
  const { form } = useRecordForm<RClient, RClient, RClient>({
    navigation,
    type: RClient,
    opened: ada,
    toValues: client => client,
    deletionQuestion: clientMessages.deleteClientMessageGeneric,
    save: saveClient,
  });
  return (
    <>
      <TextField form={form} name="phone" accessibilityLabel="Phone" />
      <TextField form={form} name="fax" accessibilityLabel="Fax" />
    </>
  );
}

vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
afterEach(cleanup);
beforeEach(async () => {
  openTestDatabase();
  const client = { ...defaultClient(), billingName: 'Ada', phone: '1', fax: '1' };
  ada = await saveClient({ ...client, updated: new Date(0) });
  render(
    <IntlProvider locale="en">
      <NavigationContainer ref={navigator}>
        <Stack.Navigator>
          <Stack.Screen name="List">{() => <Text>List</Text>}</Stack.Screen>
          <Stack.Screen name="Form" component={FormScreen} />
        </Stack.Navigator>
      </NavigationContainer>
    </IntlProvider>,
  );
  await act(() => navigator.navigate('Form', {}));
});

const type = (label: string, value: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value } });
const elsewhere = (changes: Partial<RClient>) =>
  act(async () => {
    await saveClient({ ...ada, ...changes, updated: new Date(1) });
    // Results are watched from the next turn on.
    await new Promise(resolve => setTimeout(resolve));
  });
const leave = () => (navigator.getCurrentRoute()!.params as Params['Form']).onBack!();
const stored = () => getClientByRemoteId(ada.remoteId);

it('shows what others store until somebody types, and then stores no more than was typed', async () => {
  await elsewhere({ phone: '2' });
  expect(screen.getByLabelText<HTMLInputElement>('Phone').value).toBe('2');
  type('Fax', '');
  await elsewhere({ phone: '3', email: 'ada@example.com' });
  await act(async () => void (await leave()));
  expect(stored()).toMatchObject({ phone: '3', email: 'ada@example.com', fax: '' });
});

it.each([
  ['Delete', { deleted: true, phone: '1' }],
  ['Restore', { deleted: false, phone: '2', fax: '3' }],
])('asks before it brings back what was deleted elsewhere: %s', async (button, expected) => {
  type('Phone', '2');
  await elsewhere({ deleted: true });
  let leaving: unknown;
  await act(async () => {
    leaving = leave();
  });
  // Things may move on while the question shows.
  if (button === 'Restore') await elsewhere({ deleted: true, fax: '3' });
  await act(async () => {
    const { request, answer } = alertQueue.current()!;
    expect(request.message).toBe('Are you sure you want to delete this Client?');
    answer(request.buttons!.find(({ text }) => text === button)!);
    await leaving;
  });
  expect(stored()).toMatchObject(expected);
  expect(navigator.getCurrentRoute()?.name).toBe('List');
});

it('closes when what it shows is deleted elsewhere', async () => {
  await elsewhere({ deleted: true });
  expect(navigator.getCurrentRoute()?.name).toBe('List');
});
