import { registerDocumentForms, registerScreens } from '../../navigation/screenRegistry';
import { InvoicePaymentMethodSelectorScreen } from '../payments/document/InvoicePaymentMethodSelectorScreen';
import { paymentMethodSelectorNavigationOptions } from '../payments/methods/PaymentMethodSelectorScreen';
import { forms } from './forms';
import { InvoiceNavigator, invoiceNavigationOptions } from './InvoiceNavigator';
import { InvoiceSignatureScreen } from './subscreens/InvoiceSignatureScreen';

/** Hands the editor's screens to the navigators. */
export function registerEditorScreens(): void {
  registerDocumentForms(forms);
  registerScreens({
    InvoiceNavigator: { screen: InvoiceNavigator, options: invoiceNavigationOptions },
    InvoicePaymentMethodSelectorScreen: {
      screen: InvoicePaymentMethodSelectorScreen,
      options: paymentMethodSelectorNavigationOptions,
    },
    InvoiceSignatureScreen: { screen: InvoiceSignatureScreen, options: { headerShown: false } },
  });
}
