import { registerScreens } from '../../navigation/screenRegistry';
import {
  InvoicePaymentScreen,
  invoicePaymentNavigationOptions,
} from './payments/InvoicePaymentScreen';
import {
  InvoicePaymentsScreen,
  invoicePaymentsNavigationOptions,
} from './payments/InvoicePaymentsScreen';
import { ManageHistoricalPaymentScreen } from './payments/ManageHistoricalPaymentScreen';
import { ManagePaymentNavigationOptions } from './payments/managePaymentHeader';
import { ManagePaymentScreen } from './payments/ManagePaymentScreen';
import {
  PaymentSchedulingScreen,
  paymentSchedulingNavigationOptions,
} from './payments/PaymentSchedulingScreen';
import {
  DocVersionPreviewScreen,
  docVersionScreenNavigationOptions,
} from './versions/DocVersionPreviewScreen';

export const registerDocumentScreens = (): void =>
  registerScreens({
    DocVersionPreviewScreen: {
      screen: DocVersionPreviewScreen,
      options: docVersionScreenNavigationOptions,
    },
    PaymentSchedulingScreen: {
      screen: PaymentSchedulingScreen,
      options: paymentSchedulingNavigationOptions,
    },
    ManagePaymentScreen: {
      screen: ManagePaymentScreen,
      options: ManagePaymentNavigationOptions,
    },
    ManageHistoricalPaymentScreen: {
      screen: ManageHistoricalPaymentScreen,
      options: ManagePaymentNavigationOptions,
    },
    InvoicePaymentsScreen: {
      screen: InvoicePaymentsScreen,
      options: invoicePaymentsNavigationOptions,
    },
    InvoicePaymentScreen: {
      screen: InvoicePaymentScreen,
      options: invoicePaymentNavigationOptions,
    },
  });
