import type { NavigationProp, RouteProp } from '@react-navigation/native';
import type {
  NativeStackNavigationOptions,
  NativeStackNavigationProp,
} from '@react-navigation/native-stack';
import type { DocTypes } from '../domain/docTypes';
import type {
  RClient,
  RExpense,
  RInvoice,
  RInvoicePayment,
  RItem,
  RPayment,
  RPhoto,
} from '../models/database/records';
import type { PaymentMethodRecord } from '../payments/accounts/paymentMethods';
import type { SuppressedProviders } from '../payments/kit/documentMethods';

/** Screens with a form put here what leaving them means; header button and back key both run it. */
export type WithBack = { onBack?: () => unknown };

/** Which nested screen to open first. */
type Nested = { screen?: string; params?: object } | undefined;

type Answer = unknown;

/** The header menu of a document reads these; the document container writes them. */
type DocumentActions = {
  onOpenIn?: () => Answer;
  onShare?: () => Answer;
  onPrint?: () => Answer;
  onGetLink?: () => Answer;
  onDuplicate?: () => Answer;
  onDelete?: () => Answer;
  onMakeInvoice?: () => Answer;
  onMakeEstimate?: () => Answer;
  onMarkPaid?: () => Answer;
  onMarkUnpaid?: () => Answer;
  onSaveVersion?: () => Promise<unknown>;
  invoicePaidStatus?: string;
};

export type DocumentRouteParams = {
  docType: DocTypes;
  /** Absent for a new document. */
  id?: string;
  title?: string;
  withInvoiceOnboarding?: boolean;
  convertedDocType?: boolean;
  convertedDocId?: string;
  /** The tab to open first: "Edit", "Preview" or "History". */
  screen?: string;
};

type DocumentTab = {
  tab?: string;
  documentPaymentMethods?: unknown[];
  documentId?: string;
} & WithBack;

type ListTab = { tab?: string; docType?: DocTypes } | undefined;

type BusinessInfoParams =
  ({ businessInfo?: object; onSubmit?(values: object): Answer } & WithBack) | undefined;

type LoginParams = { initialEmail?: string; action?: string } | undefined;

/** The forms of the editor. Each screen adds itself, with its parameters. */
export interface EditorFormParams {}

/**
 * Every route of the app with what it is given. Some names stand in several stacks; a navigation by
 * name is taken by the nearest navigator that holds it. A screen's own parameters are kept in its row.
 */
