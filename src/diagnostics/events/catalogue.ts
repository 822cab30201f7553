// The vocabulary that the mobile app, the web app and the servers share when they report events.

/** Whose events they are. */
export enum EventOwnedBy {
  Growth = 'Growth',
  Mobile = 'Mobile',
  Payments = 'Payments',
  Web = 'Web',
  Unassigned = 'Unassigned',
}

interface EventDescription {
  description: string;
  ownedBy: [EventOwnedBy];
}

const names = (text: string) => text.trim().split(/\s+/);

/** Sent by the web app and the mobile app */
const shared = names(`
  acorn-toggle-financing-settings payments-cta payments-landing-page payments-viewed
  account-source advocate-action app-rate app-rate-show app-review banner color-selected
  create-guest-account csv-export error estimate-to-invoice expense-action invoice-complete
  invoice-create invoice-email invoice-item-remove invoice-photo invoice-print
  invoice-signature-save invoice-to-estimate item-create item-delete item-update logout
  onboarding-finish onboarding-start onboarding-step save-review-link signup surcharge-turned-on
  template-selected toggle-request-review user-signature validation-error warning
`);
/** About online payments, on the web */
const webPayments = names(`
  payments-screen payment-modal-viewed payments-disable payments-enable payments-initial-cta-shown
  payments-onboarding-continue payments-onboarding-start payments-static-learn-more-viewed
  payments-static-onboarding-viewed payments-webDepositDisabled-shown
  payments-webDepositEmail-sent payments-webDepositEnabled-shown payments-webDepositRate-updated
  paypal-invoice-passingFeesClicked paypal-invoice-passingFeesShown paypal-navItem-clicked
`);
/** About online payments, in the mobile app */
const mobilePayments = names(`
  payments-screen payments-depositDisabled-shown payments-depositEmail-sent
  payments-depositEnabled-shown payments-depositRate-updated paypal-deeplink-manageaccount-open
  paypal-deeplink-paypalonboarding-open paypal-estimate-paymentSetting-pressed
  paypal-globalNavPayments-clicked paypal-instructions-paymentSetting-pressed
  paypal-invoice-payment-toggled paypal-invoice-paymentSetting-pressed
  paypal-invoicePassingFees-pressed paypal-invoicePassingFees-viewed paypal-manageAccount-clicked
  paypal-rating-shown paypal-settingNavItems-clicked paypal-settingsItem-shown
  paypal-settingsList-toggleSwitchedOn
`);
/** Of the mobile app alone */
const mobile = names(`
  app-loaded app-settings app-welcome appstore-rate backup-uploaded dump-uploaded email-change
  get-started happiness-rating happiness-rating-canceled happiness-rating-displayed
  invoice-complete2 invoice-get-link invoice-notification-tap invoice-onboarding-fill-client
  invoice-onboarding-fill-item invoice-onboarding-finish invoice-onboarding-skip
  invoice-onboarding-start invoice-payments-migrated invoice-share invoice-sms mobile-button-tap
  mobile-color-customization mobile-link-tap mobile-modal-view mobile-nav-tap mobile-screen-view
  mobile-tab-tap onboarding-finish-invoice onboarding-invalid onboarding-v2-details
  onboarding-v2-finish onboarding-v2-logo onboarding-v2-payments onboarding-v2-revenue
  onboarding-v2-size onboarding-v2-start onboarding-v2-template onboarding-v2-welcome phone-change
  push-received refer-earn-view reorder-items-doneButtonClicked reorder-items-itemReordered
  reorder-items-reorderButtonClicked screen-change send-reminder-button-clicked settings-updated
  sms-consent statement-share sync-end sync-start timed-operation version-history-modal
  web-only-carousel-shown webview welcome-back
`);
/** Of the servers */
const server = names(`
  checkout payments-onboardingStatus stripe-order-captureSuccess paypal-checkout-expandClicked
  paypal-checkout-orderCaptureAfter paypal-checkout-orderCaptureBefore
  paypal-checkout-orderCreateAfter paypal-checkout-orderCreateBefore
  paypal-checkout-paypalButtonClicked paypal-checkout-paypalModalClosed paypal-checkout-ready
  paypal-checkout-requested paypal-checkout-viewInvoiceClicked paypal-checkout-viewed
  paypal-edge-cases paypal-email paypal-landingPage-opened paypal-landingPage-viewed
  paypal-merchant-created paypal-merchant-emailConfirmed paypal-merchant-initiatedOnboarding
  paypal-merchant-startedAccepting paypal-merchant-startedOnboarding
  paypal-merchant-stoppedAccepting paypal-order-captureSuccess paypal-paymentSuccess-ctaClicked
  paypal-paymentSuccess-shown paypal-paymentSuccess-viewInvoiceClicked
  paypal-pnSuccessfulPayment-sent paypal-seller-consentGranted paypal-seller-emailConfirmed
  paypal-seller-onboardingInitiated advocate-friend-action advocate-reward
  advocate-reward-rejected app-install app-start app-update create-guest-account tarnik-webhook
  error expense-ocr-data installation-token-changed invoice-send login mailgun-supression-cleared
  notification-triggered-failed-payment password-reset-request password-reset-success
  payment-reminder-email-send signup stripe-activate stripe-charge stripe-charge-failed
  stripe-charge-refunded stripe-charges-disabled stripe-payout stripe-payouts-disabled
  sync-mismatch paymentsWeb version-history
`);
/** Of the web app alone */
const web = names(`
  client-online-payments-request-initialSetup acknowledgement-modal-shown app-load app-paint
  app-ready app-req chrome-ext-visit client-autosave-tooltip-clicked client-signature-complete
  connectivity-alert estimate-list-view identify instant-form-preview-email instant-form-print
  instant-form-public-link invoice-download invoice-edit-nav invoice-email-cancel
  invoice-email-error invoice-email-nav invoice-email-send invoice-email-sent invoice-email-view
  invoice-item-add invoice-link invoice-list-view invoice-payment-cancel invoice-payment-nav
  invoice-payment-save invoice-payment-view invoice-photo-add-attempted invoice-preview-nav
  invoice-set-field login-view notification-permission-response notification-prompt-response
  notification-prompt-shown pagination-click password-reset password-reset-attempt
  payment-reminder-email-send public-invoice-view recaptcha referral-action report-list-view
  review-link-clicked save-default-theme self-email-preview-send-clicked
  send-reminder-button-clicked setting-list-view setting-set-field signup-view sms-checkout
  web-button-click web-link-click web-modal-view web-nav-click web-page-view web-search
  web-tab-click welcome-banner-dismiss
`);
/** Of nobody any more, or not yet */
const others = names(`
  advocate-friend-cancel advocate-friend-purchase advocate-link-share advocate-reward-limit
  advocate-terms-accept free-saas-modal-continue mark-invoice-paid referral-onboarding-complete
  referral-onboarding-emailSubmit referral-onboarding-start scheduled-payment-added
  scheduled-payment-deleted
`);

