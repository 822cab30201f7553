import { defineMessages } from './defineMessages';

/** The client list and editor. */
export const clientMessages = defineMessages({
  clientListTitle: {
    id: 'client.clientListTitle',
    defaultMessage: 'Clients',
  },
  emptyList: {
    id: 'client.emptyList',
    defaultMessage: 'Your clients will show up here',
  },
  nameHeader: {
    id: 'client.nameHeader',
    defaultMessage: 'Name',
  },
  totalBilledHeader: {
    id: 'client.totalBilledHeader',
    defaultMessage: 'Total Billed',
  },
  invoiceCount: {
    id: 'client.invoiceCount',
    defaultMessage: '{invoiceCount} {invoiceCount, plural, one {invoice} other {invoices}}',
  },
  deleteClientMessage: {
    id: 'invoice.deleteClientMessage',
    defaultMessage: "Are you sure you want to delete ''{client}''?",
  },
  deleteClientMessageGeneric: {
    id: 'invoice.deleteClientMessageGeneric',
    defaultMessage: 'Are you sure you want to delete this Client?',
  },
  removeClientMessage: {
    id: 'invoice.removeClientMessage',
    defaultMessage: "Are you sure you want to remove ''{client}''?",
  },
  removeClientMessageGeneric: {
    id: 'invoice.removeClientMessageGeneric',
    defaultMessage: 'Are you sure you want to remove this Client?',
  },
  importContactsButton: {
    id: 'client.importContactsButton',
    defaultMessage: 'Import from contacts',
  },
  importContactsPermission: {
    id: 'client.importContactsPermission',
    defaultMessage: 'Please, allow Fennimar to access your contacts in Settings',
  },
  statementTitle: {
    id: 'client.statementTitle',
    defaultMessage: 'Statement for {client}',
  },
  statementFilterInclude: {
    id: 'client.statementFilterInclude',
    defaultMessage: 'Include',
  },
  statementFilterTo: {
    id: 'client.statementFilterTo',
    defaultMessage: 'To',
  },
  statementFilterFrom: {
    id: 'client.statementFilterFrom',
    defaultMessage: 'From',
  },
  statementFilterCancel: {
    id: 'client.statementFilterCancel',
    defaultMessage: 'Cancel',
  },
  statementFilterApply: {
    id: 'client.statementFilterApply',
    defaultMessage: 'Apply Changes',
  },
  statementFilterDropdownSelectionAllInvoices: {
    id: 'client.statementFilterDropdownSelectionAllInvoices',
    defaultMessage: 'All invoices',
  },
  statementFilterDropdownSelectionOutstandingInvoices: {
    id: 'client.statementFilterDropdownSelectionOutstandingInvoices',
    defaultMessage: 'Outstanding invoices',
  },
  statementFilterDropdownSelectionPaidInvoices: {
    id: 'client.statementFilterDropdownSelectionPaidInvoices',
    defaultMessage: 'Paid invoices',
  },
  mobileLabel: {
    id: 'client.mobileLabel',
    defaultMessage: 'Mobile',
  },
  phoneLabel: {
    id: 'client.phoneLabel',
    defaultMessage: 'Phone',
  },
  faxLabel: {
    id: 'client.faxLabel',
    defaultMessage: 'Fax',
  },
});
