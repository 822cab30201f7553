import { dictionaries } from '../../i18n/dictionaries';
import { getSupportedLocale } from '../../i18n/locales';
import { DiscountTypes, DocTypes, InvoiceTermTypes, TaxTypes } from '../../domain/docTypes';
import type { UniversalInvoice } from '../../domain/universalInvoice';
import { defaultLogoPicture } from '../primitives/defaultLogoPicture';
import { getImageUrl, getLogoTransform } from '../primitives/images';
import { universalInvoiceToHTML } from './universalInvoiceToHTML';

export interface SamplePage {
  locale: string;
  currencyCode: string;
  /** `TemplateCodes` */
  themeTemplate: number;
  themeColor: string;
  /** Percent */
  scale?: number;
  logoUrl?: string;
}

const item = (
  remoteId: string,
  code: string,
  description: string,
  quantity: number,
  rate: number,
) => ({
  remoteId,
  code,
  description,
  quantity,
  rate,
  discountRate: 0,
  discountType: DiscountTypes.DISCOUNT_NONE,
  taxRate: 0,
  taxable: true,
});

function sampleInvoice({
  locale,
  currencyCode,
  themeTemplate,
  themeColor,
  logoUrl,
}: SamplePage): UniversalInvoice {
  const now = new Date();
  const moment = now.toISOString();
  const day = moment.slice(0, 10);
  return {
    remoteId: 'sample-document',
    objectId: 'sample-document',
    docType: DocTypes.DOCTYPE_INVOICE,
    invoiceNo: 'INV0001',
    title: 'Invoice',
    invoiceDate: day,
    dueDate: moment,
    createDate: { __type: 'Date', iso: moment },
    createdAt: moment,
    updatedAt: moment,
    updated: String(now.getTime()),
    deleted: false,
    total: 878.8,
    balanceDue: 878.8,
    notes: 'Thank you for your business!\n\nThis is a sample invoice.',
    company: {
      remoteId: 'sample-company',
      name: 'Robin Greenfield',
      company: 'Greenfield Gardens',
      email: 'robin@greenfieldgardens.example',
      address1: '12 Orchard Lane',
      address2: 'Springfield, IL',
      mobile: '(555) 010-0147',
    },
    client: {
      name: 'Jamie Porter',
      email: 'jamie.porter@mail.example',
      address1: '48 Maple Street',
      phone: '(555) 010-0193',
    },
    items: [
      item('sample-item-1', 'Lawn mowing', 'Cleaned up front yard and mowed', 2, 35),
      item('sample-item-2', 'Flower Bed Weeding', 'Front and side beds', 4, 25),
      item('sample-item-3', 'High Quality Mulch', '(per bag)', 3, 45),
      item('sample-item-4', 'Tree Pruning', 'Magnolia tree in front.\nCherry tree in back', 12, 45),
    ],
    photos: [],
    payments: [],
    paymentInstructions: {
      bank: 'All major credit cards accepted.',
      paypalEmail: '',
      cheque: '',
      other: '',
    },
    setting: {
      invoiceDate: day,
      termsDay: InvoiceTermTypes.DUE_ON_RECEIPT,
      taxType: TaxTypes.TAX_SUBTOTAL,
      taxLabel: 'Sales Tax',
      taxRate: 4,
      taxInclusive: false,
      discountType: DiscountTypes.DISCOUNT_NONE,
      discountRate: 0,
      discountAmount: 0,
      color: themeColor,
      template: themeTemplate,
      optionQtyRate: false,
      hideQuantityRate: false,
    },
    logo: { url: logoUrl ? getImageUrl(logoUrl, getLogoTransform(2)) : defaultLogoPicture },
    meta: {
      deleted: false,
      docType: DocTypes.DOCTYPE_INVOICE,
      createDate: now,
      createdAt: now,
      updatedAt: now,
      updated: now,
      currencyCode,
      localeCode: locale,
      renames: { 'rename.estimate.title': 'Estimate', 'rename.invoice.title': 'Invoice' },
      pretty: false,
      themeColor,
      themeTemplate,
      themeColorLogo: false,
    },
  };
}

/** A sample invoice in a design and colour, for choosing among them. */
export const getTemplateHTML = (sample: SamplePage): string =>
  universalInvoiceToHTML({
    invoice: sampleInvoice(sample),
    dictionary: dictionaries[getSupportedLocale(sample.locale)],
    scale: sample.scale,
  });
