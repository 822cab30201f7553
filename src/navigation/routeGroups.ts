/** Screens of the stack behind the settings button. */
export const settingsRoutes = [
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
] as const;

export const clientRoutes = ['ClientListScreen', 'ClientScreen', 'ClientStatementScreen'] as const;
export const expenseRoutes = ['ExpenseListScreen', 'ExpenseScreen', 'ExpensePhotoScreen'] as const;
export const itemRoutes = ['ItemListScreen', 'ItemScreen'] as const;

/** What the tab of online payments shows, by the state of the user's accounts. */
export const paymentDashboards = [
  'PaymentDashboardTabsStripeAndPaypal',
  'PaymentDashboardTabsOnlyStripe',
  'PaymentDashboardTabsOnlyPayPal',
  'PaymentDashboardInitial',
  'PaymentDashboardPending',
  'PaymentDashboardRejected',
  'PaymentDashboardRestricted',
] as const;
