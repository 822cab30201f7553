const paypalFees = { percentage: 3.49, fixedAmount: 0.49, maxAmount: 0 };
const stripeFees = { percentage: 2.9, fixedAmount: 0.3, maxAmount: 0 };

const paypalAccount = (paypalStatus, more = {}, extra = {}) => ({
  paypal: {
    paypalStatus,
    userEnabled: true,
    paypalPrimaryEmail: 'owner@example.com',
    isPrimaryEmailConfirmed: true,
    paypalMerchantId: 'LOCALMERCHANT',
    paypalPrimaryCurrency: 'USD',
    paypalFees,
    isPPCPUpgradeEligible: false,
    isACHUpgradeEligible: false,
    startedOnboardingAt: new Date().toISOString(),
    paypalProducts: [
      {
        name: 'PPCP_CUSTOM',
        vetting_status: 'SUBSCRIBED',
        capabilities: ['APPLE_PAY', 'GOOGLE_PAY'],
        customCardProcessingCapability: { status: 'ACTIVE' },
      },
      { name: 'PAYMENT_METHODS', vetting_status: 'SUBSCRIBED', capabilities: ['ACH'] },
    ],
    progressiveOnboardingPendingOrders: [],
    progressiveOnboardingEmail: null,
    ...more,
  },
  extra: { showCSATSurvey: false, ...extra },
});

const stripeAccount = (stripeStatus, more = {}) => ({
  stripe: {
    stripeStatus,
    stripeCountry: 'US',
    stripeMerchantId: 'acct_local',
    stripePrimaryCurrency: 'usd',
    stripePrimaryEmail: 'owner@example.com',
    userEnabled: true,
    stripeFees,
    capabilities: { cardPayments: 'active', ach: 'active' },
    ...more,
  },
  version: 2,
  extra: { featureFlags: {} },
});

const notStarted = {
  stripeMerchantId: null,
  stripePrimaryCurrency: null,
  stripePrimaryEmail: null,
  userEnabled: null,
};

const inAMonth = () => new Date(Date.now() + 30 * 24 * 60 * 60 * 1000).toISOString();

/** The states that a test or the page of a provider can put an account into. */
export const providerStates = {
  paypal: {
    'not-eligible': () => ({}),
    initial: () => ({
      paypal: { paypalStatus: null, userEnabled: null },
      extra: { showCSATSurvey: false },
    }),
    pending: () => paypalAccount(0, { isPrimaryEmailConfirmed: false }),
    // Clients have paid already, to an address that has no account yet.
    'pending-orders': () =>
      paypalAccount(0, {
        isPrimaryEmailConfirmed: false,
        progressiveOnboardingPendingOrders: [
          { orderId: 'ORDER1', invoiceRemoteId: 'unknown', amountCents: 12_50 },
        ],
        progressiveOnboardingEmail: 'owner@example.com',
      }),
    onboarded: () => paypalAccount(1, { isPrimaryEmailConfirmed: false }),
    'email-confirmed': () => paypalAccount(1),
    accepting: () => paypalAccount(2),
    'ach-upgrade': () => paypalAccount(2, { isACHUpgradeEligible: true }),
    'card-upgrade': () => paypalAccount(2, { isPPCPUpgradeEligible: true, paypalProducts: [] }),
    'other-currency': () => paypalAccount(2, { paypalPrimaryCurrency: 'EUR' }),
    'asks-opinion': () => paypalAccount(2, {}, { showCSATSurvey: true }),
    disabled: () => paypalAccount(2, { userEnabled: false }),
    paused: () => paypalAccount(2, { userEnabled: false, disableExpiresAfter: inAMonth() }),
    closed: () => paypalAccount(3),
  },
  stripe: {
    'not-eligible': () => stripeAccount('NOT_ELIGIBLE', notStarted),
    initial: () => stripeAccount('INITIAL', notStarted),
    pending: () => stripeAccount('PENDING'),
    'pending-verification': () => stripeAccount('PENDING_VERIFICATION'),
    accepting: () => stripeAccount('ACCEPTING'),
    'other-currency': () => stripeAccount('ACCEPTING', { stripePrimaryCurrency: 'eur' }),
    disabled: () => stripeAccount('ACCEPTING', { userEnabled: false }),
    'restricted-soon': () => stripeAccount('RESTRICTED_SOON'),
    restricted: () => stripeAccount('RESTRICTED'),
    rejected: () => stripeAccount('REJECTED'),
  },
};

/** The account exists or could be opened, so its ways to pay can be chosen from. */
export const isEligible = {
  paypal: ({ paypal }) => Boolean(paypal),
  stripe: ({ stripe }) => stripe?.stripeStatus !== 'NOT_ELIGIBLE',
};

export const takesPayments = {
  paypal: ({ paypal }) => paypal?.paypalStatus === 2 && paypal.userEnabled !== false,
  stripe: ({ stripe }) =>
    ['ACCEPTING', 'RESTRICTED_SOON'].includes(stripe?.stripeStatus) && stripe.userEnabled !== false,
};

/** By a document's settings: its owner doesn't take payments for it there. */
export const isSuppressed = {
  paypal: ({ paymentSuppressed }) => paymentSuppressed === true,
  stripe: ({ stripePaymentSuppressed }) => stripePaymentSuppressed === true,
};

const laterFees = { percentage: 5.99, fixedAmount: 0.3, maxAmount: 0 };

export const paymentMethods = {
  paypal: [
    ['paypal', 'PayPal', paypalFees],
    ['paypal-credit-or-debit-card', 'Credit or debit card', paypalFees],
    ['paypal-ach', 'Bank transfer', { percentage: 1, fixedAmount: 0, maxAmount: 10 }],
  ],
  stripe: [
    ['card', 'Credit or debit card', stripeFees, ['visa', 'mastercard', 'amex', 'discover']],
    ['us_bank_account', 'Bank transfer', { percentage: 0.8, fixedAmount: 0, maxAmount: 5 }],
    ['apple_pay', 'Apple Pay', stripeFees],
    ['google_pay', 'Google Pay', stripeFees],
    ['link', 'Link', stripeFees],
    ['klarna', 'Klarna', laterFees],
    ['affirm', 'Affirm', laterFees],
  ],
};
