import { defineMessages } from './defineMessages';

/** Reminders and offers about online payments. Not part of allMessages. */
export const paymentsModalMessages = defineMessages({
  paymentsReminderTitle: {
    id: 'paymentsModal.paymentsReminderTitle',
    defaultMessage: 'Reminder to set up Payments',
  },
  paymentsReminderBody: {
    id: 'paymentsModal.paymentsReminderBody',
    defaultMessage:
      'Offer your customers flexible ways to pay using credit or debit cards and PayPal.',
  },
  paymentsReminderSubmitButton: {
    id: 'paymentsModal.paymentsReminderSubmitButton',
    defaultMessage: 'Get started',
  },
  paymentsReminderCancelButton: {
    id: 'paymentsModal.paymentsReminderCancelButton',
    defaultMessage: 'Maybe later',
  },
  qrCodeBeforeTitle: {
    id: 'paymentsModal.qrCodeBeforeTitle',
    defaultMessage: 'Online Payments For Printed Invoices',
  },
  qrCodeBeforeBody: {
    id: 'paymentsModal.qrCodeBeforeBody',
    defaultMessage: 'Printing invoices? Get paid faster by adding a QR code to your invoices.',
  },
  qrCodeBeforeSubmitButton: {
    id: 'paymentsModal.qrCodeBeforeSubmitButton',
    defaultMessage: 'Turn on',
  },
  qrCodeBeforeCancelButton: {
    id: 'paymentsModal.qrCodeBeforeCancelButton',
    defaultMessage: 'Maybe later',
  },
  qrCodeAfterTitle: {
    id: 'paymentsModal.qrCodeAfterTitle',
    defaultMessage: 'QR Codes Are Active',
  },
  qrCodeAfterBody: {
    id: 'paymentsModal.qrCodeAfterBody',
    defaultMessage: 'Well done! To adjust the QR code, visit Settings ⚙️',
  },
  unbrandedUpgradeTitle: {
    id: 'paymentsModal.unbrandedUpgradeTitle',
    defaultMessage: 'New: Payments Upgrade',
  },
  unbrandedUpgradeTitleNew: {
    id: 'paymentsModal.unbrandedUpgradeTitleNew',
    defaultMessage: 'New PayPal Features Available',
  },
  unbrandedUpgradeBody: {
    id: 'paymentsModal.unbrandedUpgradeBody',
    defaultMessage:
      "Now available: Apple Pay, in addition to customers' other preferred ways like VISA, Mastercard, Amex and PayPal",
  },
  unbrandedUpgradeBody2: {
    id: 'paymentsModal.unbrandedUpgradeBody2',
    defaultMessage: 'Streamlined credit and debit card form to save your customers time',
  },
  unbrandedUpgradeBody3: {
    id: 'paymentsModal.unbrandedUpgradeBody3',
    defaultMessage:
      'Coming soon: direct bank transfers, card vaulting and more with Payments upgrade',
  },
  unbrandedUpgradeBody3New: {
    id: 'paymentsModal.unbrandedUpgradeBody3New',
    defaultMessage:
      'Coming soon: Apple Pay, Google Pay, card vaulting and more with PayPal upgrade',
  },
  unbrandedUpgradeSubmitButton: {
    id: 'paymentsModal.unbrandedUpgradeSubmitButton',
    defaultMessage: 'Upgrade For Free',
  },
  unbrandedUpgradeCancelButton: {
    id: 'paymentsModal.unbrandedUpgradeCancelButton',
    defaultMessage: 'Later',
  },
  surchargeEnableForAllInvoicesTitle: {
    id: 'paymentsModal.surchargeEnableForAllInvoicesTitle',
    defaultMessage: 'Save Money on Payment Processing Fees',
  },
  surchargeEnableForAllInvoicesBody: {
    id: 'paymentsModal.surchargeEnableForAllInvoicesBody',
    defaultMessage:
      'Cover the cost of payment processing fees by automatically adding a surcharge to your invoices only when they’re paid with Fennimar Payments.',
  },
  surchargeEnableForAllInvoicesConsentMessage: {
    id: 'paymentsModal.surchargeEnableForAllInvoicesConsentMessage',
    defaultMessage:
      'It is your responsibility to understand and comply with your local laws, regulations and Card Network Rules. Depending on where your business and customer are located, you may not be able to add a surcharge to your invoices to cover transaction fees.',
  },
  surchargeEnableForAllInvoicesLink: {
    id: 'paymentsModal.surchargeEnableForAllInvoicesLink',
    defaultMessage: 'Learn more about surcharges.',
  },
  surchargeEnableForAllInvoicesCTA: {
    id: 'paymentsModal.surchargeEnableForAllInvoicesCTA',
    defaultMessage: 'Turn on Surcharges',
  },
});