const ignored = 'Not passed on to Amplitude.';

const descriptions: Partial<Record<string, string>> = {
  'invoice-complete':
    'A document met the requirements for completion. The mobile app sends it for the first one alone, the web for each.',
  'invoice-complete2':
    'A second document met the requirements. To be replaced by "invoice-complete" for every completed document.',
  'invoice-create':
    'An invoice, estimate or receipt was first created, whether or not it is completed later.',
  identify: 'Tells Amplitude who the user is, and keeps their properties there up to date.',
  error: 'An error of the app.',
  warning: 'A warning of the app.',
  'timed-operation': 'A timed operation, such as an upload or an export.',
  'screen-change': 'Changes of the screen, together with keystrokes.',
  'app-rate-show': ignored,
  'app-loaded': ignored,
  'app-settings': ignored,
  'app-welcome': ignored,
  'app-load': ignored,
  'app-paint': ignored,
  'app-ready': ignored,
  'app-req': ignored,
};

/** Every event with what it says. */
export const eventDescriptions: Readonly<Record<string, EventDescription>> = Object.fromEntries(
  [shared, mobilePayments, mobile, web, webPayments, server, others]
    .flat()
    .map(name => [
      name,
      { description: descriptions[name] ?? '', ownedBy: [EventOwnedBy.Unassigned] },
    ]),
);

