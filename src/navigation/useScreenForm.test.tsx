import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { IntlProvider } from 'react-intl';
import { Text } from 'react-native';
import { afterEach, expect, it, vi } from 'vitest';
import { alertQueue } from '../components/dialogs/alertQueue';
import { TextField } from '../components/form';
import { type FormNavigation, useScreenForm } from './useScreenForm';

const records = vi.hoisted(() => ({ generation: 1 }));
vi.mock('../models/database', async original => ({
  ...(await original<object>()),
  realm: () => records,
}));

type Params = { List: undefined; Form: { onBack?: () => unknown } };
const Stack = createNativeStackNavigator<Params>();
const save = vi.fn<(values: { name: string }) => unknown>();

function FormScreen({ navigation }: { navigation: FormNavigation }) {
  const form = useScreenForm({ navigation, getInitialValues: () => ({ name: '' }), save });
  return <TextField form={form} name="name" accessibilityLabel="Name" />;
}

vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
afterEach(() => {
  cleanup();
  save.mockReset();
});

/** A form above a list, with something typed into it. */
async function typeInto() {
  const navigator = createNavigationContainerRef<Params>();
  const goBack = vi.fn<() => void>(() => navigator.goBack());
  const open = () => act(() => navigator.navigate('Form', { onBack: goBack }));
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
  await open();
  // The second half of a double tap.
  await open();
  fireEvent.change(screen.getByLabelText('Name'), { target: { value: 'Ada' } });
  const pressBack = (times = 1) =>
    act(async () => {
      const params = navigator.getCurrentRoute()?.params as Params['Form'] | undefined;
      await Promise.all(Array.from({ length: times }, () => params?.onBack?.()));
    });
  return { navigator, pressBack, routeName: () => navigator.getCurrentRoute()?.name };
}

it('saves once on leaving, however often the screen was opened and left', async () => {
  const { pressBack, routeName } = await typeInto();
  await pressBack(2);
  expect(save).toHaveBeenCalledExactlyOnceWith({ name: 'Ada' });
  expect(routeName()).toBe('List');
});

it('leaves by Enter, but not by the one that takes a Japanese word in Safari', async () => {
  const { routeName } = await typeInto();
  const press = (more = {}) =>
    act(async () => {
      fireEvent.keyDown(screen.getByLabelText('Name'), { key: 'Enter', ...more });
      await new Promise(resolve => setTimeout(resolve));
    });
  await press({ keyCode: 229 });
  expect(routeName()).toBe('Form');
  await press();
  expect(routeName()).toBe('List');
});

it('stays open and says so when nothing could be stored', async () => {
  save.mockRejectedValueOnce(new Error('The disk is full'));
  const { pressBack, routeName } = await typeInto();
  await pressBack();
  expect(alertQueue.current()?.request.message).toBe('The disk is full');
  expect(routeName()).toBe('Form');
  await pressBack();
  expect(routeName()).toBe('List');
});

it('saves what is taken away without asking, but not into the next account', async () => {
  const first = await typeInto();
  act(() => first.navigator.reset({ index: 0, routes: [{ name: 'List' }] }));
  expect(save).toHaveBeenCalledExactlyOnceWith({ name: 'Ada' });
  cleanup();
  save.mockReset();

  const second = await typeInto();
  records.generation += 1;
  act(() => second.navigator.reset({ index: 0, routes: [{ name: 'List' }] }));
  expect(save).not.toHaveBeenCalled();
});
