import { registerScreens } from '../../navigation/screenRegistry';
import { EstimatesListNavigator, InvoicesListNavigator } from './list/documentLists';
import {
  InvoicePaymentScreen,
  invoicePaymentNavigationOptions,
} from './payments/InvoicePaymentScreen';

export const registerDocumentScreens = (): void =>
  registerScreens({
    InvoicesListNavigator,
    EstimatesListNavigator,
    InvoicePaymentScreen: {
      screen: InvoicePaymentScreen,
      options: invoicePaymentNavigationOptions,
    },
  });
