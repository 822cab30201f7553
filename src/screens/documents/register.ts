import { registerScreens } from '../../navigation/screenRegistry';
import { EstimatesListNavigator, InvoicesListNavigator } from './list/documentLists';
import {
  InvoicePaymentScreen,
  invoicePaymentNavigationOptions,
} from './payments/InvoicePaymentScreen';
import {
  DocVersionPreviewScreen,
  docVersionScreenNavigationOptions,
} from './versions/DocVersionPreviewScreen';

export const registerDocumentScreens = (): void =>
  registerScreens({
    InvoicesListNavigator,
    EstimatesListNavigator,
    DocVersionPreviewScreen: {
      screen: DocVersionPreviewScreen,
      options: docVersionScreenNavigationOptions,
    },
    InvoicePaymentScreen: {
      screen: InvoicePaymentScreen,
      options: invoicePaymentNavigationOptions,
    },
  });
