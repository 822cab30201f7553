import { registerScreens } from '../../navigation/screenRegistry';
import { InvoiceEmailScreen, invoiceEmailNavigationOptions } from './InvoiceEmailScreen';

export const registerDeliveryScreens = (): void =>
  registerScreens({
    InvoiceEmailScreen: { screen: InvoiceEmailScreen, options: invoiceEmailNavigationOptions },
  });
