import { dictionaries } from '../../i18n/dictionaries';
import { loadLocaleData } from '../../i18n/localeData';
import { drawMarkup } from '../drawMarkup';
import { base64Fonts } from '../fonts/base64Fonts';
import { Invoice, type InvoiceProps } from '../Invoice';
import { ViewType } from '../viewTypes';

type Page = Omit<InvoiceProps, 'dictionary'> & {
  /** Chooses the page's words; its numbers and dates follow the document's own locale. */
  locale: string;
};

const escapeAttribute = (text: string) => text.replace(/[^\w-]/g, '');

/** A document's page for a server: to print to PDF, or to show a client (`ViewType.PUBLIC`). */
export async function drawDocumentPage({
  locale,
  viewType = ViewType.PRINT,
  ...page
}: Page): Promise<string> {
  await loadLocaleData(locale);
  const markup = drawMarkup(
    <Invoice dictionary={dictionaries[locale]} viewType={viewType} {...page} />,
  );
  return `<!DOCTYPE html>
<html lang="${escapeAttribute(locale)}">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <style>${base64Fonts}</style>
  </head>
  <body>${markup}</body>
</html>`;
}
