/**
 * The universal document record: one invoice or estimate together with
 * everything that the account's settings add to it. The page renderer draws
 * it and the calculation functions compute from it, so its types live below
 * both of them.
 *
 * Enumerated values are typed as plain numbers: they come from stored and
 * synced data, which may hold a value that this version doesn't know.
 */

/** A value that stored data may leave out or hold as null. */
export type Maybe<T> = T | null | undefined;

/** A point in time as the backend's JSON writes it. */
export type BackendDate = { __type: 'Date'; iso: string };

export interface CalculationItem {
  remoteId?: Maybe<string>;
  code?: Maybe<string>;
  description?: Maybe<string>;
  quantity?: Maybe<number>;
  rate?: Maybe<number>;
  unit?: Maybe<string>;
  taxable?: Maybe<boolean>;
  taxRate?: Maybe<number>;
  discountRate?: Maybe<number>;
  /** `ItemDiscountTypes` */
  discountType?: Maybe<number>;
}

/** A payment recorded inside a document. */
export interface EmbeddedPayment {
  amount?: Maybe<number>;
  /** `PaymentMethod` */
  paymentMethod?: Maybe<string>;
  date?: Maybe<Date>;
  notes?: Maybe<string>;
  surcharge?: Maybe<number>;
  /** `PassingFeesType` */
  feesType?: Maybe<number>;
  transactionId?: Maybe<string>;
}

/** A payment record of its own: completed (with a `date`) or scheduled. */
export interface PaymentRecord {
  remoteId?: Maybe<string>;
  objectId?: Maybe<string>;
  amount?: Maybe<number>;
  date?: Maybe<Date>;
  notes?: Maybe<string>;
  method?: Maybe<string>;
  provider?: Maybe<string>;
  transactionId?: Maybe<string>;
  payerObj?: Maybe<{ email?: Maybe<string> }>;
  surcharge?: Maybe<number>;
  deleted?: Maybe<boolean>;
  /** `PaymentTypes` */
  paymentType?: Maybe<number>;
  /** `PaymentModes` */
  paymentMode?: Maybe<number>;
  /** The percentage or the flat amount, as `paymentMode` says. */
  paymentValue?: Maybe<number>;
  dueDate?: Maybe<Date>;
  paymentTriggeredDate?: Maybe<Date>;
  label?: Maybe<string>;
  invoiceRemoteId?: Maybe<string>;
}

export interface CalculationClient {
  shipAmount?: Maybe<number>;
}

export interface CalculationSetting {
  /** Day text "yyyy-MM-dd" */
  invoiceDate?: Maybe<string>;
  /** `TaxTypes` */
  taxType?: Maybe<number>;
  taxRate?: Maybe<number>;
  taxLabel?: Maybe<string>;
  taxInclusive?: Maybe<boolean>;
  /** `DiscountTypes` */
  discountType?: Maybe<number>;
  discountRate?: Maybe<number>;
  discountAmount?: Maybe<number>;
  /** `DepositTypes` */
  depositType?: Maybe<number>;
  depositRate?: Maybe<number>;
  depositAmount?: Maybe<number>;
  /** `PassingFeesType` */
  feesType?: Maybe<number>;
  /** `InvoiceTermTypes` */
  termsDay?: Maybe<number>;
}

/** What the calculation functions read of a document. */
export interface CalculationDocument {
  client?: Maybe<CalculationClient>;
  items?: Maybe<readonly CalculationItem[]>;
  payments?: Maybe<readonly EmbeddedPayment[]>;
  setting?: Maybe<CalculationSetting>;
}

/** The fees that a payment provider takes, as its service reports them. */
export interface FeeSchedule {
  /** Percent of the amount paid */
  percentage?: Maybe<number>;
  fixedAmount?: Maybe<number>;
  /** The most that the fees may come to; missing or 0 means no limit. */
  maxAmount?: Maybe<number>;
}

export interface UniversalClient extends CalculationClient {
  remoteId?: Maybe<string>;
  clientRemoteId?: Maybe<string>;
  name?: Maybe<string>;
  email?: Maybe<string>;
  secondaryEmail?: Maybe<string>;
  phone?: Maybe<string>;
  mobile?: Maybe<string>;
  fax?: Maybe<string>;
  contact?: Maybe<string>;
  address1?: Maybe<string>;
  address2?: Maybe<string>;
  address3?: Maybe<string>;
  shipFob?: Maybe<string>;
  shipVia?: Maybe<string>;
  shipTracking?: Maybe<string>;
  shipDate?: Maybe<string>;
  shippingName?: Maybe<string>;
  shippingAddress1?: Maybe<string>;
  shippingAddress2?: Maybe<string>;
  shippingAddress3?: Maybe<string>;
}

