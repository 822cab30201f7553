import { renderToStaticMarkup } from 'react-dom/server.browser';
import { dictionaries } from '../../i18n/dictionaries';
import { loadLocaleData } from '../../i18n/localeData';
import { getSupportedLocale } from '../../i18n/locales';
import { DEFAULT_DICTIONARY, type Dictionary } from '../dictionary';
import { admitDocument } from '../document/admitDocument';
import { drawMarkup } from '../drawMarkup';
import { base64Fonts } from '../fonts/base64Fonts';
import { Invoice, type InvoiceProps } from '../Invoice';
import { getDocumentTitle } from '../sections/headerFields';
import { ClientStatement, type StatementProps } from '../statement/ClientStatement';
import { ViewType } from '../viewTypes';

type Page = Omit<InvoiceProps, 'dictionary'> & {
  /** Chooses the page's words; its numbers and dates follow the document's own locale. */
  locale: string;
};

/** PDF readers and browsers show it above the page. */
function titleOf(record: InvoiceProps['invoice'], dictionary: Dictionary): string {
  if (!record) return '';
  const invoice = admitDocument(record);
  const title = `${getDocumentTitle(invoice, dictionary)} ${invoice.invoiceNo ?? ''}`.trim();
  return renderToStaticMarkup(<title>{title}</title>);
}

/** A client's statement, in the language and format of its documents: the markup that goes into a page. */
export async function drawStatement(
  statement: Omit<StatementProps, 'dictionary'>,
): Promise<string> {
  const locale = getSupportedLocale(statement.invoices[0]?.meta.localeCode);
  await loadLocaleData(locale);
  return drawMarkup(
    <ClientStatement dictionary={dictionaries[locale] ?? DEFAULT_DICTIONARY} {...statement} />,
  );
}

const escapeAttribute = (text: string) => text.replace(/[^\w-]/g, '');

/** A document's page for a server: to print to PDF, or to show a client (`ViewType.PUBLIC`). */
export async function drawDocumentPage({
  locale,
  viewType = ViewType.PRINT,
  ...page
}: Page): Promise<string> {
  const language = getSupportedLocale(locale);
  await loadLocaleData(language);
  const dictionary = dictionaries[language] ?? DEFAULT_DICTIONARY;
  const markup = drawMarkup(<Invoice dictionary={dictionary} viewType={viewType} {...page} />);
  return `<!DOCTYPE html>
<html lang="${escapeAttribute(locale)}">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    ${titleOf(page.invoice, dictionary)}
    <style>${base64Fonts}</style>
  </head>
  <body>${markup}</body>
</html>`;
}
