import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { RouteName, RouteParams } from './routes';
import { registeredDocumentForms, registeredScreen, useRegisteredScreens } from './screenRegistry';
import { stackNavigatorConfig } from './stackConfig';

type Config = { screenOptions: NativeStackNavigationOptions; initialParams?: object };

/** Stands in for a screen whose code is still on its way. */
const Unregistered = () => null;
const unregistered = { title: '' };

/** Lets several documents lie above each other, each with its own route. */
const documentId = ({ params }: { params?: object }) => (params as { id?: string } | undefined)?.id;

/** A stack of registered screens. The first name is the first screen; it alone gets the initial parameters. */
export function createStack(
  names: readonly [RouteName, ...RouteName[]],
  getConfig: () => Config = stackNavigatorConfig,
  registeredAs: Partial<Record<RouteName, RouteName>> = {},
): ComponentType {
  const Stack = createNativeStackNavigator<RouteParams>();
  return function StackNavigator() {
    useRegisteredScreens();
    const { screenOptions, initialParams } = getConfig();
    const forms = names.includes('InvoiceNavigator') ? registeredDocumentForms() : [];
    return (
      <Stack.Navigator screenOptions={screenOptions} initialRouteName={names[0]}>
        {[...names, ...forms].map((name, index) => {
          const registered = registeredScreen(registeredAs[name] ?? name);
          return (
            <Stack.Screen
              key={name}
              name={name}
              component={(registered?.screen ?? Unregistered) as ComponentType}
              options={registered ? (registered.options as object | undefined) : unregistered}
              initialParams={index === 0 ? (initialParams as RouteParams[typeof name]) : undefined}
              getId={name === 'InvoiceNavigator' ? documentId : undefined}
            />
          );
        })}
      </Stack.Navigator>
    );
  };
}