export interface UniversalCompany {
  remoteId?: Maybe<string>;
  /** The contact person, or the business name where the document had none. */
  name?: Maybe<string>;
  /** The business name */
  company?: Maybe<string>;
  ownerName?: Maybe<string>;
  businessNumber?: Maybe<string>;
  businessNumberLabel?: Maybe<string>;
  email?: Maybe<string>;
  phone?: Maybe<string>;
  mobile?: Maybe<string>;
  fax?: Maybe<string>;
  website?: Maybe<string>;
  address1?: Maybe<string>;
  address2?: Maybe<string>;
  address3?: Maybe<string>;
}

export interface UniversalSetting extends CalculationSetting {
  remoteId?: Maybe<string>;
  /** Always filled: the document's day, else its creation day, else today. */
  invoiceDate: string;
  dueDate?: Maybe<string>;
  paidDate?: Maybe<string>;
  hideQuantityRate: boolean;
  logoUrl?: Maybe<string>;
  color?: Maybe<string>;
  /** `TemplateCodes` */
  template?: Maybe<number>;
  pdfTheme?: Maybe<string>;
  optionShipping?: Maybe<boolean>;
  optionItemCode?: Maybe<boolean>;
  optionQtyRate?: Maybe<boolean>;
  comment?: Maybe<string>;
  fullyPaid?: Maybe<boolean>;
  /** PayPal payment is switched off for the document. */
  paymentSuppressed?: Maybe<boolean>;
  /** Stripe payment is switched off for the document. */
  stripePaymentSuppressed?: Maybe<boolean>;
  passingFeesType?: Maybe<number>;
  estimateId?: Maybe<string>;
  estimateSignatureRequired?: Maybe<boolean>;
  estimateSignedText?: Maybe<string>;
  estimateSignedAt?: Maybe<Date>;
  acornFinancing?: Maybe<boolean>;
}

export interface UniversalMeta {
  deleted?: Maybe<boolean>;
  /** `DocTypes` */
  docType?: Maybe<number>;
  createDate: Date;
  /** Holds no valid time for a document that never reached the backend. */
  createdAt: Date;
  updatedAt: Date;
  updated: Date;
  stripePublishableKey?: Maybe<string>;
  dateFormat?: Maybe<string>;
  currencyCode: string;
  localeCode: string;
  /** The user's own labels, by setting key ("rename.item.rate"). */
  renames: Record<string, unknown>;
  pretty: boolean;
  themeColor: string;
  themeTemplate: number;
  themeColorLogo: boolean;
}

export interface UniversalLogo {
  url: string;
  alt?: Maybe<string>;
  deleted?: Maybe<boolean>;
}

export interface UniversalSignature {
  remoteId?: Maybe<string>;
  url?: Maybe<string>;
  signDate?: Maybe<string>;
}

export interface UniversalPhoto {
  url: string;
  name?: Maybe<string>;
  description?: Maybe<string>;
}

export interface PaymentInstructions {
  paypalEmail?: Maybe<string>;
  bank?: Maybe<string>;
  cheque?: Maybe<string>;
  other?: Maybe<string>;
  qrCodeEnabled?: Maybe<boolean>;
}

export interface RequestReview {
  reviewEnabled: boolean;
  reviewLink1: string;
}

export interface UniversalInvoice extends CalculationDocument {
  remoteId?: Maybe<string>;
  /** Absent for a document that never reached the backend. */
  objectId?: Maybe<string>;
  invoiceNo?: Maybe<string>;
  poNumber?: Maybe<string>;
  title?: Maybe<string>;
  docType?: Maybe<number>;
  deleted?: Maybe<boolean>;
  invoiceDate?: Maybe<string>;
  dueDate?: Maybe<string>;
  paidDate?: Maybe<string>;
  signDate?: Maybe<string>;
  createDate?: Maybe<BackendDate>;
  createdAt?: Maybe<string>;
  updatedAt?: Maybe<string>;
  /** Milliseconds since the epoch */
  updated?: Maybe<number | string>;
  subTotal?: Maybe<number>;
  taxAmount?: Maybe<number>;
  total: number;
  balanceDue: number;
  notes?: Maybe<string>;
  platform?: Maybe<string>;
  meta: UniversalMeta;
  client: UniversalClient;
  company: UniversalCompany;
  setting: UniversalSetting;
  items: CalculationItem[];
  payments: EmbeddedPayment[];
  paymentInstructions?: Maybe<PaymentInstructions>;
  requestReview?: Maybe<RequestReview>;
  logo?: Maybe<UniversalLogo>;
  signature?: Maybe<UniversalSignature>;
  photos: UniversalPhoto[];
}
