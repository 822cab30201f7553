import { registerScreens } from '../../navigation/screenRegistry';
import { InvoicePaymentMethodSelectorScreen } from '../payments/document/InvoicePaymentMethodSelectorScreen';
import { paymentMethodSelectorNavigationOptions } from '../payments/methods/PaymentMethodSelectorScreen';
import { InvoiceNavigator, invoiceNavigationOptions } from './InvoiceNavigator';
import {
  InvoiceClientScreen,
  invoiceClientNavigationOptions,
} from './subscreens/InvoiceClientScreen';
import {
  InvoiceDiscountScreen,
  invoiceDiscountNavigationOptions,
} from './subscreens/InvoiceDiscountScreen';
import { InvoiceInfoScreen, invoiceInfoNavigationOptions } from './subscreens/InvoiceInfoScreen';
import { InvoiceItemScreen, invoiceItemNavigationOptions } from './subscreens/InvoiceItemScreen';
import {
  InvoiceNotesScreen,
  invoiceNotesScreenNavigationOptions,
} from './subscreens/InvoiceNotesScreen';
import { InvoicePhotoScreen, invoicePhotoNavigationOptions } from './subscreens/InvoicePhotoScreen';
import { InvoiceSignatureScreen } from './subscreens/InvoiceSignatureScreen';

/** Hands the editor's screens to the navigators. */
export const registerEditorScreens = (): void =>
  registerScreens({
    InvoiceNavigator: { screen: InvoiceNavigator, options: invoiceNavigationOptions },
    InvoiceClientScreen: { screen: InvoiceClientScreen, options: invoiceClientNavigationOptions },
    InvoiceDiscountScreen: {
      screen: InvoiceDiscountScreen,
      options: invoiceDiscountNavigationOptions,
    },
    InvoiceInfoScreen: { screen: InvoiceInfoScreen, options: invoiceInfoNavigationOptions },
    InvoiceItemScreen: { screen: InvoiceItemScreen, options: invoiceItemNavigationOptions },
    InvoiceNotesScreen: {
      screen: InvoiceNotesScreen,
      options: invoiceNotesScreenNavigationOptions,
    },
    InvoicePaymentMethodSelectorScreen: {
      screen: InvoicePaymentMethodSelectorScreen,
      options: paymentMethodSelectorNavigationOptions,
    },
    InvoicePhotoScreen: { screen: InvoicePhotoScreen, options: invoicePhotoNavigationOptions },
    InvoiceSignatureScreen: { screen: InvoiceSignatureScreen, options: { headerShown: false } },
  });
