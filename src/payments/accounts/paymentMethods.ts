/** Who carries out a method; its id begins with one of these and "$". */
export enum PaymentsProviderNames {
  PAYPAL = 'paypal',
  STRIPE = 'stripe',
}

export enum PaymentMethodStatus {
  ALLOWED = 'allowed',
  BLOCKED = 'blocked',
}

export const PaypalPaymentMethodEnum = {
  PAYPAL_CREDIT_OR_DEBIT: 'paypal-credit-or-debit-card',
  PAYPAL: 'paypal',
  PAYPAL_ACH: 'paypal-ach',
} as const;

/** Named as Stripe names them. */
export const StripePaymentMethodEnum = {
  ACSS_DEBIT: 'acss_debit',
  AFFIRM: 'affirm',
  AFTERPAY_CLEARPAY: 'afterpay_clearpay',
  ALIPAY: 'alipay',
  AMAZON_PAY: 'amazon_pay',
  APPLE_PAY: 'apple_pay',
  BACS_DEBIT: 'bacs_debit',
  BANCONTACT: 'bancontact',
  BLIK: 'blik',
  CARD: 'card',
  CARTES_BANCAIRES: 'cartes_bancaires',
  CASHAPP: 'cashapp',
  CUSTOMER_BALANCE: 'customer_balance',
  EPS: 'eps',
  GIROPAY: 'giropay',
  GOOGLE_PAY: 'google_pay',
  IDEAL: 'ideal',
  KLARNA: 'klarna',
  LINK: 'link',
  MULTIBANCO: 'multibanco',
  P24: 'p24',
  SEPA_DEBIT: 'sepa_debit',
  SOFORT: 'sofort',
  US_BANK_ACCOUNT: 'us_bank_account',
  WECHAT_PAY: 'wechat_pay',
  ZIP: 'zip',
} as const;

export const CombinedProvidersPaymentMethodEnum = {
  ...StripePaymentMethodEnum,
  ...PaypalPaymentMethodEnum,
} as const;

/** A way for clients to pay. Its status holds for the account or for one document, as it was asked for. */
export interface PaymentMethodRecord {
  id: string;
  provider: `${PaymentsProviderNames}`;
  name: string;
  status: `${PaymentMethodStatus}`;
  description: string;
  /** Addresses of SVG pictures */
  logo: string[];
  fees: PaymentMethodFees;
}

/** In the currency of the provider's account. */
export interface PaymentMethodFees {
  percentage: number;
  fixedAmount?: number | null;
  /** The most for one payment; missing or 0 means no limit. */
  maxAmount?: number | null;
}

export interface PaymentMethodList {
  paymentMethods: PaymentMethodRecord[];
}

/** What a method's id begins with; "paypal" alone would also match other methods' names. */
export const idPrefixOf = (provider: string): string => `${provider}$`;

type MethodSummary = Pick<PaymentMethodRecord, 'provider' | 'name'> & { status?: string };

/** Each provider's methods as events name them: "card-enabled,link-disabled". */
export function generateComponentsByProviderFromPaymentMethods(
  methods: readonly MethodSummary[] | undefined,
): Record<PaymentsProviderNames, string | undefined> {
  const components: Record<string, string | undefined> = { stripe: undefined, paypal: undefined };
  for (const { provider, name, status } of methods ?? []) {
    const summary = `${name}-${status === PaymentMethodStatus.ALLOWED ? 'enabled' : 'disabled'}`;
    const before = components[provider];
    components[provider] = before === undefined ? summary : `${before},${summary}`;
  }
  return components as Record<PaymentsProviderNames, string | undefined>;
}
