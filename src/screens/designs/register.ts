import { registerScreens } from '../../navigation/screenRegistry';
import { providePreviewButtons } from '../documents/preview/lateButtons';
import { InvoiceTemplateButton } from './InvoiceTemplateButton';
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
  providePreviewButtons({ InvoiceTemplateButton });
}
