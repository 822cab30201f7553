/** Every key that the app writes to the key-value store of short texts. */
export const AsyncStorageKeys = {
  LAST_SYNC: '@fm:lastSync',
  /** When the last run that succeeded began, by the server's clock: what happened since is news. */
  LAST_SYNC_START: '@fm:lastSyncStart',
  LAST_USER_ID: '@fm:lastUserId',
  LAST_USER_NAME: '@fm:lastUserName',
  SESSION_TOKEN: '@fm:sessionToken',
  INSTALLATION_ID: '@fm:installationId',
  /** The previous account's records still have to go. */
  WIPE_PENDING: '@fm:wipePending',
  MIGRATION_COMPLETE: '@fm:migrationComplete',
  IOS_PAYMENT_FIX_COMPLETE: '@fm:iosPaymentFixComplete',
  LAST_PUSH_TIMESTAMP: '@fm:lastPushTimestamp',
  ABTESTS: '@fm:abTests',
  DEV_TOOLS: '@fm:devTools',
  LAST_APP_RATE_TIMESTAMP: '@fm:lastAppRateTimestamp',
  LAST_APP_RATE_RATING_GIVEN: '@fm:lastAppRateRatingGiven',
  HAPPINESS_RATING_SHOWN: '@fm:happinessRatingShown',
  PAYPAL_RATING_SHOWN: '@fm:paypalRatingShown',
  SESSION_EXPIRED: '@fm:sessionExpired',
  SEEN_INVOICE_ONBOARDING: '@fm:seenInvoiceOnboarding',
  PAYPAL_STATUS: '@fm:paypalEnabled',
  PAYPAL_TOKEN: '@fm:paypalToken',
  STRIPE_STATUS: '@fm:stripeStatus',
  STRIPE_TOKEN: '@fm:stripeToken',
  PAYMENTS_WEB_TOKEN: '@fm:paymentsWebToken',
  FM_PAYMENTS_TOKEN: '@fm:fmPaymentsToken',
  UPDATE_PROMPT_COOLDOWN: '@fm:updatePromptCooldown',
  PAYMENTS_REMIND_ME_LATER: '@fm:paymentsRemindMeLater',
  ACTION_COUNTS: '@fm:actionCount',
  PAYMENTS_REMINDER_PROMPT_LAST_SHOWN: '@fm:paymentsReminderPromptLastShown',
  PAYMENTS_QR_CODE_PROMPT_LAST_SHOWN: '@fm:paymentsQRCodePromptLastShown',
  PAYMENTS_UNBRANDED_UPGRADE_LAST_SHOWN: '@fm:paymentsUnbrandedUpgradeLastShown',
  /** The address with which somebody tries to sign up, until that has succeeded or was refused. */
  SIGN_UP_ADDRESS: '@fm:signUpAddress',
  ACCOUNT_CONSENT: '@fm:accountConsent',
  /** The choice made at sign-up, for the onboarding that follows. */
  SIGN_UP_CONSENT: '@fm:signUpConsent',
  SURCHARGE_CONSENT: '@fm:surchargeConsent',
  /** The lines of documents that carry the payment fees, each with its price before and after. */
  MARKED_UP_PRICES: '@fm:markedUpPrices',
  /** What stands in an editor form that hasn't been left yet. */
  UNFINISHED_FORM: '@fm:unfinishedForm',
  /** The camera is open for a new expense. */
  RECEIPT_BEING_TAKEN: '@fm:receiptBeingTaken',
  ONBOARDING_LAST_PAGE: '@fm:onboardingLastPage',
  /** What stands in the first questions until they are done. */
  ONBOARDING_ANSWERS: '@fm:onboardingAnswers',
  PHONE_NUMBER_COUNTRY_CODE: '@fm:phoneNumberCountryCode',
  ONBOARDING_VERSION: '@fm:onboardingVersion',
  REFERRAL_CONSENT_GIVEN: '@fm:referralConsentGiven',
  VERSION_HISTORY_MODAL_SHOWN: '@fm:versionHistoryModalShown',
  TARNIK_REWARDS_BANNER_CLOSED: '@fm:tarnikRewardsBannerClosed',
  REFERRAL_LIMIT_MODAL_LAST_SHOWN: '@fm:referralLimitModalLastShown',
} as const;

export type AsyncStorageKey = (typeof AsyncStorageKeys)[keyof typeof AsyncStorageKeys];

/** What belongs to the device rather than to the account, so that it outlives a sign-out. */
export const keysKeptAtSignOut: readonly string[] = [
  AsyncStorageKeys.INSTALLATION_ID,
  AsyncStorageKeys.WIPE_PENDING,
  AsyncStorageKeys.ABTESTS,
  AsyncStorageKeys.DEV_TOOLS,
  AsyncStorageKeys.MIGRATION_COMPLETE,
  AsyncStorageKeys.IOS_PAYMENT_FIX_COMPLETE,
  AsyncStorageKeys.LAST_USER_ID,
  AsyncStorageKeys.SEEN_INVOICE_ONBOARDING,
  AsyncStorageKeys.UPDATE_PROMPT_COOLDOWN,
  AsyncStorageKeys.PAYMENTS_REMIND_ME_LATER,
  AsyncStorageKeys.ACTION_COUNTS,
  AsyncStorageKeys.ONBOARDING_VERSION,
];

/** Secrets that outside services gave out, kept like the tokens. */
export const EncryptedStorageKeys = {
  VERYFI_CREDENTIALS: '@fm:veryfiCredentials',
} as const;

const secretKeys: readonly string[] = [
  ...Object.values(EncryptedStorageKeys),
  AsyncStorageKeys.SESSION_TOKEN,
  AsyncStorageKeys.PAYPAL_TOKEN,
  AsyncStorageKeys.STRIPE_TOKEN,
  AsyncStorageKeys.PAYMENTS_WEB_TOKEN,
  AsyncStorageKeys.FM_PAYMENTS_TOKEN,
];

/** Tokens, and the backend client's stored user, which holds the session token too. */
export const isSecretKey = (key: string) =>
  secretKeys.includes(key) || /^Parse\/.*\/currentUser$/.test(key);
