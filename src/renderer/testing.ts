/*
 * Builds invoices for tests and draws them into a page that can be queried. A test passes only the
 * fields it cares about to aDocument, hands the result to openPage and reads texts by their
 * data-selector. Drawing goes through the real Invoice component, and parsing needs a global
 * DOMParser.
 */
import type { CalculationItem, UniversalInvoice } from '../domain/universalInvoice';
import { drawMarkup } from './drawMarkup';
import { Invoice, type InvoiceProps } from './Invoice';
import { createElement } from 'react';

/**
 * Null replaces a whole field, for documents that lack the record.
 */
type Changes = { [Field in keyof UniversalInvoice]?: Partial<UniversalInvoice[Field]> | null };

export const anItem = (item: CalculationItem = {}): CalculationItem => ({
  code: 'Work',
  quantity: 1,
  rate: 100,
  taxable: true,
  ...item,
});

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** An ordinary invoice over 100 dollars; records in `changes` change single fields. */
export function aDocument(changes: Changes = {}): UniversalInvoice {
  // meta.docType follows the change to docType, so the two agree unless `changes.meta` sets its
  // own.
  const document: Record<string, unknown> = {
    docType: 0,
    invoiceNo: 'INV0042',
    items: [anItem()],
    company: { name: 'Miller Floors' },
    client: { name: 'Sam Porter' },
    setting: { invoiceDate: '2026-03-09', termsDay: 0, taxType: 0 },
    meta: {
      docType: changes.docType ?? 0,
      currencyCode: 'USD',
      localeCode: 'en-US',
      dateFormat: 'yyyy-MM-dd',
      renames: {},
    },
    photos: [],
    payments: [],
  };
  for (const [field, change] of Object.entries(changes)) {
    const before = document[field];
    // Records merge one level deep: { setting: { termsDay: 30 } } keeps invoiceDate and taxType.
    // Arrays, null and plain values replace what was there, so `items` has to be given in full.
    document[field] = isRecord(change) && isRecord(before) ? { ...before, ...change } : change;
  }
  return document as unknown as UniversalInvoice;
}

/** Draws the document and reads the page as it stands on wide screens and paper. */
export function openPage(invoice: UniversalInvoice, props: Omit<InvoiceProps, 'invoice'> = {}) {
  // The props come last, so a caller's viewType overrides 'mobile'.
  const html = drawMarkup(createElement(Invoice, { invoice, viewType: 'mobile', ...props }));
  // Without the embedded fonts, which are most of a page.
  const body = html.replace(/url\(data:application[^)]*\)/g, '');
  const page = new DOMParser().parseFromString(`<!DOCTYPE html><body>${body}</body>`, 'text/html');
  // Non-breaking spaces become ordinary ones, so that expected texts can be typed plainly.
  const all = (selector: string) =>
    [...page.querySelectorAll(`[data-selector="${selector}"]`)].map(
      element => element.textContent?.replaceAll('\u00a0', ' ').trim() ?? '',
    );
  // `text` reads the last match and is undefined when there is none; `html` still contains the
  // fonts.
  return { html, page, all, text: (selector: string) => all(selector).at(-1) };
}
