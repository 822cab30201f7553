import { DocTypes } from '../domain/docTypes';
import { createStack } from './createStack';
import {
  clientRoutes,
  expenseRoutes,
  itemRoutes,
  paymentDashboards,
  settingsRoutes,
} from './routeGroups';
import { getStackNavigatorConfigForDocType, stackNavigatorConfig } from './stackConfig';

/** Beside these, a document's stack holds the editor's forms, which register themselves. */
const documentRoutes = [
  'InvoiceNavigator',
  'ClientSelectionScreen',
  'ItemListScreen',
  'InvoiceSignatureScreen',
  'PaymentInstructionsScreen',
  'ManagePaymentScreen',
  'ManageHistoricalPaymentScreen',
  'InvoiceEmailScreen',
  'InvoicePaymentsScreen',
  'PaymentSchedulingScreen',
  'InvoicePaymentScreen',
  'InvoiceTemplateNavigator',
  'PaymentsScreen',
  'PaymentsConfirm',
  'DocVersionPreviewScreen',
  'InvoicePaymentMethodSelectorScreen',
] as const;

export const InvoicesNavigator = createStack(['InvoicesListNavigator', ...documentRoutes], () =>
  getStackNavigatorConfigForDocType(DocTypes.DOCTYPE_INVOICE),
);

export const EstimatesNavigator = createStack(['EstimatesListNavigator', ...documentRoutes], () =>
  getStackNavigatorConfigForDocType(DocTypes.DOCTYPE_ESTIMATE),
);

export const SettingsNavigator = createStack(settingsRoutes);

export const ItemsNavigator = createStack(itemRoutes);
export const ClientsNavigator = createStack(clientRoutes);
export const ExpenseListNavigator = createStack(expenseRoutes);
export const ReportsNavigator = createStack(['ReportsScreen']);

/** Its first screen only sends the user on; it is registered as "Payments", apart from the settings page of its name. */
export const PaymentsNavigator = createStack(
  ['PaymentsScreen', ...paymentDashboards],
  stackNavigatorConfig,
  { PaymentsScreen: 'Payments' },
);

export const WelcomeV2Navigator = createStack(
  [
    'WelcomeV2',
    'OnboardingV2WithPayments',
    'OnboardingV2',
    'WelcomeLoginV2',
    'WelcomeSignUpV2',
    'ResetPassword',
  ],
  () => ({
    screenOptions: {
      ...stackNavigatorConfig().screenOptions,
      headerShown: false,
      gestureEnabled: true,
    },
  }),
);
