import { DocTypes } from '../domain/docTypes';
import {
  clientRoutes,
  expenseRoutes,
  itemRoutes,
  paymentDashboards,
  settingsRoutes,
} from './routeGroups';
import type { RouteName } from './routes';

/** Names from the root down to a route. */
export type RoutePath = readonly RouteName[];

const tabs = ['App', 'App'] as const;
const settings = ['App', 'Settings'] as const;

const homes = new Map<RouteName, RoutePath>();
const settle = (home: RoutePath, names: readonly RouteName[]) => {
  for (const name of names) if (!homes.has(name)) homes.set(name, [...home, name]);
};

settle([], ['Loading', 'Migration']);
settle(
  ['WelcomeV2'],
  ['WelcomeV2', 'OnboardingV2WithPayments', 'OnboardingV2', 'WelcomeLoginV2', 'WelcomeSignUpV2'],
);
settle(['App'], ['App', 'Settings']);
settle(tabs, ['Invoices', 'Estimates', 'Clients', 'Expenses', 'Reports', 'Items', 'Payments']);
settle([...tabs, 'Invoices'], ['InvoicesListNavigator']);
settle([...tabs, 'Invoices', 'InvoicesListNavigator'], ['AllInvoices', 'Outstanding', 'Paid']);
settle([...tabs, 'Estimates'], ['EstimatesListNavigator']);
settle([...tabs, 'Estimates', 'EstimatesListNavigator'], ['AllEstimates', 'Open', 'Closed']);
settle([...tabs, 'Clients'], clientRoutes);
settle([...tabs, 'Expenses'], expenseRoutes);
settle([...tabs, 'Reports'], ['ReportsScreen']);
settle([...tabs, 'Items'], itemRoutes);
settle([...tabs, 'Payments'], paymentDashboards);
settle(settings, settingsRoutes);

type Target = { path: RoutePath; params?: object };

type Nested = { screen?: unknown; params?: object };

/** Parameters that only name a nested screen say where to go, not what to show there. */
const namesNestedScreen = (
  params: object | undefined,
): params is { screen: RouteName; params?: object } =>
  typeof (params as Nested | undefined)?.screen === 'string' &&
  Object.keys(params ?? {}).every(key => key === 'screen' || key === 'params');

/** Where a route lives when no navigator at hand holds it. */
export function homeOf(name: RouteName, params?: object): Target {
  const docType = (params as { docType?: unknown } | undefined)?.docType;
  const documents: RoutePath = [
    ...tabs,
    docType === DocTypes.DOCTYPE_ESTIMATE ? 'Estimates' : 'Invoices',
  ];
  let path = homes.get(name) ?? [...documents, name];
  let rest = params;
  while (namesNestedScreen(rest)) {
    // "App" and "WelcomeV2" name both a root route and the first one inside it.
    const replacesFirst =
      path.length === 2 &&
      path[0] === path[1] &&
      (path[0] === 'WelcomeV2' || rest.screen === 'App' || rest.screen === 'Settings');
    path = [...(replacesFirst ? path.slice(0, 1) : path), rest.screen];
    rest = rest.params;
  }
  return { path, params: rest };
}