/** Properties of events about payments */
const paymentKeys = names(`
  activePaymentProvider actor amountPaid browserName browserVersion clientName component ctaName
  ctaType ctaValue currencyMismatch depositAmount depositRate depositValue deviceModel deviceType
  deviceVendor eligibility eligiblePaymentProviders emailVerified email_confirmed feature
  fundingSource invoiceNumItems invoiceTotal invoiceTotalMutated
  isEligibleForBillingDetailsCheckout isEligibleForPF isPPCPCheckout isPriceTransparencyShown
  isProgressiveOnboardingOrder location merchantId onboardingStatus origin originalAmount
  originalRate osName osVersion paymentError paymentMethod paymentStatus paymentsHolder
  paypalStatus previousProducts product progressiveOnboardingPendingOrders revenue screenAction
  securityMessageABTest settingsEmail settingsName settingsPhone stripeStatus surchargeCents
  transactionId updateSource updatedAmount updatedRate walletType
`);
/** Properties of all others */
const generalKeys = names(`
  abTests accepted account account-id action additionalDetails amount annualRevenue app app-host
  auth-provider back-from brand by campaign category charge charge-id client-signature code color
  companyAddressLine1 companyAddressLine2 companyAddressLine3 companyIndustry companyIndustryGCID
  companyName companySize consent-granted contactEmail contactPhone count country currency
  currencyCode current current-platform custom-color data dataPulled dataPushed description
  dismissed doc-type docCount docType docsCountLastMonth documentId documentType dst dueDate
  dumpKey duration eligible email enabled end error errors estimateRemoteId event failure_code
  failure_message feedback field fields file-extension from from-date from-guest-account full
  hasImage hexColor id include-images invoice invoice-complete-count invoice-count invoice-id
  invoice-no invoiceId invoiceNo invoiceRemoteId invoiceValue isDeposit isFromEmailValid
  isToEmailValid is_owner issues label last4 limit logoUrl md5 merchant message mobile name
  newToken newUser newVersion number oldToken oldVersion onboarding-version openedIn page path
  paymentMode paymentValue phone photo platform prev previousUninstalledAtValue push-type query
  rating reason recipients referral-code referral-email referral-friend-id reject-reason remote-id
  remoteId request-signature requestId response reviewLink score screen shouldNotTrackIntercom
  signDate signatureRemoteId signatureUrl size source source_id src start startTime statement-type
  status step syncId template text themeColor to-date token trigger type url user user-id value
  variant version
`);

const keyDescriptions: Partial<Record<string, string>> = {
  'doc-type': 'Document type: -1 all, 0 invoice, 1 estimate, 2 receipt.',
  docType: 'Document type: -1 all, 0 invoice, 1 estimate, 2 receipt.',
  platform: 'The platform of the app that sent the event.',
  abTests: 'The segments of the A/B tests that the user is in.',
  shouldNotTrackIntercom: 'Keeps an event of the mobile app from the support chat.',
  'request-signature':
    'Whether an estimate asks for a client signature; present only when "doc-type" is 1.',
  step: 'The step of the onboarding just completed, or "back" when the user went back.',
};

/** Every property of an event with what it says. */
export const metaPropertiesDescriptions: Readonly<Record<string, string>> = Object.fromEntries(
  [...paymentKeys, ...generalKeys].map(key => [key, keyDescriptions[key] ?? '']),
);
