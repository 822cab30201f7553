import { registerScreens } from '../../navigation/screenRegistry';
import {
  InvoiceTemplateNavigator,
  invoiceTemplateNavigationOptions,
} from './InvoiceTemplateNavigator';

export function registerDesignScreens(): void {
  registerScreens({
    InvoiceTemplateNavigator: {
      screen: InvoiceTemplateNavigator,
      options: invoiceTemplateNavigationOptions,
    },
  });
}
