import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { enableScreens } from 'react-native-screens';
import type { RouteName, RouteParams } from './routes';
import { registeredScreen } from './screenRegistry';
import {
  ClientsNavigator,
  EstimatesNavigator,
  ExpenseListNavigator,
  InvoicesNavigator,
  ItemsNavigator,
  PaymentsNavigator,
  ReportsNavigator,
  SettingsNavigator,
  WelcomeV2Navigator,
} from './stacks';
import { createSwitchNavigator } from './SwitchNavigator';
import { CustomTabBar } from './tabBar/CustomTabBar';

// In browsers this takes the tabs behind the shown one out of sight and out of the tab order.
enableScreens();

const Tabs = createBottomTabNavigator<RouteParams>();

export const AppNavigator = () => (
  <Tabs.Navigator
    initialRouteName="Invoices"
    backBehavior="initialRoute"
    screenOptions={{ headerShown: false }}
    tabBar={({ state, navigation }) => <CustomTabBar state={state} navigation={navigation} />}
  >
    <Tabs.Screen name="Invoices" component={InvoicesNavigator} />
    <Tabs.Screen name="Estimates" component={EstimatesNavigator} />
    <Tabs.Screen name="Clients" component={ClientsNavigator} />
    <Tabs.Screen name="Expenses" component={ExpenseListNavigator} />
    <Tabs.Screen name="Reports" component={ReportsNavigator} />
    <Tabs.Screen name="Items" component={ItemsNavigator} />
    <Tabs.Screen name="Payments" component={PaymentsNavigator} />
  </Tabs.Navigator>
);

const AppStack = createNativeStackNavigator<RouteParams>();

export const AppStackNavigator = () => (
  <AppStack.Navigator initialRouteName="App" screenOptions={{ headerShown: false }}>
    <AppStack.Screen name="App" component={AppNavigator} />
    <AppStack.Screen name="Settings" component={SettingsNavigator} />
  </AppStack.Navigator>
);

const Root = createSwitchNavigator<RouteParams>();

const Nothing = () => null;
const registered = (name: RouteName) =>
  (registeredScreen(name)?.screen ?? Nothing) as ComponentType;

export const RootNavigator = () => (
  <Root.Navigator initialRouteName="Loading">
    <Root.Screen name="Loading" component={registered('Loading')} />
    <Root.Screen name="WelcomeV2" component={WelcomeV2Navigator} />
    <Root.Screen name="App" component={AppStackNavigator} />
    <Root.Screen name="Migration" component={registered('Migration')} />
  </Root.Navigator>
);
