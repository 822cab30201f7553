import { defineMessages } from './defineMessages';

/** Invoices and estimates: lists, editor, preview, sending and payments. */
export const invoiceMessages = defineMessages({
  acornFeatureDesc: {
    id: 'invoice.acornFeatureDesc',
    defaultMessage:
      'Land more jobs, win more upsells, and get paid faster by offering financing options. ',
  },
  acornLearnMore: {
    id: 'invoice.acornLearnMore',
    defaultMessage: 'Learn more',
  },
  acornFeatureTitle: {
    id: 'invoice.acornFeatureTitle',
    defaultMessage: 'Show Financing Options',
  },
  invoiceListTitle: {
    id: 'invoice.invoiceListTitle',
    defaultMessage: 'Invoices',
  },
  invoiceTitle: {
    id: 'invoice.invoiceTitle',
    defaultMessage: 'Invoice',
  },
  newInvoice: {
    id: 'invoice.newInvoice',
    defaultMessage: 'New Invoice',
  },
  invoiceTitleLabel: {
    id: 'invoice.invoiceTitleLabel',
    defaultMessage: 'Invoice Title',
  },
  estimateListTitle: {
    id: 'invoice.estimateListTitle',
    defaultMessage: 'Estimates',
  },
  estimateTitle: {
    id: 'invoice.estimateTitle',
    defaultMessage: 'Estimate',
  },
  newEstimate: {
    id: 'invoice.newEstimate',
    defaultMessage: 'New Estimate',
  },
  estimateTitleLabel: {
    id: 'invoice.estimateTitleLabel',
    defaultMessage: 'Estimate Title',
  },
  save: {
    id: 'invoice.save',
    defaultMessage: 'Save',
  },
  send: {
    id: 'invoice.send',
    defaultMessage: 'Send',
  },
  itemTitle: {
    id: 'invoice.itemTitle',
    defaultMessage: 'Item',
  },
  addItemLabel: {
    id: 'invoice.addItemLabel',
    defaultMessage: 'Add Item',
  },
  addPaymentLabel: {
    id: 'invoice.addPaymentLabel',
    defaultMessage: 'Add Payment',
  },
  emailDiscard: {
    id: 'invoice.emailDiscard',
    defaultMessage:
      "Your email hasn't been sent. Would you like to keep editing or to discard the changes?",
  },
  dataDiscardError: {
    id: 'invoice.dataDiscardError',
    defaultMessage:
      'Some fields contain invalid data. Would you like to keep editing or to discard the changes?',
  },
  dataDiscardErrorDepositAmount: {
    id: 'invoice.dataDiscardErrorDepositAmount',
    defaultMessage:
      'Deposit cannot exceed invoice balance. Would you like to keep editing or discard changes?',
  },
  deleteItemMessage: {
    id: 'invoice.deleteItemMessage',
    defaultMessage: "Are you sure you want to delete ''{description}''",
  },
  deletePhotoMessage: {
    id: 'invoice.deletePhotoMessage',
    defaultMessage: "Are you sure you want to delete photo ''{description}''?",
  },
  deletePaymentMessage: {
    id: 'invoice.deletePaymentMessage',
    defaultMessage: 'Are you sure you want to delete payment of {amount}?',
  },
  deletePaymentMessageGeneric: {
    id: 'invoice.deletePaymentMessage',
    defaultMessage: 'Are you sure you want to delete this payment?',
  },
  descriptionLabel: {
    id: 'invoice.descriptionLabel',
    defaultMessage: 'Description',
  },
  descriptionPlaceholder: {
    id: 'invoice.descriptionPlaceholder',
    defaultMessage: 'Description',
  },
  rateLabel: {
    id: 'invoice.rateLabel',
    defaultMessage: 'Unit Cost',
  },
  rateLabelPlaceholder: {
    id: 'invoice.rateLabelPlaceholder',
    defaultMessage: 'RATE',
  },
  unitLabel: {
    id: 'invoice.unitLabel',
    defaultMessage: 'Unit',
  },
  unitLabelPlaceholders: {
    id: 'invoice.unitLabelPlaceholders',
    defaultMessage: 'hours, days',
  },
  quantityLabel: {
    id: 'invoice.quantityLabel',
    defaultMessage: 'Quantity',
  },
  quantityLabelPlaceholder: {
    id: 'invoice.quantityLabelPlaceholder',
    defaultMessage: 'QTY',
  },
  taxableLabel: {
    id: 'invoice.taxableLabel',
    defaultMessage: 'Taxable',
  },
  invoiceItemTaxRateLabel: {
    id: 'invoice.invoiceItemTaxRateLabel',
    defaultMessage: 'Tax Rate',
  },
  totalLabel: {
    id: 'invoice.totalLabel',
    defaultMessage: 'Total',
  },
  subtotalLabel: {
    id: 'invoice.subtotalLabel',
    defaultMessage: 'Subtotal',
  },
  balanceDueLabel: {
    id: 'invoice.balanceDueLabel',
    defaultMessage: 'Balance Due',
  },
  shippingLabel: {
    id: 'invoice.shippingLabel',
    defaultMessage: 'Shipping',
  },
  clientTitle: {
    id: 'invoice.clientTitle',
    defaultMessage: 'Client',
  },
  clientLabel: {
    id: 'invoice.clientLabel',
    defaultMessage: 'To',
  },
  clientEmailLabel: {
    id: 'invoice.clientEmailLabel',
    defaultMessage: 'To',
  },
  clientPlaceholder: {
    id: 'invoice.clientPlaceholder',
    defaultMessage: 'Client',
  },
  clientNamePlaceholder: {
    id: 'invoice.clientNamePlaceholder',
    defaultMessage: 'Client Name',
  },
  clientEmailPlaceholder: {
    id: 'invoice.clientEmailPlaceholder',
    defaultMessage: 'Email',
  },
  clientSecondaryEmailPlaceholder: {
    id: 'invoice.clientSecondaryEmailPlaceholder',
    defaultMessage: 'Secondary Email',
  },
  clientPhonePlaceholder: {
    id: 'invoice.clientPhonePlaceholder',
    defaultMessage: 'Phone Number',
  },
  clientMobilePlaceholder: {
    id: 'invoice.clientMobilePlaceholder',
    defaultMessage: 'Mobile Number',
  },
  clientFaxPlaceholder: {
    id: 'invoice.clientFaxPlaceholder',
    defaultMessage: 'Fax Number',
  },
  clientPhoneLabel: {
    id: 'invoice.clientPhoneLabel',
    defaultMessage: 'Phone',
  },
  clientMobileLabel: {
    id: 'invoice.clientMobileLabel',
    defaultMessage: 'Mobile',
  },
  clientFaxLabel: {
    id: 'invoice.clientFaxLabel',
    defaultMessage: 'Fax',
  },
  clientAddress1Placeholder: {
    id: 'invoice.clientAddress1Placeholder',
    defaultMessage: 'Address 1',
  },
  clientAddress2Placeholder: {
    id: 'invoice.clientAddress2Placeholder',
    defaultMessage: 'Address 2',
  },
  clientAddress3Placeholder: {
    id: 'invoice.clientAddress3Placeholder',
    defaultMessage: 'Address 3',
  },
  clientContactPlaceholder: {
    id: 'invoice.clientContactPlaceholder',
    defaultMessage: 'Contact',
  },
  noClient: {
    id: 'invoice.noClient',
    defaultMessage: 'No Client',
  },
  taxTypeLabel: {
    id: 'invoice.taxTypeLabel',
    defaultMessage: 'Tax',
  },
  taxTypeNone: {
    id: 'invoice.taxTypeNone',
    defaultMessage: 'None',
  },
  taxTypeItem: {
    id: 'invoice.taxTypeItem',
    defaultMessage: 'Per Item',
  },
  taxTypeSubtotal: {
    id: 'invoice.taxTypeSubtotal',
    defaultMessage: 'On The Total',
  },
  taxTypeDeducted: {
    id: 'invoice.taxTypeDeducted',
    defaultMessage: 'Deducted',
  },
  taxLabelLabel: {
    id: 'invoice.taxLabelLabel',
    defaultMessage: 'Label',
  },
  taxLabelPlaceholder: {
    id: 'invoice.taxLabelPlaceholder',
    defaultMessage: 'Tax',
  },
  taxRateLabel: {
    id: 'invoice.taxRateLabel',
    defaultMessage: 'Rate',
  },
  taxInclusiveLabel: {
    id: 'invoice.taxInclusiveLabel',
    defaultMessage: 'Inclusive',
  },
  taxInclusiveInstructions: {
    id: 'invoice.taxInclusiveInstructions',
    defaultMessage: 'Turn on if prices already include Tax',
  },
  paymentAmountLabel: {
    id: 'invoice.paymentAmountLabel',
    defaultMessage: 'Amount',
  },
  paymentMethodLabel: {
    id: 'invoice.paymentMethodLabel',
    defaultMessage: 'Payment method',
  },
  paymentMethodLabelNew: {
    id: 'invoice.paymentMethodLabelNew',
    defaultMessage: 'Method',
  },
  paymentMethodCash: {
    id: 'invoice.paymentMethodCash',
    defaultMessage: 'Cash',
  },
  paymentMethodCard: {
    id: 'invoice.paymentMethodCard',
    defaultMessage: 'Card',
  },
  paymentMethodPeerToPeer: {
    id: 'invoice.paymentMethodPeerToPeer',
    defaultMessage: 'Peer-to-peer payment',
  },
  paymentMethodCheque: {
    id: 'invoice.paymentMethodCheque',
    defaultMessage: 'Check',
  },
  paymentMethodPOS: {
    id: 'invoice.paymentMethodPOS',
    defaultMessage: 'Point-of-sale system',
  },
  paymentMethodBank: {
    id: 'invoice.paymentMethodBank',
    defaultMessage: 'Bank transfer',
  },
  mobilePaymentApp: {
    id: 'invoice.mobilePaymentApp',
    defaultMessage: 'Mobile payment app',
  },
  paymentName: {
    id: 'invoice.paymentName',
    defaultMessage: 'Name',
  },
  paymentMethodDebit: {
    id: 'invoice.paymentMethodDebit',
    defaultMessage: 'Debit',
  },
  paymentMethodCreditCard: {
    id: 'invoice.paymentMethodCreditCard',
    defaultMessage: 'Credit',
  },
  paymentMethodPaypal: {
    id: 'invoice.paymentMethodPaypal',
    defaultMessage: 'PayPal',
  },
  paymentMethodStripe: {
    id: 'invoice.paymentMethodStripe',
    defaultMessage: 'Stripe',
  },
  paymentMethodOther: {
    id: 'invoice.paymentMethodOther',
    defaultMessage: 'Other',
  },
  additionalDetailsTitle: {
    id: 'invoice.additionalDetailsTitle',
    defaultMessage: 'Additional details',
  },
  notesLabel: {
    id: 'invoice.notesLabel',
    defaultMessage: 'Notes',
  },
  photoTitle: {
    id: 'invoice.photoTitle',
    defaultMessage: 'Photo',
  },
  addPhoto: {
    id: 'invoice.addPhoto',
    defaultMessage: 'Add photo',
  },
  manualPaymentMethods: {
    id: 'invoice.manualPaymentMethods',
    defaultMessage: 'Manual Payment Methods',
  },
  paymentInstructionsTitle: {
    id: 'invoice.paymentInstructions.title',
    defaultMessage: 'Payment Info',
  },
  paymentInstructionsSubtitle: {
    id: 'invoice.paymentInstructions.subtitle',
    defaultMessage: 'Do not enter sensitive information',
  },
  paymentInstructionsSubtitleChecks: {
    id: 'invoice.paymentInstructions.subtitleChecks',
    defaultMessage: 'Make Checks Payable To, Payment instructions and options',
  },
  paymentInstructionsQRCodeLabel: {
    id: 'invoice.paymentInstructionsQRCodeLabel',
    defaultMessage: 'QR Code',
  },
  paymentInstructionsQRCodeTitle: {
    id: 'invoice.paymentInstructionsQRCodeTitle',
    defaultMessage: 'QR Code to Online Payments',
  },
  paymentInstructionsFeesTypeTitle: {
    id: 'invoice.paymentInstructionsFeesTypeTitle',
    defaultMessage: 'Payment Processing Fees',
  },
  paymentFeesCoverTransactionsFeesDescription: {
    id: 'invoice.paymentFeesCoverTransactionsFeesDescription',
    defaultMessage: 'Adds {surcharge} to invoice when a customer pays with Fennimar Payments.',
  },
  paymentFeesCoverTransactionsSurchargeLabel: {
    id: 'invoice.paymentFeesCoverTransactionsSurchargeLabel',
    defaultMessage: 'surcharge',
  },
  paymentFeesMarkupSurchargeLink: {
    id: 'invoice.paymentFeesMarkupSurchargeLink',
    defaultMessage: 'Add fees with surcharge',
  },
  paymentFeesMarkupSurchargeLinkBadge: {
    id: 'invoice.paymentFeesMarkupSurchargeLinkBadge',
    defaultMessage: 'New',
  },
  paymentInstructionsFeesTypeMethodLabel: {
    id: 'invoice.paymentInstructionsFeesTypeMethodLabel',
    defaultMessage: 'Method:',
  },
  paymentInstructionsFeesTypeSwitchLabel: {
    id: 'invoice.paymentInstructionsFeesTypeSwitchLabel',
    defaultMessage: 'Always add surcharge',
  },
  paymentInstructionsFeesTypeSurcharge: {
    id: 'invoice.paymentInstructionsFeesTypeSurcharge',
    defaultMessage: 'Add surcharge when invoice paid online',
  },
  paymentInstructionsFeesTypeSurchargeShort: {
    id: 'invoice.paymentInstructionsFeesTypeSurchargeShort',
    defaultMessage: 'Add surcharge',
  },
  qrCodeDescription: {
    id: 'invoice.qrCodeDescription',
    defaultMessage: 'Enable clients to scan from invoice and pay online',
  },
  paymentInstructionsFeesTypeMarkup: {
    id: 'invoice.paymentInstructionsFeesTypeMarkup',
    defaultMessage: 'Mark up all items',
  },
  paymentInstructionsPaypalLabel: {
    id: 'invoice.paymentInstructionsPaypalLabel',
    defaultMessage: 'Paypal email',
  },
  paymentInstructionsPaypalPlaceholder: {
    id: 'invoice.paymentInstructionsPaypalPlaceholder',
    defaultMessage: 'Enter your paypal email address',
  },
  paymentInstructionsChequeLabel: {
    id: 'invoice.paymentInstructionsChequeLabel',
    defaultMessage: 'Make checks payable to',
  },
  paymentInstructionsChequePlaceholder: {
    id: 'invoice.paymentInstructionsChequePlaceholder',
    defaultMessage: "Your or your business's name",
  },
  paymentInstructionsLabel: {
    id: 'invoice.paymentInstructions.paymentLabel',
    defaultMessage: 'Payment Instructions',
  },
  paymentInstructionsPlaceholder: {
    id: 'invoice.paymentInstructions.placeholder',
    defaultMessage: 'Specify instructions for payments or deposits',
  },
  paymentInstructionsOtherPlaceholder: {
    id: 'invoice.paymentInstructionsOtherPlaceholder',
    defaultMessage: 'Additional payment instructions',
  },
  paymentAddFeesTitle: {
    id: 'invoice.paymentAddFeesTitle',
    defaultMessage: 'Payment Processing Fees',
  },
  paymentAddFeesDescription: {
    id: 'invoice.paymentAddFeesDescription',
    defaultMessage:
      'Cover the cost of payment processing by adding a markup to your invoice. The markup is automatically calculated and distributed across items.',
  },
  paymentAddFeesDescriptionNew: {
    id: 'invoice.paymentAddFeesDescriptionNew',
    defaultMessage:
      'Cover the cost of payment processing fees by either marking up the invoice or adding a surcharge only when the invoice is paid with Fennimar Payments.',
  },
  paymentAddFeesNotEligibleDescription: {
    id: 'invoice.paymentAddFeesNotEligibleDescription',
    defaultMessage:
      'Start accepting Online Payments and use this feature to cover payment processing fees.',
  },
  paymentAddFeesButtonTitle: {
    id: 'invoice.paymentAddFeesButtonTitle',
    defaultMessage: 'Add fees with mark up',
  },
  paymentAddFeesButtonTitleDisabled: {
    id: 'invoice.paymentAddFeesButtonTitleDisabled',
    defaultMessage: '✓ Fees Added',
  },
  paymentDepositsTitle: {
    id: 'invoice.paymentDepositsTitle',
    defaultMessage: 'Deposit',
  },
  paymentDepositsDescription: {
    id: 'invoice.paymentDepositsDescription',
    defaultMessage: 'Request a deposit to be paid digitally.',
  },
  paymentDepositsNotEligibleDescription: {
    id: 'invoice.paymentDepositsNotEligibleDescription',
    defaultMessage: 'Start accepting Online Payments to request a deposit on this invoice.',
  },
  depositsFeatureGateBody: {
    id: 'invoice.depositsFeatureGateBody',
    defaultMessage: 'Request a percentage or fixed-amount deposit on your invoice.',
  },
  paymentAmount: {
    id: 'invoice.paymentAmount',
    defaultMessage: 'Amount',
  },
  paymentNone: {
    id: 'invoice.paymentNone',
    defaultMessage: 'None',
  },
  paymentTypeTitle: {
    id: 'invoice.paymentTypeTitle',
    defaultMessage: 'Type',
  },
  paymentTypePercent: {
    id: 'invoice.paymentTypePercent',
    defaultMessage: 'Percent',
  },
  paymentDepositsNoDeposit: {
    id: 'invoice.paymentDepositsNoDeposit',
    defaultMessage: 'No Deposit',
  },
  paymentTypeFlatAmount: {
    id: 'invoice.paymentTypeFlatAmount',
    defaultMessage: 'Flat Amount',
  },
  signature: {
    id: 'invoice.signature',
    defaultMessage: 'Signature',
  },
  signed: {
    id: 'invoice.signed',
    defaultMessage: 'Signed',
  },
  signedOn: {
    id: 'invoice.signedOn',
    defaultMessage: 'Signed on {date}',
  },
  reSign: {
    id: 'invoice.reSign',
    defaultMessage: 'Re-sign',
  },
  notesPlaceholder: {
    id: 'invoice.notesPlaceholder',
    defaultMessage: 'Notes',
  },
  saveAsDefault: {
    id: 'invoice.saveAsDefault',
    defaultMessage: 'Save as default',
  },
  itemAdditionalDetailsPlaceholder: {
    id: 'invoice.itemAdditionalDetailsPlaceholder',
    defaultMessage: 'Additional Details',
  },
  recentItemsHeader: {
    id: 'invoice.recentItemsHeader',
    defaultMessage: 'Recent Items',
  },
  savedItemsHeader: {
    id: 'invoice.savedItemsHeader',
    defaultMessage: 'Saved Items',
  },
  paymentNotesPlaceholder: {
    id: 'invoice.paymentNotesPlaceholder',
    defaultMessage: 'Notes',
  },
  invoiceNumberLabel: {
    id: 'invoice.invoiceNumberLabel',
    defaultMessage: 'Invoice Number',
  },
  invoiceNumberPlaceholder: {
    id: 'invoice.invoiceNumberPlaceholder',
    defaultMessage: 'INV0000',
  },
  invoiceInfoTitle: {
    id: 'invoice.invoiceInfoTitle',
    defaultMessage: 'Invoice Info',
  },
  estimateNumberLabel: {
    id: 'invoice.estimateNumberLabel',
    defaultMessage: 'Estimate Number',
  },
  estimateEmptyHistoryList: {
    id: 'estimate.emptyHistoryList',
    defaultMessage: 'Your estimate history will show up here',
  },
  estimateEmptyHistoryListSubheading: {
    id: 'estimate.emptyHistoryListSubheading',
    defaultMessage: 'Manually save or send an estimate to save a version',
  },
  estimateNumberPlaceholder: {
    id: 'estimate.estimateNumberPlaceholder',
    defaultMessage: 'EST0000',
  },
  estimateInfoTitle: {
    id: 'estimate.estimateInfoTitle',
    defaultMessage: 'Estimate Info',
  },
  preview: {
    id: 'invoice.preview',
    defaultMessage: 'Preview',
  },
  previewError: {
    id: 'invoice.previewError',
    defaultMessage: 'Error loading invoice preview',
  },
  clientStatementError: {
    id: 'invoice.clientStatementError',
    defaultMessage: 'No Invoices match your selected filter',
  },
  businessInfoLabel: {
    id: 'invoice.businessInfoLabel',
    defaultMessage: 'Business Name, Email & Phone',
  },
  markPaid: {
    id: 'invoice.markPaid',
    defaultMessage: 'Mark paid',
  },
  markUnpaid: {
    id: 'invoice.markUnpaid',
    defaultMessage: 'Mark unpaid',
  },
  undoPayment: {
    id: 'invoice.undoPayment',
    defaultMessage:
      'This will undo your most recently recorded payments. Would you like to mark this invoice as unpaid?',
  },
  noItemsError: {
    id: 'invoice.noItemsError',
    defaultMessage: 'Please, add an item first',
  },
  payments: {
    id: 'invoice.payments',
    defaultMessage: 'Payments',
  },
  payment: {
    id: 'invoice.payment',
    defaultMessage: 'Payment',
  },
  deleteEstimateMessage: {
    id: 'invoice.deleteEstimateMessage',
    defaultMessage: 'Are you sure you want to delete this Estimate?',
  },
  deleteInvoiceMessage: {
    id: 'invoice.deleteInvoiceMessage',
    defaultMessage: 'Are you sure you want to delete this Invoice?',
  },
  sendInvoiceMessageTitle: {
    id: 'invoice.sendInvoiceMessage',
    defaultMessage: 'Send invoice to {email}?',
  },
  sendEstimateMessageTitle: {
    id: 'invoice.sendEstimateMessage',
    defaultMessage: 'Send estimate to {email}?',
  },
  sendInvoiceMessagePlaceholder: {
    id: 'invoice.sendInvoiceMessagePlaceholder',
    defaultMessage: 'Message (optional)',
  },
  sendReminderMessagesDueInFuture: {
    id: 'invoice.sendReminderMessagesDueInFuture',
    defaultMessage:
      'Hello,\n\nThis is a friendly reminder that your invoice is due in {noOfDays} {noOfDays, plural, one {day} other {days}}. We appreciate your prompt payment.\n\nIf you already made a payment, please ignore this message.\n\nThank you,\n{businessName}',
  },
  sendReminderMessagesOverdue: {
    id: 'invoice.sendReminderMessagesOverdue',
    defaultMessage:
      'Hello,\n\nThis is a friendly reminder that your invoice is overdue. We appreciate your prompt payment.\n\nIf you already made a payment, please ignore this message.\n\nThank you,\n{businessName}',
  },
  sendReminderMessagesDueToday: {
    id: 'invoice.sendReminderMessagesDueToday',
    defaultMessage:
      'Hello,\n\nThis is a friendly reminder that your invoice is due today. We appreciate your prompt payment.\n\nIf you already made a payment, please ignore this message.\n\nThank you,\n{businessName}',
  },
  termsNone: {
    id: 'invoice.termsNone',
    defaultMessage: 'None',
  },
  termsDueOnReceipt: {
    id: 'invoice.termsDueOnReceipt',
    defaultMessage: 'Due on receipt',
  },
  termsDueToday: {
    id: 'invoice.termsDueToday',
    defaultMessage: 'Due Today',
  },
  termsCustom: {
    id: 'invoice.termsCustom',
    defaultMessage: 'Custom',
  },
  termsNextDay: {
    id: 'invoice.termsNextDay',
    defaultMessage: 'Next Day',
  },
  termsDaysLabel: {
    id: 'invoice.termsDaysLabel',
    defaultMessage: '{days} Days',
  },
  dueIn: {
    id: 'invoice.dueIn',
    defaultMessage: 'Due in {days} {days, plural, one {day} other {days}}',
  },
  termsLabel: {
    id: 'invoice.termsLabel',
    defaultMessage: 'Terms',
  },
  dateLabel: {
    id: 'invoice.dateLabel',
    defaultMessage: 'Date',
  },
  dueDateLabel: {
    id: 'invoice.dueDateLabel',
    defaultMessage: 'Due Date',
  },
  overdue: {
    id: 'invoice.overdue',
    defaultMessage: 'Overdue',
  },
  daysOverdue: {
    id: 'invoice.daysOverdue',
    defaultMessage: '{days} {days, plural, one {Day} other {Days}} Overdue',
  },
  dueToday: {
    id: 'invoice.dueToday',
    defaultMessage: 'Due Today',
  },
  dueOn: {
    id: 'invoice.dueOn',
    defaultMessage: 'Due {date}',
  },
  noDate: {
    id: 'invoice.noDate',
    defaultMessage: 'No date',
  },
  estimateMakeInvoice: {
    id: 'invoice.estimateMakeInvoice',
    defaultMessage: 'Make Invoice',
  },
  invoiceMakeEstimate: {
    id: 'invoice.invoiceMakeEstimate',
    defaultMessage: 'Convert to estimate',
  },
  invoiceMakeEstimateConfirmation: {
    id: 'invoice.invoiceMakeEstimateConfirmation',
    defaultMessage: '{oldDocId} converted to {newDocId}',
  },
  invoiceMakeEstimateMessage: {
    id: 'invoice.invoiceMakeEstimateMessage',
    defaultMessage: '{docId} will be converted to an estimate.',
  },
  saveVersion: {
    id: 'invoice.saveVersion',
    defaultMessage: 'Save version',
  },
  restore: {
    id: 'invoice.restore',
    defaultMessage: 'Restore',
  },
  restoreMessage: {
    id: 'invoice.restore.message',
    defaultMessage:
      'Are you sure you want to restore this version? The current invoice state will be backed up.',
  },
  paid: {
    id: 'invoice.paid',
    defaultMessage: 'Paid',
  },
  paidOn: {
    id: 'invoice.paidOn',
    defaultMessage: 'Paid {date}',
  },
  emptyAllEstimatesList: {
    id: 'invoice.emptyAllEstimatesList',
    defaultMessage:
      'Show clients the costs by making an estimate, later you can convert it to an invoice.',
  },
  emptyOpenEstimatesList: {
    id: 'invoice.emptyOpenEstimatesList',
    defaultMessage: "Estimates that haven't been converted to an invoice will show up here.",
  },
  emptyClosedEstimatesList: {
    id: 'invoice.emptyClosedEstimatesList',
    defaultMessage: 'Estimates that have been converted to an invoice will show up here.',
  },
  emptyAllInvoicesList: {
    id: 'invoice.emptyAllInvoicesList',
    defaultMessage:
      'Your invoices will show up here. Click the plus button below to create your first invoice!',
  },
  emptyPaidInvoicesList: {
    id: 'invoice.emptyPaidInvoicesList',
    defaultMessage: 'Invoices that you mark paid will show up here.',
  },
  emptyOutstandingInvoicesList: {
    id: 'invoice.emptyOutstandingInvoicesList',
    defaultMessage: 'Invoices that are not yet paid show up here.',
  },
  invoiceTabAll: {
    id: 'invoice.invoiceTabAll',
    defaultMessage: 'All',
  },
  invoiceTabOutstanding: {
    id: 'invoice.invoiceTabOutstanding',
    defaultMessage: 'Outstanding',
  },
  invoiceTabPaid: {
    id: 'invoice.invoiceTabPaid',
    defaultMessage: 'Paid',
  },
  estimateTabOpen: {
    id: 'invoice.estimateTabOpen',
    defaultMessage: 'Open',
  },
  estimateTabClosed: {
    id: 'invoice.estimateTabClosed',
    defaultMessage: 'Closed',
  },
  discountLabel: {
    id: 'invoice.discountLabel',
    defaultMessage: 'Discount',
  },
  discountAmount: {
    id: 'invoice.discountAmount',
    defaultMessage: 'Amount',
  },
  discountPercentageLabel: {
    id: 'invoice.discountPercentageLabel',
    defaultMessage: 'Percentage',
  },
  discountTypeNone: {
    id: 'invoice.discountTypeNone',
    defaultMessage: 'No Discount',
  },
  discountTypePerItem: {
    id: 'invoice.discountTypePerItem',
    defaultMessage: 'Per Item',
  },
  discountTypePercentage: {
    id: 'invoice.discountTypePercentage',
    defaultMessage: 'Percentage',
  },
  discountTypeFlatAmount: {
    id: 'invoice.discountTypeFlatAmount',
    defaultMessage: 'Flat Amount',
  },
  listSearchPlaceholder: {
    id: 'invoice.listSearchPlaceholder',
    defaultMessage: 'Search by Client Name',
  },
  emptySearchListMessage: {
    id: 'invoice.emptySearchListMessage',
    defaultMessage: "No client names match your search ''{query}''",
  },
  sentStatusDraft: {
    id: 'invoice.sentStatusDraft',
    defaultMessage: 'Draft',
  },
  sentStatusOpened: {
    id: 'invoice.sentStatusOpened',
    defaultMessage: 'Opened',
  },
  sentStatusSent: {
    id: 'invoice.sentStatusSent',
    defaultMessage: 'Sent',
  },
  sentStatusDelivered: {
    id: 'invoice.sentStatusDelivered',
    defaultMessage: 'Delivered',
  },
  sentStatusReminded: {
    id: 'invoice.sentStatusReminded',
    defaultMessage: 'Reminded',
  },
  sentStatusDropped: {
    id: 'invoice.sentStatusDropped',
    defaultMessage: 'Dropped',
  },
  sentStatusLoading: {
    id: 'invoice.sentStatusLoading',
    defaultMessage: 'Loading',
  },
  sentStatusViewed: {
    id: 'invoice.sentStatusViewed',
    defaultMessage: 'Viewed',
  },
  sentStatusSending: {
    id: 'invoice.sentStatusSending',
    defaultMessage: 'Sending',
  },
  sentStatusFailedToSend: {
    id: 'invoice.sentStatusFailedToSend',
    defaultMessage: 'Failed to Send',
  },
  sentStatusSigned: {
    id: 'invoice.sentStatusSigned',
    defaultMessage: 'Signed',
  },
  provideEmailError: {
    id: 'invoice.provideEmailError',
    defaultMessage: 'Please provide an email for the client first',
  },
  history: {
    id: 'invoice.history',
    defaultMessage: 'History',
  },
  emptyHistoryList: {
    id: 'invoice.emptyHistoryList',
    defaultMessage: 'Your invoice history will show up here',
  },
  emptyHistoryListSubheading: {
    id: 'invoice.emptyHistoryListSubheading',
    defaultMessage: 'Manually save or send an invoice to save a version',
  },
  invoiceOpenedMessage: {
    id: 'invoice.invoiceOpenedMessage',
    defaultMessage: 'Your invoice ({number}) has been read by {name}',
  },
  invoiceDroppedMessage: {
    id: 'invoice.invoiceDroppedMessage',
    defaultMessage:
      'Unable to deliver invoice ({number}) to {name}. Please check the email address and try again.',
  },
  invoiceFailedMessage: {
    id: 'invoice.invoiceFailedMessage',
    defaultMessage: 'Your invoice ({number}) was not sent.',
  },
  invoiceOnlinePaymentLinkButtonTitle: {
    id: 'invoice.onlinePayment.linkButtonTitle',
    defaultMessage: 'View Online Payment Link',
  },
  invoiceOnlinePaymentLinkModalTitle: {
    id: 'invoice.onlinePayment.linkModalTitle',
    defaultMessage: 'Payment Link Not Available',
  },
  invoiceOnlinePaymentLinkModalText: {
    id: 'invoice.onlinePayment.linkModalText',
    defaultMessage:
      'Your Online Payment Link is temporarily unavailable. Confirm Online Payments is enabled for this invoice and try again.',
  },
  invoiceOnlinePaymentLinkCancelCta: {
    id: 'invoice.onlinePayment.linkCancelCta',
    defaultMessage: 'Dismiss',
  },
  invoiceOnlinePaymentPreviewTitle: {
    id: 'invoice.onlinePayment.previewTitle',
    defaultMessage: 'Online Payment Preview',
  },
  invoiceOnlinePaymentPreviewCancelCta: {
    id: 'invoice.onlinePayment.previewCancelCta',
    defaultMessage: 'Dismiss',
  },
  invoiceOnlinePaymentPreviewSubmitCta: {
    id: 'invoice.onlinePayment.previewSubmitCta',
    defaultMessage: 'Set Up',
  },
  estimateOpenedMessage: {
    id: 'invoice.estimateOpenedMessage',
    defaultMessage: 'Your estimate ({number}) has been read by {name}',
  },
  estimateSignedMessage: {
    id: 'invoice.estimateSignedMessage',
    defaultMessage: 'Your estimate ({number}) has been signed by {name}',
  },
  estimateDroppedMessage: {
    id: 'invoice.estimateDroppedMessage',
    defaultMessage:
      'Unable to deliver estimate ({number}) to {name}. Please check the email address and try again.',
  },
  estimateFailedMessage: {
    id: 'invoice.estimateFailedMessage',
    defaultMessage: 'Your estimate ({number}) was not sent.',
  },
  sendingFailedTitle: {
    id: 'invoice.sendingFailedMessage',
    defaultMessage: 'Sending Failed',
  },
  share: {
    id: 'invoice.share',
    defaultMessage: 'Share',
  },
  print: {
    id: 'invoice.print',
    defaultMessage: 'Print',
  },
  poNumber: {
    id: 'invoice.poNumber',
    defaultMessage: 'PO Number',
  },
  sms: {
    id: 'invoice.sms',
    defaultMessage: 'Text',
  },
  openIn: {
    id: 'invoice.openIn',
    defaultMessage: 'Open In…',
  },
  emailInvoice: {
    id: 'invoice.emailInvoice',
    defaultMessage: 'Email Invoice',
  },
  emailEstimate: {
    id: 'invoice.emailEstimate',
    defaultMessage: 'Email Estimate',
  },
  invoicesCSVExport: {
    id: 'invoice.invoicesCSVExport',
    defaultMessage: 'Export as Spreadsheet',
  },
  uploadingPhotoProgress: {
    id: 'invoice.uploadingPhotoProgress',
    defaultMessage: 'uploading photo {percentage}% of {total}MB',
  },
  uploadingPhotoError: {
    id: 'invoice.uploadingPhotoError',
    defaultMessage: 'Error uploading photo',
  },
  uploadingPhotoNetworkError: {
    id: 'invoice.uploadingPhotoNetworkError',
    defaultMessage: 'Network Error uploading photo',
  },
  saveMessageAsDefault: {
    id: 'invoice.saveMessageAsDefault',
    defaultMessage: 'Save message as default',
  },
  sendReminder: {
    id: 'invoice.sendReminder',
    defaultMessage: 'Send Reminder',
  },
  reorderItems: {
    id: 'invoice.reorderItems',
    defaultMessage: 'Reorder',
  },
  reorderItemsByKeys: {
    id: 'invoice.reorderItemsByKeys',
    defaultMessage: 'Move with the arrow keys',
  },
  reorderItemsDone: {
    id: 'invoice.reorderItemsDone',
    defaultMessage: 'Done',
  },
  requestReviewTitle: {
    id: 'invoice.requestReview.title',
    defaultMessage: 'Request Review',
  },
  requestReviewPlaceholder: {
    id: 'invoice.requestReview.placeholder',
    defaultMessage: 'Review link',
  },
  requestReviewValidUrl: {
    id: 'invoice.requestReview.validUrl',
    defaultMessage: 'Please enter a valid url',
  },
  requestReviewPrompt: {
    id: 'invoice.requestReview.prompt',
    defaultMessage: 'Please leave a rating/review on',
  },
  templatesColorTitle: {
    id: 'invoice.templates.colorTitle',
    defaultMessage: 'Color',
  },
  templatesColorHexTitle: {
    id: 'invoice.templates.colorHexTitle',
    defaultMessage: 'Color Hex',
  },
  templatesTemplateTitle: {
    id: 'invoice.templates.templateTitle',
    defaultMessage: 'Template',
  },
  templatesTemplateSubtitle: {
    id: 'invoice.templates.templateSubtitle',
    defaultMessage: 'Select your invoice design and color',
  },
  templatesDesignTitle: {
    id: 'invoice.templates.designTitle',
    defaultMessage: 'Design',
  },
  templatesStyleTitle: {
    id: 'invoice.templates.styleTitle',
    defaultMessage: 'Style',
  },
  createClientStatement: {
    id: 'invoice.createClientStatement',
    defaultMessage: 'Create Statement',
  },
  shareClientStatement: {
    id: 'invoice.shareClientStatement',
    defaultMessage: 'Share Statement',
  },
  newClientStatement: {
    id: 'invoice.newClientStatement',
    defaultMessage: 'New Statement',
  },
  clientStatementTitle: {
    id: 'invoice.clientStatementTitle',
    defaultMessage: 'Statement',
  },
  getLink: {
    id: 'invoice.getLink',
    defaultMessage: 'Get link',
  },
  sentStatusEmailLimitReached: {
    id: 'invoice.sentStatusEmailLimitReached',
    defaultMessage: 'Failed to Send',
  },
  processingSurcharge: {
    id: 'invoice.processingSurcharge',
    defaultMessage: 'Online Payment Fee',
  },
  estimateRequestClientSignature: {
    id: 'estimate.requestClientSignature',
    defaultMessage: 'Request Client Signature',
  },
  selectMethod: {
    id: 'invoice.selectMethod',
    defaultMessage: 'Select method',
  },
  selectMethodTitle: {
    id: 'invoice.selectPaymentMethod',
    defaultMessage: 'Select payment method',
  },
  paymentScheduling: {
    id: 'invoice.paymentScheduling',
    defaultMessage: 'Payment Scheduling',
  },
  invoiceTotal: {
    id: 'invoice.invoiceTotal',
    defaultMessage: 'Invoice Total',
  },
  amountRemaining: {
    id: 'invoice.amountRemaining',
    defaultMessage: 'Amount Remaining',
  },
  thisInvoiceHasBeenPaid: {
    id: 'invoice.thisInvoiceHasBeenPaid',
    defaultMessage: 'This invoice has been paid',
  },
  upcomingPayments: {
    id: 'invoice.upcomingPayments',
    defaultMessage: 'Upcoming Payments',
  },
  requestADeposit: {
    id: 'invoice.requestADeposit',
    defaultMessage: 'Request a Deposit',
  },
  finalPayment: {
    id: 'invoice.finalPayment',
    defaultMessage: 'Final Payment',
  },
  due: {
    id: 'invoice.due',
    defaultMessage: 'Due',
  },
  /** With the name of a planned payment, such as "Deposit". */
  namedPaymentDue: {
    id: 'invoice.namedPaymentDue',
    defaultMessage: '{name} Due',
  },
  pastDue: {
    id: 'invoice.pastDue',
    defaultMessage: 'Past Due Date',
  },
  amountExceeded: {
    id: 'invoice.amountExceeded',
    defaultMessage: 'Amount cannot exceed {total}',
  },
  saveDeposit: {
    id: 'invoice.saveDeposit',
    defaultMessage: 'Save deposit',
  },
  savePayment: {
    id: 'invoice.savePayment',
    defaultMessage: 'Save payment',
  },
  paymentHistory: {
    id: 'invoice.paymentHistory',
    defaultMessage: 'Payment History',
  },
  manageDeposit: {
    id: 'invoice.manageDeposit',
    defaultMessage: 'Manage Deposit',
  },
  managePayment: {
    id: 'invoice.managePayment',
    defaultMessage: 'Manage Payment',
  },
  manageHistoricalPayment: {
    id: 'invoice.manageHistoricalPayment',
    defaultMessage: 'Manage Historical Payment',
  },
  creditCard: {
    id: 'invoice.creditCard',
    defaultMessage: 'Credit Card',
  },
  recordPayment: {
    id: 'invoice.recordPayment',
    defaultMessage: 'Record Payment',
  },
  addUpcomingPayment: {
    id: 'invoice.addUpcomingPayment',
    defaultMessage: 'Add Upcoming Payment',
  },
  manageDepositUpcomingPaymentsAnd: {
    id: 'invoice.manageDepositUpcomingPaymentsAnd',
    defaultMessage:
      'Manage deposit, upcoming payments, and record any previously completed payments',
  },
  sentStatusVersionSavedManual: {
    id: 'invoice.sentStatusVersionSavedManual',
    defaultMessage: '{document} Version Saved',
  },
  sentStatusVersionRestored: {
    id: 'invoice.sentStatusVersionRestored',
    defaultMessage: 'Version Restored',
  },
  versionRestoredBanner: {
    id: 'invoice.versionRestoredBanner',
    defaultMessage: '{date} Version Restored',
  },
  itemRequiredError: {
    id: 'invoice.itemRequiredError',
    defaultMessage: 'Please add at least one invoice item before configuring a payment schedule.',
  },
  documentVersionSaved: {
    id: 'invoice.version.documentVersionSaved',
    defaultMessage: '{document} Version Saved',
  },
  savingVersion: {
    id: 'invoice.version.savingVersion',
    defaultMessage: 'Saving Version...',
  },
  view: {
    id: 'invoice.version.view',
    defaultMessage: 'View',
  },
  version: {
    id: 'invoice.version',
    defaultMessage: 'Version',
  },
  backToInvoice: {
    id: 'invoice.backToInvoice',
    defaultMessage: 'Back to Invoice',
  },
});
