import { DocTypes } from '../i18n/constants/docTypes';
import { createStack } from './createStack';
import { getStackNavigatorConfigForDocType, stackNavigatorConfig } from './stackConfig';

const documentRoutes = [
  'InvoiceNavigator',
  'ClientSelectionScreen',
  'NewClientScreen',
  'InvoiceClientScreen',
  'ItemListScreen',
  'InvoiceItemScreen',
  'InvoiceTaxesScreen',
  'InvoiceSignatureScreen',
  'InvoiceNotesScreen',
  'InvoiceBusinessInfoScreen',
  'PaymentInstructionsScreen',
  'InvoiceInfoScreen',
  'ManagePaymentScreen',
  'ManageHistoricalPaymentScreen',
  'InvoiceEmailScreen',
  'InvoicePaymentsScreen',
  'PaymentSchedulingScreen',
  'InvoicePaymentScreen',
  'InvoicePhotoScreen',
  'InvoiceDiscountScreen',
  'InvoiceDepositScreen',
  'InvoiceTemplateNavigator',
  'PaymentsScreen',
  'DocVersionPreviewScreen',
  'InvoicePaymentMethodSelectorScreen',
] as const;

export const InvoicesNavigator = createStack(['InvoicesListNavigator', ...documentRoutes], () =>
  getStackNavigatorConfigForDocType(DocTypes.DOCTYPE_INVOICE),
);

export const EstimatesNavigator = createStack(['EstimatesListNavigator', ...documentRoutes], () =>
  getStackNavigatorConfigForDocType(DocTypes.DOCTYPE_ESTIMATE),
);

export const SettingsNavigator = createStack([
  'SettingsScreen',
  'AboutScreen',
  'ItemListScreen',
  'ItemScreen',
  'InvoiceNumberScreen',
  'BusinessInfoScreen',
  'ConsumerFinancingScreen',
  'PaymentInstructionsScreen',
  'InvoiceTaxesScreen',
  'LocaleScreen',
  'DefaultNotesScreen',
  'DefaultEmailScreen',
  'ReferralScreen',
  'SignUpV2Screen',
  'LoginV2',
  'ResetPassword',
  'ParseSettingsScreen',
  'FlagsScreen',
  'AsyncStorageScreen',
  'RenameFieldsScreen',
  'PaymentsScreen',
  'PaymentMethodSelectorScreen',
  'InvoiceTemplateNavigator',
  'PaymentsConfirm',
  'TarnikLandingScreen',
  'TarnikWebviewScreen',
]);

export const ItemsNavigator = createStack(['ItemListScreen', 'ItemScreen']);
export const ClientsNavigator = createStack([
  'ClientListScreen',
  'ClientScreen',
  'ClientStatementScreen',
]);
export const ExpenseListNavigator = createStack([
  'ExpenseListScreen',
  'ExpenseScreen',
  'ExpensePhotoScreen',
]);
export const ReportsNavigator = createStack(['ReportsScreen']);

/** Its first screen only sends the user on; it is registered as "Payments", apart from the settings page of its name. */
export const PaymentsNavigator = createStack(
  [
    'PaymentsScreen',
    'PaymentDashboardTabsStripeAndPaypal',
    'PaymentDashboardTabsOnlyStripe',
    'PaymentDashboardTabsOnlyPayPal',
    'PaymentDashboardInitial',
    'PaymentDashboardPending',
    'PaymentDashboardRejected',
    'PaymentDashboardRestricted',
  ],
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
