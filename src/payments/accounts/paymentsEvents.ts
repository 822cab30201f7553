import { trackEvent } from '../../diagnostics/trackEvent';

// The analytics service knows these words; they are sent exactly so.

export enum PaymentsEvent {
  PAYMENTS_CTA = 'payments-cta',
  PAYMENTS_VIEWED = 'payments-viewed',
}

/** Providers as events name them. */
export enum PaymentProvider {
  paypal = 'PayPal',
  stripe = 'Stripe',
}

export enum PaymentsFeature {
  EMPATHIZE_PP_PAYMENTS = 'empathize-paypal-payments',
  PP_ONBOARDING_TOGGLE = 'paypal-onboarding-toggle',
  PAYMENTS_REMINDER_PROMPT = 'payments-reminder-prompt',
  PAYMENTS_QR_CODE_PROMPT = 'payments-qr-code-prompt',
  PAYMENTS_UNBRANDED_UPGRADE_PROMPT = 'payments-unbranded-upgrade-prompt',
  PAYPAL_REDESIGN = 'paypal-redesign',
}

export enum PaymentsHolder {
  INVOICE_EDITOR = 'invoice-editor',
  SETTINGS = 'settings',
  ESTIMATE = 'estimate',
  PAYMENTS_INSTRUCTION = 'payments-instruction',
}

export enum PaymentsEventAction {
  OPEN = 'open',
  CLICK = 'click',
  CLOSE = 'close',
  TOGGLE_ON = 'toggle-on',
  TOGGLE_OFF = 'toggle-off',
}

export enum PaymentsEventType {
  BOX = 'box',
  MODAL = 'modal',
}

export enum PaymentsCtaName {
  LEARN_MORE = 'learn-more',
  CONNECT_PP_ACCOUNT = 'connect-paypal-account',
  CREATE_PP_ACCOUNT = 'create-paypal-account',
  ACCEPT_ONLINE_PAYMENT = 'accept-online-payment',
  DISMISS_BUTTON = 'dismiss-button',
  DISMISS_OUTSIDE_MODAL = 'dismiss-outside-modal',
  GET_STARTED_BUTTON = 'get-started-button',
  ENABLE_QR_CODE_BUTTON = 'enable-qr-code-button',
  ONLINE_PAYMENT_PREVIEW = 'online-payment-preview',
  ONLINE_PAYMENT_PREVIEW_MODAL_CLOSE = 'online-payment-preview-modal-close',
  ONLINE_PAYMENT_PREVIEW_MODAL_CTA = 'online-payment-preview-modal-cta',
  ONLINE_PAYMENT_LINK = 'online-payment-link',
}

export enum PaymentsCtaType {
  LINK = 'link',
  BUTTON = 'button',
  TOGGLE = 'toggle',
}

export enum PaymentsCtaAction {
  CLICKED = 'clicked',
}

export enum PaymentEventComponent {
  // The providers' boxes in the settings and in the editor
  tileInitial = 'tile-initial',
  tilePending = 'tile-pending',
  tilePendingVerification = 'tile-pending-verification',
  tileOnboarded = 'tile-onboarded',
  tileOnboardedEmailVerified = 'tile-onboarded-email-verified',
  tileGlobalEnabled = 'tile-global-enabled',
  tileGlobalDisabled = 'tile-global-disabled',
  tileEnabledInvoiceAccepting = 'tile-enabled-invoice-accepting',
  tileDisabledInvoiceAccepting = 'tile-disabled-invoice-accepting',
  tileCurrencyMismatchFix = 'tile-currency-mismatch-fix',
  tileClosed = 'tile-closed',
  tileRejected = 'tile-rejected',
  tileRestricted = 'tile-restricted',
  tileRestrictedSoon = 'tile-restricted-soon',
  tilePaypalACHUpgrade = 'tile-paypal-ach-upgrade',
  tilePaymentMethodSelector = 'tile-payment-method-selector',
  // Modals shown or started
  modalLearnMore = 'modal-learn-more',
  modalLearnMoreOnboardStart = 'modal-learn-more-onboardStart',
  modalInitial = 'modal-initial',
  modalPending = 'modal-pending',
  modalPendingVerification = 'modal-pending-verification',
  modalOnboarded = 'modal-onboarded',
  modalOnboardedEmailVerified = 'modal-onboarded-email-verified',
  modalEnabling = 'modal-enabling',
  modalCurrencyMismatchFix = 'modal-currency-mismatch-fix',
  /** The modal of a closed PayPal account */
  modalClosed = 'modal-closed',
  modalPaypalACHUpgrade = 'modal-paypal-ach-upgrade',
  // Modals closed
  modalLearnMoreClose = 'modal-learn-more-close',
  modalCloseInitial = 'modal-close-initial',
  modalClosePending = 'modal-close-pending',
  modalClosePendingVerification = 'modal-close-pending-verification',
  modalCloseOnboarded = 'modal-close-onboarded',
  modalCloseOnboardedEmailVerified = 'modal-close-onboarded-email-verified',
  modalEnablingClose = 'modal-enabling-close',
  modalCurrencyMismatchFixClose = 'modal-currency-mismatch-fix-close',
  modalCloseClosed = 'modal-close-closed',
  modalClosePaypalACHUpgrade = 'modal-close-paypal-ach-upgrade',
  // Links and actions
  managePaymentSettings = 'manage-payment-settings',
  learnMore = 'learn-more',
  tos = 'tos',
  contactSupport = 'contact-support',
  manageAccount = 'manage-account',
  manageAccountPendingVerification = 'manage-account-pending-verification',
  // Pages of the payments tab
  stripePaymentsTab = 'stripe-payments-tab',
  stripePayoutsTab = 'stripe-payouts-tab',
  paypalPaymentsTab = 'paypal-payments-tab',
}

type Properties = Record<string, unknown>;

const tracker =
  (name: PaymentsEvent) =>
  (meta: Properties): void =>
    void trackEvent({ name, meta });

export const trackPaymentsCtaEvent = tracker(PaymentsEvent.PAYMENTS_CTA);
export const trackPaymentsOnboardingEvent = trackPaymentsCtaEvent;
export const trackPaymentsViewedEvent = tracker(PaymentsEvent.PAYMENTS_VIEWED);

export const trackPaymentsQRCodeEvent = ({ ctaName }: { ctaName: PaymentsCtaName }): void =>
  trackPaymentsCtaEvent({
    feature: PaymentsFeature.PAYMENTS_QR_CODE_PROMPT,
    action: PaymentsCtaAction.CLICKED,
    ctaName,
  });

interface InitialEvent {
  paymentsHolder: PaymentsHolder;
  ctaName: PaymentsCtaName;
  ctaType: PaymentsCtaType;
  feature: PaymentsFeature;
}

export const trackInitialEvent = ({
  feature,
  paymentsHolder,
  ctaName,
  ctaType,
}: InitialEvent): void =>
  trackPaymentsCtaEvent({
    feature,
    action: PaymentsCtaAction.CLICKED,
    paymentsHolder,
    ctaName,
    ctaType,
    // Null is a value there: the user has no PayPal status yet.
    paypalStatus: null,
  });
