export { ClientStatement, type StatementOptions } from './statement/ClientStatement';
export { DEFAULT_DICTIONARY, type Dictionary } from './dictionary';
export { drawMarkup } from './drawMarkup';
export { Invoice, type InvoiceProps } from './Invoice';
export { getBaseHTML } from './page/getBaseHTML';
export { getTemplateHTML, type SamplePage } from './page/getTemplateHTML';
export { type DocumentPage, universalInvoiceToHTML } from './page/universalInvoiceToHTML';
export { ViewType } from './viewTypes';
