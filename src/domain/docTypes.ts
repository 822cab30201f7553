// The values are stored on phones and servers: never change what one stands for.

/** `DOCTYPE_ALL` only ever stands in filters; no record carries it. */
export const DocTypes = {
  DOCTYPE_INVOICE: 0,
  DOCTYPE_ESTIMATE: 1,
  DOCTYPE_STATEMENT: 2,
  DOCTYPE_ALL: -1,
} as const;
export type DocTypes = (typeof DocTypes)[keyof typeof DocTypes];

export const TaxTypes = {
  TAX_NONE: 0,
  TAX_ITEM: 1,
  TAX_SUBTOTAL: 2,
  TAX_DEDUCTED: 3,
} as const;
export type TaxTypes = (typeof TaxTypes)[keyof typeof TaxTypes];

export const DiscountTypes = {
  DISCOUNT_NONE: 0,
  DISCOUNT_PER_ITEM: 1,
  DISCOUNT_PERCENTAGE: 2,
  DISCOUNT_FLAT_AMOUNT: 3,
} as const;
export type DiscountTypes = (typeof DiscountTypes)[keyof typeof DiscountTypes];

export const ItemDiscountTypes = {
  DISCOUNT_PERCENTAGE: 0,
  DISCOUNT_FLAT: 1,
} as const;
export type ItemDiscountTypes = (typeof ItemDiscountTypes)[keyof typeof ItemDiscountTypes];

export const DepositTypes = {
  NONE: 0,
  PERCENT: 1,
  FLAT: 2,
} as const;
export type DepositTypes = (typeof DepositTypes)[keyof typeof DepositTypes];

export const DepositRates = {
  DEPOSIT_NONE: 0,
  DEPOSIT_TEN: 10,
  DEPOSIT_TWENTY: 20,
  DEPOSIT_THIRTY: 30,
  DEPOSIT_FORTY: 40,
  DEPOSIT_FIFTY: 50,
} as const;
export type DepositRates = (typeof DepositRates)[keyof typeof DepositRates];

export const DepositAmounts = {
  DEPOSIT_NONE: 0,
} as const;
export type DepositAmounts = (typeof DepositAmounts)[keyof typeof DepositAmounts];

export const PaymentTypes = {
  NONE: 0,
  DEPOSIT: 1,
} as const;
export type PaymentTypes = (typeof PaymentTypes)[keyof typeof PaymentTypes];

export const PaymentModes = {
  NONE: 0,
  PERCENT: 1,
  FLAT: 2,
} as const;
export type PaymentModes = (typeof PaymentModes)[keyof typeof PaymentModes];

export const PaymentRates = {
  PAYMENT_NONE: 0,
  PAYMENT_TEN: 10,
  PAYMENT_TWENTY: 20,
  PAYMENT_THIRTY: 30,
  PAYMENT_FORTY: 40,
  PAYMENT_FIFTY: 50,
} as const;
export type PaymentRates = (typeof PaymentRates)[keyof typeof PaymentRates];

export const PaymentAmounts = {
  PAYMENT_NONE: 0,
} as const;
export type PaymentAmounts = (typeof PaymentAmounts)[keyof typeof PaymentAmounts];

function withReverseLookup<T extends Record<string, number>>(members: T) {
  // Not enumerable, so that listing the members yields the names alone.
  for (const [name, value] of Object.entries(members)) {
    Object.defineProperty(members, value, { value: name });
  }
  return members as T & { readonly [value: number]: keyof T };
}

/** How the fees of online payments are passed on to the client. */
export const PassingFeesType = withReverseLookup({ MARKUP: 0, SURCHARGE: 1 } as const);
export type PassingFeesType = 0 | 1;

export const PhotoTypes = {
  INVOICE: 0,
  LOGO: 1,
  SIGNATURE: 2,
  EXPENSE: 3,
} as const;
export type PhotoTypes = (typeof PhotoTypes)[keyof typeof PhotoTypes];

/** Designs of the document page: Classic, Compact, Clean, Sharp, Redmond, Bold, Wave. */
export const TemplateCodes = {
  STYLE_1: 1,
  STYLE_2: 2,
  STYLE_3: 3,
  STYLE_4: 4,
  STYLE_5: 5,
  STYLE_6: 6,
  STYLE_7: 7,
} as const;
export type TemplateCodes = (typeof TemplateCodes)[keyof typeof TemplateCodes];

/** Days until a document is due; the values up to 0 have a meaning of their own. The picker shows this order. */
export const InvoiceTermTypes = {
  NONE: -2,
  CUSTOM: -1,
  DUE_ON_RECEIPT: 0,
  NEXT_DAY: 1,
  DAYS_2: 2,
  DAYS_3: 3,
  DAYS_4: 4,
  DAYS_5: 5,
  DAYS_6: 6,
  DAYS_7: 7,
  DAYS_10: 10,
  DAYS_14: 14,
  DAYS_21: 21,
  DAYS_30: 30,
  DAYS_45: 45,
  DAYS_60: 60,
  DAYS_90: 90,
  DAYS_120: 120,
  DAYS_180: 180,
  DAYS_365: 365,
} as const;
export type InvoiceTermTypes = (typeof InvoiceTermTypes)[keyof typeof InvoiceTermTypes];

export const PaymentLabel = {
  DEPOSIT: 'Deposit',
  PAYMENT: 'Payment',
} as const;
export type PaymentLabel = (typeof PaymentLabel)[keyof typeof PaymentLabel];
