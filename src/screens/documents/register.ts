import { type RegisteredScreen, registerScreens } from '../../navigation/screenRegistry';
import { InvoiceHistoryScreen } from './history/InvoiceHistoryScreen';
import { EstimatesListNavigator, InvoicesListNavigator } from './list/documentLists';
import {
  InvoicePaymentScreen,
  invoicePaymentNavigationOptions,
} from './payments/InvoicePaymentScreen';
import { InvoicePreviewScreen } from './preview/InvoicePreviewScreen';
import {
  DocVersionPreviewScreen,
  docVersionScreenNavigationOptions,
} from './versions/DocVersionPreviewScreen';

export const registerDocumentScreens = (): void =>
  registerScreens({
    InvoicesListNavigator,
    EstimatesListNavigator,
    // Tabs of the open document, which hands them more than their routes.
    Preview: { screen: InvoicePreviewScreen as unknown as RegisteredScreen<'Preview'>['screen'] },
    History: { screen: InvoiceHistoryScreen as unknown as RegisteredScreen<'History'>['screen'] },
    DocVersionPreviewScreen: {
      screen: DocVersionPreviewScreen,
      options: docVersionScreenNavigationOptions,
    },
    InvoicePaymentScreen: {
      screen: InvoicePaymentScreen,
      options: invoicePaymentNavigationOptions,
    },
  });
