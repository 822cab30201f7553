import { DocTypes } from '../../../domain/docTypes';
import { invoiceMessages, type MessageDefinition } from '../../../i18n/messages';
import {
  type Documents,
  getAllEstimates,
  getAllInvoices,
  getClosedEstimates,
  getOpenEstimates,
  getOutstandingInvoices,
  getPaidInvoices,
} from '../../../models/documents/queries';

/** Route names of the lists' tabs. */
export const InvoiceListTabs = {
  ALL: 'AllInvoices',
  OUTSTANDING: 'Outstanding',
  PAID: 'Paid',
} as const;
export type InvoiceListTabs = (typeof InvoiceListTabs)[keyof typeof InvoiceListTabs];

export const EstimateListTabs = {
  ALL: 'AllEstimates',
  OPEN: 'Open',
  CLOSED: 'Closed',
} as const;
export type EstimateListTabs = (typeof EstimateListTabs)[keyof typeof EstimateListTabs];

export type ListTab = InvoiceListTabs | EstimateListTabs;

interface TabDescription {
  docType: DocTypes;
  getDocuments: () => Documents;
  title: MessageDefinition;
  emptyListMessage: MessageDefinition;
  tabBarAccessibilityLabel: string;
  accessibilityLabel: string;
  emptyListAccessibilityLabel: string;
}

export const listTabs: Readonly<Record<ListTab, TabDescription>> = {
  AllInvoices: {
    docType: DocTypes.DOCTYPE_INVOICE,
    getDocuments: getAllInvoices,
    title: invoiceMessages.invoiceTabAll,
    emptyListMessage: invoiceMessages.emptyAllInvoicesList,
    tabBarAccessibilityLabel: 'All Invoices tab',
    accessibilityLabel: 'All invoices tab',
    emptyListAccessibilityLabel: 'Empty invoice list',
  },
  Outstanding: {
    docType: DocTypes.DOCTYPE_INVOICE,
    getDocuments: getOutstandingInvoices,
    title: invoiceMessages.invoiceTabOutstanding,
    emptyListMessage: invoiceMessages.emptyOutstandingInvoicesList,
    tabBarAccessibilityLabel: 'Outstanding Invoices tab',
    accessibilityLabel: 'Outstanding invoices tab',
    emptyListAccessibilityLabel: 'Empty outstanding invoice list',
  },
  Paid: {
    docType: DocTypes.DOCTYPE_INVOICE,
    getDocuments: getPaidInvoices,
    title: invoiceMessages.invoiceTabPaid,
    emptyListMessage: invoiceMessages.emptyPaidInvoicesList,
    tabBarAccessibilityLabel: 'Paid Invoices tab',
    accessibilityLabel: 'Paid invoices tab',
    emptyListAccessibilityLabel: 'Empty paid invoice list',
  },
  AllEstimates: {
    docType: DocTypes.DOCTYPE_ESTIMATE,
    getDocuments: getAllEstimates,
    title: invoiceMessages.invoiceTabAll,
    emptyListMessage: invoiceMessages.emptyAllEstimatesList,
    tabBarAccessibilityLabel: 'All Estimates tab',
    accessibilityLabel: 'Estimate invoices tab',
    emptyListAccessibilityLabel: 'Empty estimate list',
  },
  Open: {
    docType: DocTypes.DOCTYPE_ESTIMATE,
    getDocuments: getOpenEstimates,
    title: invoiceMessages.estimateTabOpen,
    emptyListMessage: invoiceMessages.emptyOpenEstimatesList,
    tabBarAccessibilityLabel: 'Open Estimates tab',
    accessibilityLabel: 'Open invoices tab',
    emptyListAccessibilityLabel: 'Empty open estimate list',
  },
  Closed: {
    docType: DocTypes.DOCTYPE_ESTIMATE,
    getDocuments: getClosedEstimates,
    title: invoiceMessages.estimateTabClosed,
    emptyListMessage: invoiceMessages.emptyClosedEstimatesList,
    tabBarAccessibilityLabel: 'Closed Estimates tab',
    accessibilityLabel: 'Closed invoices tab',
    emptyListAccessibilityLabel: 'Empty closed estimate list',
  },
};
