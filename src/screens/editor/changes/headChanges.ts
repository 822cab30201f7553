import { parseISO } from 'date-fns/parseISO';
import { dateToString } from '../../../domain/dateTexts';
import { DocTypes } from '../../../domain/docTypes';
import type { ChangeContext } from './context';
import { save } from './context';

export interface InvoiceInfo {
  invoiceNumber: string | null;
  invoiceDate: string;
  invoiceTerms: number;
  invoiceDueDate: string | null;
  poNumber: string | null;
}

export interface BusinessInfo {
  companyName: string;
  contactName: string;
  contactEmail: string;
  contactPhone: string;
  contactMobile: string;
  contactWebsiteUrl: string;
  companyBusinessNumber: string;
  companyAddress1: string;
  companyAddress2: string;
  companyAddress3: string;
  themeColor: string;
}

/** The local day of a day text or of a full timestamp. */
export const dayOf = (text: string): string => dateToString(parseISO(text));

export const headChanges = (context: ChangeContext) => ({
  onChangeInvoiceInfo(values: InvoiceInfo): void {
    const { editor } = context;
    editor.update({
      invoiceNo: values.invoiceNumber,
      invoiceDate: dayOf(values.invoiceDate),
      poNumber: values.poNumber,
    });
    if (editor.docType === DocTypes.DOCTYPE_INVOICE) {
      editor.update({ dueDate: values.invoiceDueDate || null });
      editor.updateSetting({ termsDay: values.invoiceTerms });
    }
    save(context);
  },

  onChangeCompany(values: BusinessInfo): void {
    const { editor } = context;
    const { company } = editor.invoice;
    if (!company) return;
    editor.update({
      company: {
        ...company,
        company: values.companyName,
        name: values.contactName,
        email: values.contactEmail,
        phone: values.contactPhone,
        mobile: values.contactMobile,
        website: values.contactWebsiteUrl,
        businessNumber: values.companyBusinessNumber,
        address1: values.companyAddress1,
        address2: values.companyAddress2,
        address3: values.companyAddress3,
      },
    });
    editor.updateSetting({ color: values.themeColor });
    save(context);
  },
});
