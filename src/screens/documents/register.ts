import { type RegisteredScreen, registerScreens } from '../../navigation/screenRegistry';
import { EstimatesListNavigator, InvoicesListNavigator } from './list/documentLists';
import {
  InvoicePaymentScreen,
  invoicePaymentNavigationOptions,
} from './payments/InvoicePaymentScreen';
import { InvoicePreviewScreen } from './preview/InvoicePreviewScreen';

export const registerDocumentScreens = (): void =>
  registerScreens({
    InvoicesListNavigator,
    EstimatesListNavigator,
    // A tab of the open document, which hands it more than its route.
    Preview: { screen: InvoicePreviewScreen as unknown as RegisteredScreen<'Preview'>['screen'] },
    InvoicePaymentScreen: {
      screen: InvoicePaymentScreen,
      options: invoicePaymentNavigationOptions,
    },
  });
