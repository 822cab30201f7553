import { AppTheme } from '../../components/theme';
import { type DocTypes, InvoiceTermTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import type { RInvoice } from '../../models/database';
import { defaultInvoiceItem } from '../../models/documents/record';
import { calculate } from '../../models/documents/totals';
import { getSetting } from '../../models/settings';
import type { RouteName, RouteParams } from '../../navigation/routes';
import type { ChangeHandlers } from './changes';

interface Opened {
  /** The document as it is at the tap. */
  invoice: RInvoice;
  docType: DocTypes;
  changes: ChangeHandlers;
}

/** What every form gets besides: `onSubmit` is the change that the row is named after. */
type GivenToAll = 'onSubmit' | 'onBack';

export interface FormRow<Name extends RouteName, Part> {
  screen: Name;
  /**
   * For a form about one part of the document: finds that part when the form opens once more, by the key that it had.
   * Without an answer the part is gone, and the form stays closed.
   */
  findPart?: (invoice: RInvoice, remoteId: string | undefined) => Part | null | undefined;
  params: (opened: Opened, part: Part) => Omit<NonNullable<RouteParams[Name]>, GivenToAll>;
}

const form = <Name extends RouteName, Part = undefined>(row: FormRow<Name, Part>) => row;

/** The forms of the editor, each by the change to the document that its values are handed to. */
export const forms = {
  onChangeInvoiceInfo: form({
    screen: 'InvoiceInfoScreen',
    params: ({ invoice: { invoiceNo, invoiceDate, dueDate, poNumber, setting }, docType }) => ({
      invoiceInfo: {
        invoiceNumber: invoiceNo ?? null,
        invoiceDate: invoiceDate || new Date().toISOString(),
        invoiceTerms: setting?.termsDay || InvoiceTermTypes.DUE_ON_RECEIPT,
        invoiceDueDate: dueDate ?? null,
        poNumber: poNumber ?? null,
      },
      docType,
    }),
  }),

  onChangeCompany: form({
    screen: 'InvoiceBusinessInfoScreen',
    params: ({ invoice: { company, setting } }) => ({
      businessInfo: {
        photoChanged: false,
        companyName: company?.company ?? '',
        contactName: company?.name ?? '',
        contactEmail: company?.email ?? '',
        contactPhone: company?.phone ?? '',
        contactMobile: company?.mobile ?? '',
        contactWebsiteUrl: company?.website ?? '',
        companyBusinessNumber: company?.businessNumber ?? '',
        companyAddress1: company?.address1 ?? '',
        companyAddress2: company?.address2 ?? '',
        companyAddress3: company?.address3 ?? '',
        themeColor:
          setting?.color ||
          getSetting<string>(SettingKeys.ThemeColor) ||
          AppTheme.defaultInvoiceColor,
      },
    }),
  }),

  onSaveFirstClient: form({ screen: 'NewClientScreen', params: () => ({}) }),

  onChangeClient: form({
    screen: 'InvoiceClientScreen',
    findPart: ({ client }) => client,
    params: ({ changes, docType }, client) => ({
      client,
      onDelete: changes.onDeleteClient,
      docType,
    }),
  }),

  onChangeItem: form({
    screen: 'InvoiceItemScreen',
    findPart: ({ items }, remoteId) =>
      items.find(item => item.remoteId === remoteId) ?? {
        ...defaultInvoiceItem(),
        ...(remoteId && { remoteId }),
      },
    params: ({ invoice, changes, docType }, item) => ({
      item,
      newItem: true,
      onDelete: changes.onDeleteItem,
      setting: invoice.setting ?? {},
      docType,
    }),
  }),

  onChangeDiscount: form({
    screen: 'InvoiceDiscountScreen',
    params({ invoice }) {
      const { discountAmount, discountType, discountRate } = invoice.setting ?? {};
      return { discount: { discountAmount, discountType, discountRate } };
    },
  }),

  onChangeTax: form({
    screen: 'InvoiceTaxesScreen',
    params({ invoice }) {
      const { taxInclusive, taxLabel, taxRate, taxType } = invoice.setting ?? {};
      return { taxes: { taxInclusive: taxInclusive ?? false, taxLabel, taxRate, taxType } };
    },
  }),

  onChangeDeposit: form({
    screen: 'InvoiceDepositScreen',
    params: ({ invoice }) => ({
      deposit: { ...invoice.setting },
      balanceTotal: calculate(invoice).total.toNumber(),
    }),
  }),

  onChangeNotes: form({
    screen: 'InvoiceNotesScreen',
    params: ({ invoice, docType }) => ({ settings: { ...invoice.setting }, docType }),
  }),

  onChangePhoto: form({
    screen: 'InvoicePhotoScreen',
    findPart: ({ photos }, remoteId) => photos.find(photo => photo.remoteId === remoteId),
    params: ({ changes, docType }, photo) => ({ photo, onDelete: changes.onDeletePhoto, docType }),
  }),
} satisfies Partial<Record<keyof ChangeHandlers, unknown>>;

export type FormName = keyof typeof forms;
/** The part of the document that a form is about. */
export type PartOf<Name extends FormName> = Parameters<(typeof forms)[Name]['params']>[1];
