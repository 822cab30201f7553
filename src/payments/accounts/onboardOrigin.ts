import { getActiveRouteName } from '../../seams/navigation';

/** Where in the app a way into online payments began: for the providers' pages and for events. */
export const OnboardOrigin = {
  mobileInvoiceEditor: 'mobile-invoice-editor',
  mobileEstimateEditor: 'mobile-estimate-editor',
  mobileSettings: 'mobile-settings',
  mobileOnboarding: 'mobile-onboarding',
  mobilePaymentsDashboard: 'mobile-payments-dashboard',
  onlinePaymentPreviewModal: 'online-payment-preview-modal',
  notDefined: 'not defined',
} as const;
export type OnboardOrigin = (typeof OnboardOrigin)[keyof typeof OnboardOrigin];

/** Whether payments are switched on for all documents from there, or for one. */
export const levelByOnboardOriginMap: Partial<Record<string, 'global' | 'invoice'>> = {
  [OnboardOrigin.mobileSettings]: 'global',
  [OnboardOrigin.mobileInvoiceEditor]: 'invoice',
};

const originOfRoute: Partial<Record<string, OnboardOrigin>> = {
  SettingsScreen: OnboardOrigin.mobileSettings,
  PaymentsWithPayments: OnboardOrigin.mobileOnboarding,
  Preview: OnboardOrigin.onlinePaymentPreviewModal,
  PaymentsScreen: OnboardOrigin.mobilePaymentsDashboard,
  PaymentsDashboardScreen: OnboardOrigin.mobilePaymentsDashboard,
  PaymentDashboardInitial: OnboardOrigin.mobilePaymentsDashboard,
  PaymentDashboardPending: OnboardOrigin.mobilePaymentsDashboard,
};

/** By the screen that the user is on just now. */
export const getOnboardingOrigin = (): OnboardOrigin =>
  originOfRoute[getActiveRouteName() ?? ''] ?? OnboardOrigin.mobileInvoiceEditor;
