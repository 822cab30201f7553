import { exportInvoiceShare, exportOpenIn, exportPrint } from '../../delivery/exportActions';
import { exportSms } from '../../delivery/exportSms';
import { exportGetLink } from '../../delivery/publicLink';
import { registerScreens } from '../../navigation/screenRegistry';
import { textMessages } from '../../platform/textMessages';
import { provideDocumentExports } from '../editor/document/documentExports';
import { InvoiceEmailScreen, invoiceEmailNavigationOptions } from './InvoiceEmailScreen';

/** Hands the e-mail screen to the navigators, and the other ways of sending to the documents' menus. */
export function registerDeliveryScreens(): void {
  registerScreens({
    InvoiceEmailScreen: { screen: InvoiceEmailScreen, options: invoiceEmailNavigationOptions },
  });
  provideDocumentExports({
    exportSms,
    canSendSms: textMessages.canSend,
    exportOpenIn,
    exportInvoiceShare,
    exportPrint,
    exportGetLink,
  });
}
