const paypalFees = { percentage: 3.49, fixedAmount: 0.49, maxAmount: 0 };
const stripeFees = { percentage: 2.9, fixedAmount: 0.3, maxAmount: 0 };

const paypalAccount = (paypalStatus, more = {}) => ({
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
        capabilities: ['ACH', 'APPLE_PAY', 'GOOGLE_PAY'],
        customCardProcessingCapability: { status: 'ACTIVE' },
      },
    ],
    progressiveOnboardingPendingOrders: [],
    progressiveOnboardingEmail: null,
    ...more,
  },
  extra: { showCSATSurvey: false },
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

/** The states that a test or the page of a provider can put an account into. */
export const providerStates = {
  paypal: {
    'not-eligible': () => ({}),
    initial: () => ({
      paypal: { paypalStatus: null, userEnabled: null },
      extra: { showCSATSurvey: false },
    }),
    pending: () => paypalAccount(0, { isPrimaryEmailConfirmed: false }),
    onboarded: () => paypalAccount(1, { isPrimaryEmailConfirmed: false }),
    accepting: () => paypalAccount(2),
    closed: () => paypalAccount(3),
    disabled: () => paypalAccount(2, { userEnabled: false }),
  },
  stripe: {
    'not-eligible': () => stripeAccount('NOT_ELIGIBLE', notStarted),
    initial: () => stripeAccount('INITIAL', notStarted),
    pending: () => stripeAccount('PENDING'),
    'pending-verification': () => stripeAccount('PENDING_VERIFICATION'),
    accepting: () => stripeAccount('ACCEPTING'),
    restricted: () => stripeAccount('RESTRICTED'),
    'restricted-soon': () => stripeAccount('RESTRICTED_SOON'),
    rejected: () => stripeAccount('REJECTED'),
    disabled: () => stripeAccount('ACCEPTING', { userEnabled: false }),
  },
};

export const takesPayments = {
  paypal: ({ paypal }) => paypal?.paypalStatus === 2 && paypal.userEnabled !== false,
  stripe: ({ stripe }) =>
    ['ACCEPTING', 'RESTRICTED_SOON'].includes(stripe?.stripeStatus) && stripe.userEnabled !== false,
};

export const paymentMethods = {
  paypal: [
    ['paypal', 'PayPal', paypalFees],
    ['paypal-credit-or-debit-card', 'Credit or debit card', paypalFees],
    ['paypal-ach', 'Bank transfer', { percentage: 1, fixedAmount: 0, maxAmount: 10 }],
  ],
  stripe: [
    ['card', 'Credit or debit card', stripeFees],
    ['us_bank_account', 'Bank transfer', { percentage: 0.8, fixedAmount: 0, maxAmount: 5 }],
  ],
};
