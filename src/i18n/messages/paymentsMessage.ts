import { defineMessages } from './defineMessages';

/** Setting up and following online payments. */
export const paymentsMessage = defineMessages({
  fetchingPaypalDetails: {
    id: 'payments.fetchinPaypalDetails',
    defaultMessage: 'Fetching PayPal details',
  },
  paymentsOrderCompletedTitle: {
    id: 'paymentsDashboard.paymentsOrderCompletedTitle',
    defaultMessage: 'Payments Completed',
  },
  emptyPaymentsOrderList: {
    id: 'paymentsDashboard.emptyPaymentsOrderList',
    defaultMessage: 'Completed payments will show up here',
  },
  beforeFirstTransaction: {
    id: 'payments.beforeFirstTransaction',
    defaultMessage:
      'Once you start collecting payments on your invoices, you will be able to view your transactions here.',
  },
  stripeRestricted: {
    id: 'payments.stripeRestricted',
    defaultMessage:
      'More info needed to verify your Stripe account. Until then, payments and payouts are paused.',
  },
  stripeRejected: {
    id: 'payments.stripeRejected',
    defaultMessage: 'Your Stripe account has been blocked from receiving payments and payouts.',
  },
  retryButtonText: {
    id: 'payments.retryButtonText',
    defaultMessage: 'Retry',
  },
  setup: {
    id: 'payments.setup',
    defaultMessage: 'Set Up',
  },
  paypalPayments: {
    id: 'payments.paypalPayments',
    defaultMessage: 'PayPal payments',
  },
  fetchingPaymentsErrorMessage: {
    id: 'payments.fetchingPaymentsErrorMessage',
    defaultMessage: 'Unable to fetch the payment list due to',
  },
  fetchingPaymentsFailedMessage: {
    id: 'payments.fetchingPaymentsFailedMessage',
    defaultMessage: 'Request error.',
  },
  unlockOnlinePayments: {
    id: 'payments.unlockOnlinePayments',
    defaultMessage: 'Unlock Online Payments',
  },
  unlock: {
    id: 'payments.unlock',
    defaultMessage: 'Unlock',
  },
  paypalAndVenmo: {
    id: 'payments.paypalAndVenmo',
    defaultMessage: 'PayPal & Venmo',
  },
  creditDebitAndPaypal: {
    id: 'payments.creditDebitAndPaypal',
    defaultMessage: 'Credit, Debit & PayPal',
  },
  creditDebitPaypalAndWallets: {
    id: 'payments.creditDebitPaypalAndWallets',
    defaultMessage: 'Credit, Debit, PayPal, Apple Pay & Google Pay',
  },
  creditDebitPaypalVenmoAndACH: {
    id: 'payments.creditDebitPaypalVenmoAndACH',
    defaultMessage: 'Credit, Debit, PayPal, Venmo & ACH Bank Transfer',
  },
  creditDebitPaypalVenmoACHAndWallets: {
    id: 'payments.creditDebitPaypalVenmoACHAndWallets',
    defaultMessage: 'Credit, Debit, PayPal, Venmo, ACH Bank Transfer, Apple Pay & Google Pay',
  },
  creditDebitACHAppleAndGooglePay: {
    id: 'payments.creditDebitACHAppleAndGooglePay',
    defaultMessage: 'Credit, Debit, ACH Bank Transfer, Apple Pay, Google Pay & Stripe Link',
  },
  youhaveCompletedYourAccountSetup: {
    id: 'payments.youhaveCompletedYourAccountSetup',
    defaultMessage:
      'You’ve completed your account setup—nicely done! Now just hang tight while Stripe verifies your account.',
  },
  thisStepTypicallTakes: {
    id: 'payments.thisStepTypicallTakes',
    defaultMessage:
      'This step typically takes less than 24 hours and you’ll be notified once it’s done. Then, you’ll be able to turn on online payments for your clients and get paid twice as fast!',
  },
  letYourCustomersPayTheirWay: {
    id: 'payments.letYourCustomersPayTheirWay',
    defaultMessage: 'Let your customers pay their way through our approved payment partners.',
  },
  trustedByBusinesses: {
    id: 'payments.trustedByBusinesses',
    defaultMessage: 'Trusted by small businesses to get paid online',
  },
  learnMore: {
    id: 'payments.learnMore',
    defaultMessage: 'Learn more',
  },
  getPaidFaster: {
    id: 'payments.getPaidFaster',
    defaultMessage: 'Get Paid Faster',
  },
  fastNFlexiblePayments: {
    id: 'payments.fastNFlexiblePayments',
    defaultMessage: 'Fast & Flexible Payments',
  },
  builtInSecurity: {
    id: 'payments.builtInSecurity',
    defaultMessage: 'Built-in security and fraud-protection',
  },
  enableSurchargeToKeep: {
    id: 'payments.enableSurchargeToKeep',
    defaultMessage:
      'Enable Surcharge to keep 100% of what you make. When your client pays online, they cover the fees',
  },
  noHiddenFees: {
    id: 'payments.noHiddenFees',
    defaultMessage: 'No hidden fees',
  },
  getPaidFasterWithFennimarPayments: {
    id: 'payments.getPaidFasterWithFennimarPayments',
    defaultMessage: 'Get paid faster with Fennimar Payments',
  },
  yourClientsWillLoveTheSimplicity: {
    id: 'payments.yourClientsWillLoveTheSimplicity',
    defaultMessage:
      'Your clients will love the simplicity and you’ll love getting your invoices paid twice as fast',
  },
  lowProcessingFees: {
    id: 'payments.lowProcessingFees',
    defaultMessage: 'Low processing fees',
  },
  gotIt: {
    id: 'payments.gotIt',
    defaultMessage: 'Got it',
  },
  managePaypalAccount: {
    id: 'payments.managePaypalAccount',
    defaultMessage: 'Manage PayPal Account',
  },
  manageStripeAccount: {
    id: 'payments.manageStripeAccount',
    defaultMessage: 'Manage Stripe Account',
  },
  id: {
    id: 'payments.id',
    defaultMessage: 'ID',
  },
  setUpPaypal: {
    id: 'payments.setUpPaypal',
    defaultMessage: 'Set Up PayPal',
  },
  setUpStripe: {
    id: 'payments.setUpStripe',
    defaultMessage: 'Set Up Stripe',
  },
  hereIsWhatYoullNeed: {
    id: 'payments.hereIsWhatYoullNeed',
    defaultMessage: 'Here is what you’ll need',
  },
  yourBusinessDetails: {
    id: 'payments.yourBusinessDetails',
    defaultMessage: 'Your business details like business type, address and phone number',
  },
  governmentIssuedIdentification: {
    id: 'payments.governmentIssuedIdentification',
    defaultMessage: 'Government-issued identification for your business (e.g. EIN)',
  },
  bankAccountInformation: {
    id: 'payments.bankAccountInformation',
    defaultMessage: 'Bank account info for where you’d like to receive payments',
  },
  haveQuestions: {
    id: 'payments.haveQuestions',
    defaultMessage: 'Have questions?',
  },
  contactSupportTeam: {
    id: 'payments.contactSupportTeam',
    defaultMessage: 'Contact our Support Team.',
  },
  byProceedingYouAgreeTo: {
    id: 'payments.byProceedingYouAgreeTo',
    defaultMessage: 'By proceeding, you’re agreeing to our',
  },
  paymentsTermsOfUse: {
    id: 'payments.paymentsTermsOfUse',
    defaultMessage: 'Payment Terms of Use',
  },
  continueToProvider: {
    id: 'payments.continueToProvider',
    defaultMessage: 'Continue to {provider}',
  },
  closed: {
    id: 'payments.closed',
    defaultMessage: 'Closed',
  },
  accountDisconnected: {
    id: 'payments.accountDisconnected',
    defaultMessage: 'Account Disconnected',
  },
  accountDisconnectedDescription: {
    id: 'payments.accountDisconnectedDescription',
    defaultMessage:
      'Your PayPal account is not connected. Please contact support to connect a valid PayPal account.',
  },
  contactSupport: {
    id: 'payments.contactSupport',
    defaultMessage: 'Contact Support',
  },
  finishSetup: {
    id: 'payments.finishSetup',
    defaultMessage: 'Finish Setup',
  },
  youreAlmostReady: {
    id: 'payments.youreAlmostReady',
    defaultMessage: 'You’re almost ready to accept online payments and get paid twice as fast!',
  },
  upcomingPaymentsWarningTitle: {
    id: 'payments.upcomingPaymentsWarningTitle',
    defaultMessage: 'Warning.',
  },
  upcomingPaymentsWarningDescription: {
    id: 'payments.upcomingPaymentsWarningDescription',
    defaultMessage:
      'Manually recording a payment will remove all scheduled upcoming payments. Consider marking your next upcoming payment as paid instead.',
  },
  continueToProviderToFinishSetup: {
    id: 'payments.continueToProviderToFinishSetup',
    defaultMessage: 'Continue to {provider} to finish setup',
  },
  continueToWhereYouLeftOff: {
    id: 'payments.continueToWhereYouLeftOff',
    defaultMessage: 'Continue to {provider} and finish where you left off.',
  },
  unlockPayments: {
    id: 'payments.unlockPayments',
    defaultMessage: 'You are enabling Online Payments for all invoices.',
  },
  checkYourInbox: {
    id: 'payments.checkYourInbox',
    defaultMessage: 'Check your inbox to verify email',
  },
  connectYourBankAccount: {
    id: 'payments.connectYourBankAccount',
    defaultMessage: 'Connect your bank account',
  },
  turnOnAutomaticTransfers: {
    id: 'payments.turnOnAutomaticTransfers',
    defaultMessage: 'Turn on automatic transfers from your PayPal account to your bank account.',
  },
  fix: {
    id: 'payments.fix',
    defaultMessage: 'Fix',
  },
  resolve: {
    id: 'payments.resolve',
    defaultMessage: 'Resolve',
  },
  stripeRestrictedSoon: {
    id: 'payments.stripeRestrictedSoon',
    defaultMessage:
      'More info needed to verify your Stripe account. Payments and payouts will be paused soon.',
  },
  stripeAccountRejected: {
    id: 'payments.stripeAccountRejected',
    defaultMessage: 'Your Stripe account has been blocked from receiving payments and payouts.',
  },
  stripeMoreInfoNeeded: {
    id: 'payments.stripeMoreInfoNeeded',
    defaultMessage:
      'More info needed to verify your Stripe account. Until then, payments and payouts are paused.',
  },
  contactStripe: {
    id: 'payments.contactStripe',
    defaultMessage: 'Contact Stripe',
  },
  currencyMismatchBottomWarning: {
    id: 'payments.currencyMismatchBottomWarning',
    defaultMessage: 'Account currency does not match your {provider} currency.',
  },
  unlockOnlinePaymentsDescription: {
    id: 'payments.unlockOnlinePaymentsDescription',
    defaultMessage:
      'If you switch the currency, you’ll be updating it for all your invoices, and, good news, online payments are unlocked!',
  },
  switchCurrency: {
    id: 'payments.switchCurrency',
    defaultMessage: 'Switch Currency',
  },
  headsUpCurrencyChange: {
    id: 'payments.headsUpCurrencyChange',
    defaultMessage: 'Heads-up on Currency change',
  },
  headpsUpCurrencyChangeDescription: {
    id: 'payments.headpsUpCurrencyChangeDescription',
    defaultMessage:
      'If you switch your account currency to {currency}, you’ll be updating it for all your invoices, and your online payments will be paused.',
  },
  headsUpCurrencyChangeDescriptionAction: {
    id: 'payments.headsUpCurrencyChangeDescriptionAction',
    defaultMessage:
      'To resume online payments, just make sure the online payments currency matches the currency on your invoices.',
  },
  managePaymentSettings: {
    id: 'payments.managePaymentSettings',
    defaultMessage: 'Manage Payment Settings',
  },
  fennimarPayments: {
    id: 'payments.fennimarPayments',
    defaultMessage: 'Fennimar Payments',
  },
  secureFraudProtectedPayments: {
    id: 'payments.secureFraudProtectedPayments',
    defaultMessage: 'Secure & fraud-protected payments',
  },
  lowOrNoFees: {
    id: 'payments.lowOrNoFees',
    defaultMessage: 'Low or no Fees',
  },
  looksLikeAPro: {
    id: 'payments.looksLikeAPro',
    defaultMessage: 'Looks like a pro',
  },
  clickToPayInvoices: {
    id: 'payments.clickToPayInvoices',
    defaultMessage: 'Click-to-pay invoices',
  },
  freeToSetup: {
    id: 'payments.freeToSetup',
    defaultMessage: 'Free to setup',
  },
  hassleFreePayments: {
    id: 'payments.hassleFreePayments',
    defaultMessage: 'Fennimar Payments is a hassle-free way to recieve payments from your clients.',
  },
  stripeTransactions: {
    id: 'payments.stripeTransactions',
    defaultMessage: 'Stripe Transactions',
  },
  stripePayouts: {
    id: 'payments.stripePayouts',
    defaultMessage: 'Stripe Payouts',
  },
  paypalACHUpgradeMessage: {
    id: 'payments.paypalACHUpgradeMessage',
    defaultMessage:
      'Keep more of what you earn by offering ACH Bank Transfers at {percentage}% with a ${maxAmount} max.',
  },
  paypalACHUpgradeNow: {
    id: 'payments.paypalACHUpgradeNow',
    defaultMessage: 'Upgrade now',
  },
  paypalACHUpgradeModalTitle: {
    id: 'payments.paypalACHUpgradeModalTitle',
    defaultMessage: 'Upgrade to add ACH Bank Transfers',
  },
  paypalACHUpgradeModalDescription1: {
    id: 'payments.paypalACHUpgradeModalDescription1',
    defaultMessage: 'Keep more of what you make.',
  },
  paypalACHUpgradeModalDescription2: {
    id: 'payments.paypalACHUpgradeModalDescription2',
    defaultMessage:
      'Offer ACH Bank Transfers to your clients through PayPal at {percentage}% processing fees and never pay more than ${maxAmount}.',
  },
  paypalACHUpgradeModalDescription3: {
    id: 'payments.paypalACHUpgradeModalDescription3',
    defaultMessage:
      'Your clients will love the flexibility to pay how they want—credit card, debit card, PayPal... and now ACH Bank Transfer.',
  },
  paypalTransactions: {
    id: 'payments.paypalTransactions',
    defaultMessage: 'Paypal',
  },
  finishSettingUpPayments: {
    id: 'payments.finishSettingUpPayments',
    defaultMessage: 'Finish setting up payments',
  },
  finishSetUpPayments: {
    id: 'payments.finishSetUpPayments',
    defaultMessage: 'Finish Set Up',
  },
  configurePaymentMethods: {
    id: 'payments.configurePaymentMethods',
    defaultMessage: 'Configure Payment Methods',
  },
  setDefaultGlobalPaymentMethods: {
    id: 'payments.setDefaultGlobalPaymentMethods',
    defaultMessage: 'Set the payment methods you want to be applied by default on all invoices.',
  },
  setDefaultDocumentPaymentMethods: {
    id: 'payments.setDefaultDocumentPaymentMethods',
    defaultMessage:
      'Choose the payment methods you want to offer for this invoice. This change applies only to this specific invoice. All your other invoices stay the same.',
  },
  perPayment: {
    id: 'payments.perPayment',
    defaultMessage: 'per payment',
  },
  dontForgetOfferToCustomers: {
    id: 'payments.dontForgetOfferToCustomers',
    defaultMessage: "And, don't forget to offer your customers",
  },
  flexibleWaysToPay: {
    id: 'payments.flexibleWaysToPay',
    defaultMessage: 'flexible ways to pay.',
  },
});
