import { defineMessages } from './defineMessages';

/** Expenses, receipts and their export. */
export const expenseMessages = defineMessages({
  addPhoto: {
    id: 'expense.addPhoto',
    defaultMessage: 'Add photo',
  },
  categoryLabel: {
    id: 'expense.categoryLabel',
    defaultMessage: 'Category',
  },
  categoryPlaceholder: {
    id: 'expense.categoryPlaceholder',
    defaultMessage: 'Set Category',
  },
  dateLabel: {
    id: 'expense.dateLabel',
    defaultMessage: 'Date',
  },
  deleteExpenseMessageGeneric: {
    id: 'expense.deleteExpenseMessageGeneric',
    defaultMessage: 'Are you sure you want to delete this Expense?',
  },
  descriptionPlaceholder: {
    id: 'expense.descriptionPlaceholder',
    defaultMessage: 'Description',
  },
  emptyListHeading: {
    id: 'expense.emptyListHeading',
    defaultMessage: 'Easy Expense Tracker',
  },
  emptyListSubheading: {
    id: 'expense.emptyListSubheading',
    defaultMessage: 'Scan any receipt and Fennimar captures the key info automatically',
  },
  expenseListTitle: {
    id: 'expense.expenseListTitle',
    defaultMessage: 'Expenses',
  },
  expenseSettingsButtonSubtitle: {
    id: 'expense.expenseSettingsButtonSubtitle',
    defaultMessage: 'Scan and organize receipts',
  },
  exportSettingsButtonTitle: {
    id: 'expense.exportSettingsButtonTitle',
    defaultMessage: 'Export Expense Summary',
  },
  exportFilterCancelButton: {
    id: 'expense.exportFilterCancelButton',
    defaultMessage: 'Cancel',
  },
  exportFilterExportButton: {
    id: 'expense.exportFilterExportButton',
    defaultMessage: 'Export',
  },
  exportFilterFrom: {
    id: 'expense.exportFilterFrom',
    defaultMessage: 'From',
  },
  exportFilterIncludeImages: {
    id: 'expense.exportFilterIncludeImages',
    defaultMessage: 'Include images',
  },
  exportFilterIncludeImagesDescription: {
    id: 'expense.exportFilterIncludeImagesDescription',
    defaultMessage:
      'The link to download the images will be sent to your business email address: {email}',
  },
  exportFilterIncludeImagesDescriptionNoEmail: {
    id: 'expense.exportFilterIncludeImagesDescriptionNoEmail',
    defaultMessage:
      'No email found, please update your business email in settings to include images',
  },
  exportFilterTitle: {
    id: 'expense.exportFilterTitle',
    defaultMessage: 'Export expenses',
  },
  exportFilterTo: {
    id: 'expense.exportFilterTo',
    defaultMessage: 'To',
  },
  manualEntry: {
    id: 'expense.manualEntry',
    defaultMessage: 'Manual Entry',
  },
  recordReceiptManually: {
    id: 'expense.recordReceiptManually',
    defaultMessage: 'Record a receipt manually',
  },
  merchantLabel: {
    id: 'expense.merchantLabel',
    defaultMessage: 'Merchant',
  },
  merchantPlaceholder: {
    id: 'expense.merchantPlaceholder',
    defaultMessage: 'Merchant Name',
  },
  processingFailedError: {
    id: 'expense.processingFailedError',
    defaultMessage: 'Processing failed',
  },
  processingFailedNetworkError: {
    id: 'expense.processingFailedNetworkError',
    defaultMessage: 'Processing failed due to network error',
  },
  processingFailedRateLimit: {
    id: 'expense.processingFailedRateLimit',
    defaultMessage: 'Processing failed - Too many requests',
  },
  scanReceipt: {
    id: 'expense.scanReceipt',
    defaultMessage: 'Scan Receipt',
  },
  taxLabel: {
    id: 'expense.taxLabel',
    defaultMessage: 'Tax',
  },
  totalLabel: {
    id: 'expense.totalLabel',
    defaultMessage: 'Total',
  },
});
