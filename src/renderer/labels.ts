import { SettingKeys } from '../domain/settingKeys';
import type { UniversalInvoice } from '../domain/universalInvoice';
import type { Dictionary } from './dictionary';
import { useDictionary, useInvoice } from './drawing';

/** A text of the page: the user's own, stored under `rename`, else the dictionary's. */
export interface LabelRef {
  readonly rename: string;
  readonly dictionary: string;
}

const label = (rename: string, dictionary: string): LabelRef => ({ rename, dictionary });

const contact = {
  phone: label('rename.contact.phone', 'textSetPhone'),
  mobile: label('rename.contact.mobile', 'text_mobile'),
  fax: label('rename.contact.fax', 'text_fax'),
};

export const labels = {
  thanksForBusiness: label('rename.footer-thank-you', 'thanksForBusiness'),
  pageNumbering: label('rename.general.pagenumbering', 'pdfPageNumberTemplate'),
  estimate: {
    number: label(SettingKeys.RenameEstimateEstimateNumber, 'pdfEstimateNo'),
    title: label(SettingKeys.RenameEstimateTitle, 'pdfEstimateTitle'),
    client: { to: label('rename.estimate.client.to', 'pdfEstimateBillingTo') },
  },
  invoice: {
    number: label(SettingKeys.RenameInvoiceInvoiceNumber, 'pdfInvoiceNo'),
    title: label(SettingKeys.RenameInvoiceTitle, 'pdfInvoiceTitle'),
    poNumber: label('rename.general.po-number', 'pdfPoNumber'),
    date: label('rename.general.date', 'pdfDate'),
    due: label('rename.general.due', 'pdfDue'),
    terms: label('rename.general.terms', 'pdfTerms'),
    dueDate: label('rename.general.due-date', 'pdfDueDate'),
    company: {
      ...contact,
      from: label('rename.company.from', 'from'),
      website: label('rename.contact.website', 'text_website'),
      businessNumber: label(SettingKeys.RenameCompanyBusinessNumber, 'prefix_business_number'),
    },
    client: {
      ...contact,
      to: label('rename.client.to', 'pdfBillingTo'),
      contact: label('rename.client.contact', 'text_contact'),
    },
    shipping: {
      title: label('rename.shipping.to', 'textShipping'),
      via: label('rename.shipping.via', 'pdfShippingVia'),
      date: label('rename.shipping.ship-date', 'pdfDate'),
      tracking: label('rename.shipping.tracking', 'pdfShippingTracking'),
      fob: label('rename.shipping.fob', 'pdfShippingFob'),
    },
    items: {
      description: label('rename.item.desc', 'pdfItemCode'),
      quantity: label(SettingKeys.RenameItemQuantity, 'pdfItemQuantity'),
      rate: label(SettingKeys.RenameItemRate, 'pdfItemRate'),
      amount: label('rename.item.amount', 'pdfItemAmount'),
      discount: label('rename.item.discount', 'pdfTotalDiscount'),
    },
    taxable: label('rename.summary.taxable', 'pdfTotalTaxable'),
    subtotal: label('rename.summary.subtotal', 'pdfTotalSubtotal'),
    discount: label('rename.summary.discount', 'pdfTotalDiscount'),
    tax: label('rename.summary.tax-rate', 'pdfTotalTaxRate'),
    surcharge: label('rename.summary.surcharge', 'pdfTotalSurcharge'),
    shippingTotal: label('rename.summary.shipping', 'pdfTotalShipping'),
    total: label('rename.summary.total', 'pdfTotalTotal'),
    paid: label('rename.summary.paid', 'pdfTotalPaid'),
    balanceDue: label('rename.summary.balance-due', 'pdfTotalBalanceDue'),
    depositDue: label('rename.summary.deposit-due', 'pdfTotalDepositDue'),
    nonTaxedRemark: label('rename.tax.taxable-items-disclaimer', 'pdfRemark'),
    signature: { date: label('rename.signature.date', 'pdfSignatureDate') },
    notes: { title: label('rename.general.notes', 'textComments') },
    surchargeNote: label('rename.payment.surchargeNote', 'pdfSurchargeNotes'),
    card: label('rename.payment.card', 'card'),
    cash: label('rename.payment.cash', 'cash'),
    check: label('rename.payment.check', 'check'),
    bankPayment: label('rename.payment.bank', 'bank'),
    creditCard: label('rename.payment.credit-card', 'creditCard'),
    paypal: label('rename.payment.paypal', 'paypal'),
    stripe: label('rename.payment.stripe', 'stripe'),
    chequePayment: label('rename.payment.cheque', 'cheque'),
    mobilePaymentApp: label('rename.payment.mobile-payment-app', 'mobilePaymentApp'),
    peerToPeer: label('rename.payment.peer-to-peer', 'peerToPeer'),
    pointOfSale: label('rename.payment.point-of-sale', 'pointOfSale'),
    debit: label('rename.payment.debit', 'debit'),
    otherPayment: label('rename.payment.other', 'other'),
    payment: label('rename.payment.payment', 'payment'),
    onlinePaymentFee: label('rename.payment.online-payment-fee', 'onlinePaymentFee'),
    upcomingPayments: label('rename.payment.upcoming-payments', 'upcomingPayments'),
    balanceRemaining: label('rename.payment.balance-remaining', 'balanceRemaining'),
    paymentInstructions: {
      title: label('rename.payment.instructions', 'pdfPaymentInstructions'),
      paypal: label('rename.payment.paypal', 'pdfPaymentPayPal'),
      cheque: label('rename.payment.check', 'pdfPaymentCheck'),
      bank: label('rename.payment.bank-transfer', 'pdfPaymentBankTransfer'),
      other: label('rename.payment.other', 'pdfPaymentOther'),
    },
  },
} as const;

/** The dictionary's text, whatever the user renamed. */
export const getDictionaryLabel = (dictionary: Dictionary, ref: LabelRef): string =>
  dictionary[ref.dictionary] ?? '';

export function getLabel(invoice: UniversalInvoice, dictionary: Dictionary, ref: LabelRef): string {
  const rename = invoice.meta.renames[ref.rename];
  if (typeof rename === 'string' && rename) {
    // Blanks alone are how a user takes a label away.
    if (!rename.trim()) return rename;
    const text = rename.trim().replace(/:$/, '').trim();
    if (text) return text;
  }
  return getDictionaryLabel(dictionary, ref);
}

export function useLabels() {
  const invoice = useInvoice();
  const dictionary = useDictionary();
  return {
    labels,
    getLabel: (ref: LabelRef) => getLabel(invoice, dictionary, ref),
    getDictionaryLabel: (ref: LabelRef) => getDictionaryLabel(dictionary, ref),
  };
}
