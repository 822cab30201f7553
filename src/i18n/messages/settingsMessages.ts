import { defineMessages } from './defineMessages';

/** The settings screens. */
export const settingsMessages = defineMessages({
  paymentsOptions: {
    id: 'settings.paymentOptions',
    defaultMessage: 'Payment Options',
  },
  paymentsSettings: {
    id: 'settings.paymentSettings',
    defaultMessage: 'Payment Settings',
  },
  paymentsSetupIncomplete: {
    id: 'settings.paymentSetupIncomplete',
    defaultMessage:
      'Your account setup is incomplete. Please finish your registration in order to accept online payments.',
  },
  paymentsSetupComplete: {
    id: 'settings.paymentSetupComplete',
    defaultMessage:
      'Your PayPal account setup is complete and you can accept credit card payments.',
  },
  account: {
    id: 'settings.account',
    defaultMessage: 'Account',
  },
  sync: {
    id: 'settings.sync',
    defaultMessage: 'Sync',
  },
  backup: {
    id: 'settings.backup',
    defaultMessage: 'Backup',
  },
  backupInProgress: {
    id: 'settings.backupInProgress',
    defaultMessage: 'Saving backup...',
  },
  backupSaved: {
    id: 'settings.backupSaved',
    defaultMessage: 'Backup saved!',
  },
  lastSync: {
    id: 'settings.lastSync',
    defaultMessage: 'last synced',
  },
  neverSynced: {
    id: 'settings.neverSynced',
    defaultMessage: 'never',
  },
  logout: {
    id: 'settings.logout',
    defaultMessage: 'Log out',
  },
  logoutTitle: {
    id: 'settings.logoutTitle',
    defaultMessage: 'Are you sure?',
  },
  guestLogoutMessage: {
    id: 'settings.guestLogoutMessage',
    defaultMessage:
      "You are a guest here: once you log out, you can't get back what you have entered. Sign up to keep it.",
  },
  guest: {
    id: 'settings.guest',
    defaultMessage: 'Guest',
  },
  information: {
    id: 'settings.information',
    defaultMessage: 'Information',
  },
  about: {
    id: 'settings.about',
    defaultMessage: 'About',
  },
  support: {
    id: 'settings.support',
    defaultMessage: 'Support',
  },
  contactUs: {
    id: 'settings.contactUs',
    defaultMessage: 'Contact us',
  },
  appVersion: {
    id: 'settings.appVersion',
    defaultMessage: 'App Version',
  },
  syncInfo: {
    id: 'settings.syncInfo',
    defaultMessage: 'Sync Info',
  },
  fetching: {
    id: 'settings.fetching',
    defaultMessage: 'fetching',
  },
  syncIssues: {
    id: 'settings.syncIssues',
    defaultMessage: 'Sync Issues',
  },
  lastSyncFailed: {
    id: 'settings.lastSyncFailed',
    defaultMessage:
      'Your last sync failed. If you proceed to {action} there is a chance of some data loss on current account. Would you like to {action}?',
  },
  backToSettings: {
    id: 'settings.backToSettings',
    defaultMessage: 'Back to Settings',
  },
  businessDetailsTitle: {
    id: 'settings.businessDetailsTitle',
    defaultMessage: 'Business Details',
  },
  businessDetailsSubTitle: {
    id: 'settings.businessDetailsSubTitle',
    defaultMessage: 'Logo, Name and Contact Information',
  },
  locale: {
    id: 'settings.locale',
    defaultMessage: 'Locale',
  },
  regionTitle: {
    id: 'settings.regionTitle',
    defaultMessage: 'Region',
  },
  regionSubTitle: {
    id: 'settings.regionSubTitle',
    defaultMessage: 'Language, Currency, Tax year and Date Format',
  },
  currency: {
    id: 'settings.currency',
    defaultMessage: 'Currency',
  },
  currencyMismatchTitle: {
    id: 'settings.currencyMismatchTitle',
    defaultMessage: 'Are you sure?',
  },
  currencyMismatchMessage: {
    id: 'settings.currencyMismatchMessage',
    defaultMessage:
      'All your Invoices and Estimates will be changed to {newCurrency}, and Paypal Payments will be disabled',
  },
  currencyMatchTitle: {
    id: 'settings.currencyMatchTitle',
    defaultMessage: 'Ready to Accept Payments',
  },
  currencyMatchMessage: {
    id: 'settings.currencyMatchMessage',
    defaultMessage:
      'All your Invoices and Estimates changed to {newCurrency}, and Paypal Payments is enabled',
  },
  currencyUpdatedTitle: {
    id: 'settings.currencyUpdatedTitle',
    defaultMessage: 'Currency Updated',
  },
  currencyUpdatedMessage: {
    id: 'settings.currencyUpdatedMessage',
    defaultMessage: 'All your Invoices and Estimates changed to {newCurrency}',
  },
  dateFormat: {
    id: 'settings.dateFormat',
    defaultMessage: 'Date Format',
  },
  localeChangeRestartMessage: {
    id: 'settings.localeChangeRestartMessage',
    defaultMessage: 'Fennimar needs to restart to apply these changes',
  },
  textLabel: {
    id: 'settings.textLabel',
    defaultMessage: 'Text',
  },
  defaultNotesPlaceholder: {
    id: 'settings.defaultNotesPlaceholder',
    defaultMessage: 'Default note',
  },
  defaultNotes: {
    id: 'settings.defaultNotes',
    defaultMessage: 'Default Notes',
  },
  defaultEmailMessage: {
    id: 'settings.defaultEmailMessage',
    defaultMessage: 'Default Email Message',
  },
  defaultEmailPrompt: {
    id: 'settings.defaultEmailPrompt',
    defaultMessage: 'Message to customer',
  },
  defaultEmailHint: {
    id: 'settings.defaultEmailHint',
    defaultMessage:
      'Hello,\n\nAttached is your invoice! We appreciate your prompt payment.\n\nThank you for your business.',
  },
  signUp: {
    id: 'settings.signUp',
    defaultMessage: 'Sign Up',
  },
  signUpTermsOfUseP1: {
    id: 'settings.signUpTermsOfUseP1',
    defaultMessage: 'By signing up, you agree to the',
  },
  signUpTermsOfUseP2: {
    id: 'settings.signUpTermsOfUseP2',
    defaultMessage: 'terms of use',
  },
  signUpTermsOfUseP3: {
    id: 'settings.signUpTermsOfUseP3',
    defaultMessage: '&',
  },
  signUpTermsOfUseP4: {
    id: 'settings.signUpTermsOfUseP4',
    defaultMessage: 'privacy policy.',
  },
  migrate: {
    id: 'settings.migrate',
    defaultMessage: 'Migrate',
  },
  migrationTitle: {
    id: 'settings.migrationTitle',
    defaultMessage:
      'Fennimar has been updated and needs to migrate your data from previous installations',
  },
  migrationSubtitle: {
    id: 'settings.migrationSubtitle',
    defaultMessage: 'Please ensure you are connected to the internet for the migration to complete',
  },
  loginInstead: {
    id: 'settings.loginInstead',
    defaultMessage: 'Login instead',
  },
  legacy: {
    id: 'settings.legacy',
    defaultMessage: 'Legacy',
  },
  uploadLegacyData: {
    id: 'settings.uploadLegacyData',
    defaultMessage: 'Upload Legacy Data',
  },
  sendCopyLabel: {
    id: 'settings.sendCopyLabel',
    defaultMessage: 'Send me a copy of emails',
  },
  customize: {
    id: 'settings.customize',
    defaultMessage: 'Customize',
  },
  paymentsSetupIncompleteTitle: {
    id: 'settings.paymentsSetupIncompleteTitle',
    defaultMessage: 'Complete your account set-up',
  },
  paymentsSetupPendingWithPO: {
    id: 'settings.paymentsSetupPendingWithPO',
    defaultMessage:
      'This invoice has a pending payment of {amount}. To claim this payment, connect or register a PayPal account with {email}.',
  },
  paymentsSetupPendingWithoutPOPlural: {
    id: 'settings.paymentsSetupPendingWithoutPOPlural',
    defaultMessage:
      'You have pending payments of {totalAmount} from more than one invoice. To claim these payments, connect or register a PayPal account with {email}.',
  },
  paymentsSetupPendingWithoutPOSingular: {
    id: 'settings.paymentsSetupPendingWithoutPOSingular',
    defaultMessage:
      'You have a pending payment of {totalAmount} from {invoiceNo}. To claim this payment, connect or register a PayPal account with {email}.',
  },
  paymentsClosed: {
    id: 'settings.paymentsClosed',
    defaultMessage:
      'Your PayPal account is not connected. Please contact support to connect a valid PayPal account.',
  },
  paymentsSetupCompleteTitle: {
    id: 'settings.paymentsSetupCompleteTitle',
    defaultMessage: 'Account set-up complete',
  },
  paymentsOff: {
    id: 'settings.paymentsOff',
    defaultMessage: 'Turn Payments on to accept online credit card payments.',
  },
  paymentsOffTitle: {
    id: 'settings.paymentsOffTitle',
    defaultMessage: 'Payments turned off',
  },
  paymentsAcceptPayments: {
    id: 'settings.paymentsAcceptPayments',
    defaultMessage: 'Accept Online Payments',
  },
  paymentsManagePaypal: {
    id: 'settings.paymentsManagePaypal',
    defaultMessage: 'MANAGE MY PAYPAL ACCOUNT',
  },
  paymentsConfirmTitle: {
    id: 'settings.paymentsConfirmTitle',
    defaultMessage: 'Are you sure you want to turn off online payments?',
  },
  paymentsConfirmSubtitle: {
    id: 'settings.paymentsConfirmSubtitle',
    defaultMessage:
      'You will no longer be able to accept online payments for any of your invoices until you turn it back on.',
  },
  paymentsPausedUntilTitle: {
    id: 'settings.paymentsPausedUntilTitle',
    defaultMessage: 'Payments are paused until {date}',
  },
  paymentsPauseHint: {
    id: 'settings.paymentsPauseHint',
    defaultMessage: 'You can pause payments for a period of time instead.',
  },
  paymentsPauseAction: {
    id: 'settings.paymentsPauseAction',
    defaultMessage: 'Pause Payments',
  },
  paymentsPauseChoiceTitle: {
    id: 'settings.paymentsPauseChoiceTitle',
    defaultMessage: 'How long do you want to pause payments for?',
  },
  paymentsConfirmOffButton: {
    id: 'settings.paymentsConfirmOffButton',
    defaultMessage: 'TURN PAYMENTS OFF',
  },
  paymentsPaypalAccount: {
    id: 'settings.paymentsPaypalAccount',
    defaultMessage: 'PayPal Account',
  },
  paymentsPaypalAccountId: {
    id: 'settings.paymentsPaypalAccountId',
    defaultMessage: 'Paypal Account ID',
  },
  paymentsCurrencyMismatch: {
    id: 'settings.paymentsCurrencyMismatch',
    defaultMessage:
      'Unable to accept payments. To enable payments set currency to {paypalCurrency}.',
  },
  paymentsCurrencyMismatchClickable: {
    id: 'settings.paymentsCurrencyMismatchClickable',
    defaultMessage:
      'Unable to accept payments. To enable payments Tap Here to set currency to {paypalCurrency}.',
  },
  accountDeletionRequest: {
    id: 'settings.accountDeletion.request',
    defaultMessage: 'Delete Account',
  },
  accountDeletionStartMessage: {
    id: 'settings.accountDeletion.messages.start',
    defaultMessage: 'This action is undoable! Are you sure you want to delete your account?',
  },
  accountDeletionRequestedMessage: {
    id: 'settings.accountDeletion.messages.requested',
    defaultMessage:
      'Your account deletion request has been received. Please check your email for further instructions.',
  },
  accountDeletionFailedMessage: {
    id: 'settings.accountDeletion.messages.failed.generic',
    defaultMessage: 'Your account deletion request has failed. Please try again later.',
  },
  velmoraTarnikDescription: {
    id: 'settings.velmoraTarnikDescription',
    defaultMessage: 'Earn cash back and learn to grow your business.',
  },
  taxYearBegins: {
    id: 'settings.taxYearBegins',
    defaultMessage: 'Tax year begins',
  },
  quantityLabel: {
    id: 'settings.quantityLabel',
    defaultMessage: 'Quantity Label',
  },
  unitCostLabel: {
    id: 'settings.unitCostLabel',
    defaultMessage: 'Unit Cost Label',
  },
  quantityAndUnitCostSwitch: {
    id: 'settings.quantityAndUnitCostSwitch',
    defaultMessage: 'Quantity and Unit Cost',
  },
  quantityAndUnitCostSwitchDescription: {
    id: 'settings.quantityAndUnitCostSwitchDescription',
    defaultMessage: 'Display these columns on invoices',
  },
  requestEstimateSignatureLabel: {
    id: 'settings.requestEstimateSignatureLabel',
    defaultMessage: 'Request clients to sign estimates',
  },
  referAndEarn: {
    id: 'settings.referAndEarn',
    defaultMessage: 'Refer & Earn',
  },
  referAndEarnDescription: {
    id: 'settings.referAndEarnDescription',
    defaultMessage:
      'Earn rewards for every friend that signs up for a paid Fennimar plan using your referral link.',
  },
  referAndEarnShortDescription: {
    id: 'settings.referAndEarnShortDescription',
    defaultMessage: 'Earn rewards for every friend that signs up for a paid Fennimar plan.',
  },
  linkCopied: {
    id: 'settings.linkCopied',
    defaultMessage: 'Link Copied!',
  },
  yourReferralLink: {
    id: 'settings.yourReferralLink',
    defaultMessage: 'Your Referral Link',
  },
  shareLink: {
    id: 'settings.shareLink',
    defaultMessage: 'Share Link',
  },
  referralsThisWeek: {
    id: 'settings.referralsThisWeek',
    defaultMessage: 'Referrals this week',
  },
  referralEarnings: {
    id: 'settings.referralEarnings',
    defaultMessage: 'Referral Earnings',
  },
  referralHistory: {
    id: 'settings.referralHistory',
    defaultMessage: 'Referral History',
  },
  referralHistoryHint: {
    id: 'settings.referralHistoryHint',
    defaultMessage: 'Friends that have signed up using your referral link will show up here.',
  },
  consumerFinancingTitle: {
    id: 'settings.consumerFinancingTitle',
    defaultMessage: 'Consumer Financing',
  },
  seeHowConsumerFinancingWorks: {
    id: 'settings.seeHowConsumerFinancingWorks',
    defaultMessage: 'See how consumer financing works',
  },
  showFinancing: {
    id: 'settings.showFinancing',
    defaultMessage: 'Show financing options on estimates',
  },
  financingBrochure: {
    id: 'settings.financingBrochure',
    defaultMessage: 'View Financing Brochure',
  },
  availablePartners: {
    id: 'settings.availablePartners',
    defaultMessage: 'Available Partners',
  },
});
