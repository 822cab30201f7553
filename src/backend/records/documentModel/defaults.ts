import { dateToString } from '../../../domain/dateTexts';
import {
  DiscountTypes,
  DocTypes,
  InvoiceTermTypes,
  ItemDiscountTypes,
  TaxTypes,
} from '../../../domain/docTypes';
import { uuid } from '../../../platform/uuid';
import type { PackageDocument, PackageSetting } from './packageDocument';

export const createDefaultContact = () => ({
  name: undefined,
  email: undefined,
  address1: undefined,
  phone: undefined,
  fax: undefined,
  mobile: undefined,
});

export const createDefaultCompany = () => ({
  ...createDefaultContact(),
  remoteId: uuid(),
  businessNumber: undefined,
  company: undefined,
  website: undefined,
  ownerName: undefined,
});

export const createDefaultDocumentItem = () => ({
  code: '',
  description: '',
  rate: 0,
  taxable: true,
  remoteId: uuid(),
  quantity: 1,
  taxRate: 0,
  discountRate: 0,
  discountType: ItemDiscountTypes.DISCOUNT_PERCENTAGE,
});

type Numbered = { invoiceNo: string; setting: PackageSetting };

function createDefaultDocument(docType: number, { invoiceNo, setting }: Numbered): PackageDocument {
  const now = new Date();
  return {
    remoteId: uuid(),
    docType,
    invoiceNo,
    setting,
    company: createDefaultCompany(),
    items: [createDefaultDocumentItem()],
    photos: [],
    createDate: now,
    invoiceDate: dateToString(now),
    updated: now.getTime(),
    deleted: false,
  };
}

export const createDefaultInvoice = (
  invoiceNo: string,
  setting: PackageSetting,
): PackageDocument => ({
  ...createDefaultDocument(DocTypes.DOCTYPE_INVOICE, { invoiceNo, setting }),
  payments: [],
});

export const createDefaultEstimate = (
  invoiceNo: string,
  setting: PackageSetting,
): PackageDocument => createDefaultDocument(DocTypes.DOCTYPE_ESTIMATE, { invoiceNo, setting });

type Labels = { taxLabelPlaceHolder: string };

const createDefaultSettings = ({ taxLabelPlaceHolder }: Labels): PackageSetting => ({
  remoteId: uuid(),
  taxType: TaxTypes.TAX_NONE,
  taxLabel: taxLabelPlaceHolder,
  taxRate: 0,
  taxInclusive: false,
  discountAmount: 0,
  discountRate: 0,
  discountType: DiscountTypes.DISCOUNT_NONE,
  color: null,
  template: null,
  optionQtyRate: false,
});

export const createDefaultInvoiceSettings = (labels: Labels): PackageSetting => ({
  ...createDefaultSettings(labels),
  termsDay: InvoiceTermTypes.DUE_ON_RECEIPT,
});

export const createDefaultEstimateSettings = (labels: Labels): PackageSetting => ({
  ...createDefaultSettings(labels),
  fullyPaid: false,
  estimateSignatureRequired: null,
  estimateSignedText: null,
  estimateSignedAt: null,
});
