import type { IntlShape } from 'react-intl';
import { AppTheme } from '../../assets/theme/themes';
import { hasFeature } from '../../diagnostics/flags';
import { DiscountTypes, DocTypes, dateToString, SettingKeys, TaxTypes } from '../../domain';
import { invoiceMessages } from '../../i18n/messages';
import { getOS, isPlatformOS, PlatformOS } from '../../platform/platformHelpers';
import { uuid } from '../../platform/uuid';
import type { RInvoice, RInvoiceCompany, RInvoiceSetting } from '../database';
import { getSetting, incrementLastInvoiceNo } from '../settings';
import { getDueDate } from './terms';

type Formatter = Pick<IntlShape, 'formatMessage'>;

const text = (name: string) => getSetting<string>(name) || null;
const number = (name: string) => getSetting<number>(name) || 0;

/** A new invoice or estimate from the user's settings. Nothing is stored, its number neither. */
export function defaultInvoice(
  docType: number = DocTypes.DOCTYPE_INVOICE,
  intl?: Formatter,
): RInvoice {
  const isInvoice = docType === DocTypes.DOCTYPE_INVOICE;
  const now = new Date();
  const invoiceDate = dateToString(now);
  const setting = defaultInvoiceSetting(docType, intl);
  return {
    remoteId: uuid(),
    invoiceNo: incrementLastInvoiceNo(docType),
    docType,
    deleted: false,
    createDate: now,
    updated: now,
    updatedAt: null,
    invoiceDate,
    dueDate: isInvoice ? (getDueDate(invoiceDate, setting.termsDay ?? 0) ?? null) : null,
    setting,
    company: defaultInvoiceCompany(),
    title: text(isInvoice ? SettingKeys.RenameInvoiceTitle : SettingKeys.RenameEstimateTitle),
    items: [],
    photos: [],
    payments: [],
    platform: isPlatformOS(PlatformOS.IOS) || isPlatformOS(PlatformOS.ANDROID) ? getOS() : null,
    taxAmount: null,
    subtotal: null,
    total: null,
    poNumber: null,
    signDate: null,
    signature: null,
    balanceDue: null,
    client: null,
    sentStatus: null,
    localSentStatus: null,
  };
}

const taxLabel = (intl?: Formatter) =>
  getSetting<string>(SettingKeys.TaxLabel) ||
  intl?.formatMessage(invoiceMessages.taxLabelPlaceholder) ||
  'TAX';

export function defaultInvoiceSetting(
  docType: number = DocTypes.DOCTYPE_INVOICE,
  intl?: Formatter,
): RInvoiceSetting {
  const isEstimate = docType === DocTypes.DOCTYPE_ESTIMATE;
  const note = isEstimate ? SettingKeys.DefaultEstimateNote : SettingKeys.DefaultInvoiceNote;
  return {
    remoteId: uuid(),
    termsDay: docType === DocTypes.DOCTYPE_INVOICE ? number(SettingKeys.PaymentTerms) : null,
    taxType: number(SettingKeys.TaxType) || TaxTypes.TAX_NONE,
    taxLabel: taxLabel(intl),
    taxRate: number(SettingKeys.TaxRate),
    taxInclusive: Boolean(getSetting(SettingKeys.TaxInclusive)),
    comment: text(note) ?? '',
    fullyPaid: false,
    discountAmount: 0,
    discountRate: 0,
    discountType: DiscountTypes.DISCOUNT_NONE,
    logoUrl: null,
    color: text(SettingKeys.ThemeColor),
    template: number(SettingKeys.ThemeTemplate) || AppTheme.defaultInvoiceTemplate,
    optionShipping: null,
    optionItemCode: null,
    pdfTheme: null,
    paymentSuppressed: null,
    stripePaymentSuppressed: null,
    estimateId: null,
    depositType: null,
    depositRate: null,
    depositAmount: null,
    feesType: null,
    ...(isEstimate && estimateSetting()),
  };
}

function estimateSetting(): Partial<RInvoiceSetting> {
  const offersFinancing =
    hasFeature('acorn_financing_web') && (getSetting<boolean>(SettingKeys.AcornFinancing) ?? true);
  return {
    estimateSignatureRequired: getSetting<boolean>(SettingKeys.EstimateSignatureRequired) || null,
    estimateSignedText: null,
    estimateSignedAt: null,
    // Left out rather than false: the web app asks whether the field is there.
    ...(offersFinancing && { acornFinancing: true }),
  };
}

export function defaultInvoiceCompany(): RInvoiceCompany {
  // An empty text was entered on purpose and stays one.
  const value = (name: string) => getSetting<string>(name) ?? null;
  return {
    remoteId: uuid(),
    company: value(SettingKeys.CompanyName),
    name: value(SettingKeys.ContactName),
    email: value(SettingKeys.ContactEmail),
    phone: value(SettingKeys.ContactPhone),
    mobile: value(SettingKeys.ContactMobile),
    website: value(SettingKeys.ContactWebsiteUrl),
    businessNumber: value(SettingKeys.CompanyBusinessNumber),
    address1: value(SettingKeys.CompanyAddressLine1),
    address2: value(SettingKeys.CompanyAddressLine2),
    address3: value(SettingKeys.CompanyAddressLine3),
    fax: null,
  };
}
