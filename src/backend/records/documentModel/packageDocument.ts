import type {
  BackendDate,
  CalculationDocument,
  CalculationItem,
  CalculationSetting,
  EmbeddedPayment,
  Maybe,
  UniversalClient,
  UniversalCompany,
} from '../../../domain/universalInvoice';

/** A point in time, as a date or as the backend writes it. */
export type AnyDate = Date | BackendDate;

export interface PackagePhoto {
  /** The photo record's own id */
  resourceRemoteId: string;
  name?: Maybe<string>;
  description?: Maybe<string>;
}

export interface PackageSetting extends CalculationSetting {
  remoteId: string;
  color?: Maybe<string>;
  template?: Maybe<number>;
  fullyPaid?: Maybe<boolean>;
  optionQtyRate?: Maybe<boolean>;
  paidDate?: Maybe<string>;
  dueDate?: Maybe<string>;
  paymentSuppressed?: Maybe<boolean>;
  stripePaymentSuppressed?: Maybe<boolean>;
  estimateId?: Maybe<string>;
  estimateSignatureRequired?: Maybe<boolean>;
  estimateSignedText?: Maybe<string>;
  estimateSignedAt?: Maybe<AnyDate>;
}

export type PackagePayment = Omit<EmbeddedPayment, 'date'> & { date?: Maybe<AnyDate> };

/** An invoice or estimate as the account's other clients exchange it. */
export interface PackageDocument {
  remoteId: string;
  objectId?: string;
  docType: number;
  deleted: boolean;
  invoiceNo: string;
  invoiceDate: string;
  createDate: AnyDate;
  updated: number;
  poNumber?: Maybe<string>;
  title?: Maybe<string>;
  notes?: Maybe<string>;
  sentStatus?: Maybe<{ name?: Maybe<string>; updatedAt?: Maybe<AnyDate> }>;
  client?: Maybe<UniversalClient>;
  company?: Maybe<UniversalCompany>;
  items?: CalculationItem[];
  photos?: PackagePhoto[];
  signature?: Maybe<{ resourceRemoteId: string; signDate: string }>;
  setting?: PackageSetting;
  payments?: PackagePayment[];
}

export const isInvoice = (document?: Maybe<{ docType: number }>) => document?.docType === 0;
export const isEstimate = (document?: Maybe<{ docType: number }>) => document?.docType === 1;
export const isReceipt = (document?: Maybe<{ docType: number }>) => document?.docType === 2;

const timeOf = (date: Maybe<AnyDate>) =>
  date && !(date instanceof Date) ? new Date(date.iso) : date;

/** What the calculation functions need of the document. */
export function getCalculatorInvoice(document: PackageDocument): CalculationDocument {
  const payments = isInvoice(document) ? (document.payments ?? []) : [];
  return {
    client: document.client ?? {},
    items: (document.items ?? []).map(item => ({ ...item, description: item.description || '' })),
    payments: payments.map(payment => ({ ...payment, date: timeOf(payment.date) })),
    setting: { ...document.setting, invoiceDate: document.invoiceDate },
  };
}
