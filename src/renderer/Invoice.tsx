import type { Maybe, PaymentRecord, UniversalInvoice } from '../domain/universalInvoice';
import { TemplateCodes } from '../domain/docTypes';
import { templatesByCode } from './designs';
import type { Dictionary } from './dictionary';
import { admitDocument } from './document/admitDocument';
import { DrawingProvider, type PaymentsQRCode } from './drawing';
import { DocumentRoot } from './page/DocumentRoot';
import { mergeTheme, type PartialTheme } from './theme/defaultTheme';
import type { ViewType } from './viewTypes';

export interface InvoiceProps {
  invoice: Maybe<UniversalInvoice>;
  dictionary?: Dictionary;
  theme?: PartialTheme;
  paymentsQRCode?: PaymentsQRCode;
  payments?: readonly PaymentRecord[];
  /** The zone in which moments are shown as days. */
  timeZone?: string;
  viewType?: ViewType;
}

/** A document's page in the design that its template code names. Draw it with `drawMarkup`. */
export function Invoice({
  invoice,
  theme,
  dictionary,
  payments,
  paymentsQRCode,
  timeZone,
  viewType,
}: InvoiceProps) {
  if (!invoice) return null;
  const document = admitDocument(invoice);
  const Design = templatesByCode[document.setting.template || TemplateCodes.STYLE_1];
  return (
    <DrawingProvider
      invoice={document}
      theme={mergeTheme(theme)}
      localeCode={document.meta.localeCode}
      dictionary={dictionary}
      currencyCode={document.meta.currencyCode}
      payments={payments}
      paymentsQRCode={paymentsQRCode}
      viewType={viewType}
      timeZone={timeZone}
    >
      <DocumentRoot>{Design ? <Design /> : null}</DocumentRoot>
    </DrawingProvider>
  );
}