export type RouteParams = Pick<EditorFormParams, keyof EditorFormParams> & {
  // The root, one at a time
  Loading: undefined;
  WelcomeV2: Nested;
  App: Nested;
  Migration: undefined;

  // Above the tabs
  Settings: Nested;

  // Tabs
  Invoices: Nested;
  Estimates: Nested;
  Clients: Nested;
  Expenses: Nested;
  Reports: Nested;
  Items: Nested;
  Payments: Nested;

  // Documents
  InvoicesListNavigator: { docType?: DocTypes; screen?: string; params?: object } | undefined;
  EstimatesListNavigator: { docType?: DocTypes; screen?: string; params?: object } | undefined;
  AllInvoices: ListTab;
  Outstanding: ListTab;
  Paid: ListTab;
  AllEstimates: ListTab;
  Open: ListTab;
  Closed: ListTab;
  InvoiceNavigator: DocumentRouteParams & DocumentActions & WithBack;
  Edit: DocumentTab;
  Preview: DocumentTab;
  History: DocumentTab;
  ClientSelectionScreen: { onSelectClient?: (client: RClient) => Answer } | undefined;
  NewClientScreen: { onSubmit: (client: RClient) => Answer; addToInvoice?: boolean } & WithBack;
  ItemListScreen:
    | { addToInvoice?: boolean; onSelectItem?: (item: RItem) => Answer; comeFromSettings?: boolean }
    | undefined;
  InvoiceTaxesScreen: ({ taxes?: object; onSubmit?(taxes: object): Answer } & WithBack) | undefined;
  InvoiceSignatureScreen: {
    docType: DocTypes;
    invoiceRemoteId: string;
    signature: string;
    onSave: (remoteId: string) => Answer;
    onDelete: () => Answer;
  };
  InvoiceBusinessInfoScreen: BusinessInfoParams;
  PaymentInstructionsScreen:
    | ({ paymentInstructions?: object; onSubmit?: () => Answer } & WithBack)
    | undefined;
  ManagePaymentScreen: { invoice: RInvoice; isDeposit?: boolean; payment?: RPayment } & WithBack;
  ManageHistoricalPaymentScreen: {
    invoice: RInvoice;
    isDeposit?: boolean;
    payment?: RPayment;
  } & WithBack;
  InvoiceEmailScreen: { invoiceRemoteId: string; docType: DocTypes; emailType: string } & WithBack;
  InvoicePaymentsScreen: {
    invoice: RInvoice;
    /** Given the new list and the one that it was made from. */
    onSubmit: (payments: RInvoicePayment[], known: RInvoicePayment[]) => Promise<RInvoice>;
    /** What the form of one payment held when it was cut short; it opens again. */
    typed?: object;
  } & WithBack;
  /** The open document as it stands now: its total may change meanwhile. */
  PaymentSchedulingScreen: { getInvoice: () => RInvoice };
  InvoicePaymentScreen: {
    payment: Partial<RInvoicePayment> & { index?: number };
    onSubmit: (payment: RInvoicePayment & { index?: number }) => Answer;
    onDelete: (payment: RInvoicePayment & { index?: number }, goBack: boolean) => Answer;
  } & WithBack;
  InvoiceTemplateNavigator: {
    color: string;
    /** `TemplateCodes` */
    template: number;
    /** What leaving hands over while nothing was changed. */
    selectedColor?: string;
    selectedTemplate?: number;
    onBack(color?: string, template?: number): unknown;
  };
  DocVersionPreviewScreen: { versionId: string; invoiceRemoteId: string; createdAt: string };
  InvoicePaymentMethodSelectorScreen: {
    invoiceRemoteId?: string;
    /** The document's id in the backend, where it is known. */
    documentId?: string;
    suppressedProviders?: SuppressedProviders;
    documentPaymentMethods?: PaymentMethodRecord[];
    /** Stores a document that was never saved. */
    saveInvoice?: () => Promise<void>;
    onGoBackFromInvoicePaymentMethodSelector?: (methods: PaymentMethodRecord[]) => void;
  } & WithBack;

  // Clients, items, expenses, reports
  ClientListScreen: undefined;
  ClientScreen: {
    /** A new one was never saved. */
    client: Omit<RClient, 'updated'> & { updated: Date | null };
    onSubmit: (client: RClient) => Answer;
    onDelete?: (remoteId: string, goBack: boolean) => Answer;
    onMakeInvoice?: (remoteId: string, docType: DocTypes) => Answer;
    onNewStatement?: () => Answer;
  } & WithBack;
  ClientStatementScreen: { remoteId: string };
  ItemScreen: {
    /** A new one has no name and rate yet. */
    item: Partial<RItem> & Pick<RItem, 'remoteId'>;
    newItem?: boolean;
    onSubmit: (item: RItem, kind: 'CREATE' | 'EDIT') => Answer;
    onDelete?: (remoteId: string, goBack: boolean) => Answer;
  } & WithBack;
  ExpenseListScreen: undefined;
  ExpenseScreen: {
    expense?: RExpense;
    onDelete: (id: string, goBack: boolean) => Answer;
  } & WithBack;
  ExpensePhotoScreen: { expensePhoto: RPhoto };
  ReportsScreen: { tab?: string; refresh?: () => void } | undefined;

  // Payments
  PaymentsScreen: Record<string, unknown> | undefined;
  PaymentDashboardTabsStripeAndPaypal: undefined;
  PaymentDashboardTabsOnlyStripe: undefined;
  PaymentDashboardTabsOnlyPayPal: undefined;
  PaymentDashboardInitial: undefined;
  PaymentDashboardPending: undefined;
  PaymentDashboardRejected: undefined;
  PaymentDashboardRestricted: undefined;

  // Settings
  SettingsScreen: undefined;
  AboutScreen: undefined;
  InvoiceNumberScreen: ({ onSubmit?(): Answer } & WithBack) | undefined;
  BusinessInfoScreen: BusinessInfoParams;
  ConsumerFinancingScreen: ({ acornFinancing?: boolean } & WithBack) | undefined;
  LocaleScreen: WithBack | undefined;
  DefaultNotesScreen: WithBack | undefined;
  DefaultEmailScreen: WithBack | undefined;
  ReferralScreen: { source?: string } | undefined;
  SignUpV2Screen: undefined;
  LoginV2: LoginParams;
  ResetPassword: { initialEmail?: string } | undefined;
  ParseSettingsScreen: undefined;
  FlagsScreen: undefined;
  AsyncStorageScreen: undefined;
  RenameFieldsScreen: WithBack | undefined;
  PaymentMethodSelectorScreen: Record<string, unknown> | undefined;
  PaymentsConfirm: Record<string, unknown> | undefined;
  TarnikLandingScreen: undefined;
  TarnikWebviewScreen: Record<string, unknown> | undefined;

  // Welcome
  OnboardingV2WithPayments: Nested;
  OnboardingV2: Nested;
  WelcomeLoginV2: LoginParams;
  WelcomeSignUpV2: undefined;
};

export type RouteName = keyof RouteParams;

export type ScreenNavigation<Name extends RouteName = RouteName> = NativeStackNavigationProp<
  RouteParams,
  Name
>;

/** What a screen of the route is drawn with. */
export type ScreenProps<Name extends RouteName> = {
  navigation: ScreenNavigation<Name>;
  route: RouteProp<RouteParams, Name>;
};

/** A screen's header: a record, or a function of its route. Texts are formatted here, when read. */
export type ScreenOptions<Name extends RouteName> =
  NativeStackNavigationOptions | ((props: ScreenProps<Name>) => NativeStackNavigationOptions);

export type AnyNavigation = NavigationProp<RouteParams>;

declare global {
  namespace ReactNavigation {
    // Gives `useNavigation` the app's routes.
    interface RootParamList extends RouteParams {}
  }
}
