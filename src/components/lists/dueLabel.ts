import type { IntlShape } from 'react-intl';
import { AppTheme } from '../../assets/theme/themes';
import { InvoiceTermTypes, stringToDate } from '../../domain';
import { formatDate } from '../../i18n/formatting';
import { localeStore } from '../../i18n/localeStore';
import { invoiceMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import type { RInvoice } from '../../models/database';
import { getPaidDate } from '../../models/documents/paidDate';
import { isInvoicePaid } from '../../models/documents/paidStatus';
import { getCompletedPayments, isPartialPaymentsMobile } from '../../models/documents/payments';
import { getRemainingDays } from '../../models/documents/terms';

export const TermsContext = { SCREEN: 'screen', LIST: 'list' } as const;
export type TermsContext = (typeof TermsContext)[keyof typeof TermsContext];

export interface DueLabel {
  text: string;
  color: string;
}

export function getTermsLabel(terms: number, intl: IntlShape): string {
  switch (terms) {
    case InvoiceTermTypes.NONE:
      return intl.formatMessage(invoiceMessages.termsNone);
    case InvoiceTermTypes.CUSTOM:
      return intl.formatMessage(invoiceMessages.termsCustom);
    case InvoiceTermTypes.DUE_ON_RECEIPT:
      return intl.formatMessage(invoiceMessages.termsDueOnReceipt);
    case InvoiceTermTypes.NEXT_DAY:
      return intl.formatMessage(invoiceMessages.termsNextDay);
    default:
      return intl.formatMessage(invoiceMessages.termsDaysLabel, { days: terms });
  }
}

interface DueInfo {
  intl: IntlShape;
  paid: boolean;
  paidDate?: Date;
  total?: number;
  terms?: number;
  dueDate?: string;
  invoiceDate?: string;
  context: TermsContext;
}

/** What a document's screen or a list's row says about its payment. */
export function getDueInLabel(info: DueInfo): DueLabel | undefined {
  const { intl, context, terms, total = 0 } = info;
  const isList = context === TermsContext.LIST;
  const { secondary, success, error } = AppTheme.text;
  const format = (day: string | Date) =>
    formatDate(intl, localeStore.dateFormat, typeof day === 'string' ? stringToDate(day) : day);
  const invoiceDay = info.invoiceDate ? format(info.invoiceDate) : '';
  const dueOn = (date: string) => intl.formatMessage(invoiceMessages.dueOn, { date });

  if (info.paid) {
    const date = info.paidDate ? format(info.paidDate) : '';
    const text = isList
      ? intl.formatMessage(invoiceMessages.paidOn, { date })
      : intl.formatMessage(invoiceMessages.paid);
    return { text, color: success };
  }
  if (isList && total <= 0) return undefined;
  if (terms === InvoiceTermTypes.NONE) {
    return isList ? { text: invoiceDay, color: secondary } : undefined;
  }
  if (terms === InvoiceTermTypes.DUE_ON_RECEIPT) {
    const inList = invoiceDay && dueOn(invoiceDay);
    const text = isList ? inList : intl.formatMessage(invoiceMessages.termsDueOnReceipt);
    return { text, color: secondary };
  }

  const days = getRemainingDays(info.dueDate);
  if (days === null) return { text: '', color: secondary };
  const color = days < 0 ? error : secondary;
  if (isList) return { text: invoiceDay && dueOn(format(info.dueDate!)), color };
  if (days < 0) return { text: intl.formatMessage(invoiceMessages.overdue), color };
  if (days === 0) return { text: intl.formatMessage(invoiceMessages.termsDueToday), color };
  return { text: intl.formatMessage(invoiceMessages.dueIn, { days }), color };
}

/** Where payments are records of their own, the document itself may hold none. */
function lastPaymentDay({ remoteId, payments }: RInvoice): Date | undefined {
  const day = getPaidDate(payments);
  if (day || !isPartialPaymentsMobile()) return day;
  const latest = getCompletedPayments(remoteId).max('date');
  return latest === null ? undefined : new Date(latest);
}

export const getInvoiceDueInLabel = (
  invoice: RInvoice,
  context: TermsContext,
): DueLabel | undefined => {
  const paid = isInvoicePaid(invoice);
  return getDueInLabel({
    intl: staticIntl,
    paid,
    paidDate: paid ? lastPaymentDay(invoice) : undefined,
    total: invoice.total ?? 0,
    terms: invoice.setting?.termsDay ?? undefined,
    dueDate: invoice.dueDate || undefined,
    invoiceDate: invoice.invoiceDate || undefined,
    context,
  });
};
