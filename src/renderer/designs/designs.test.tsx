/*
 * Renders invoices through `openPage` and checks the result in three ways. The first test draws
 * every entry of `documents` in templates 1 to 7 and for three view types, reduces each page to a
 * sorted set of texts and picture sources with `contentOf`, and compares the sets with that of
 * template 1. Layout, order and repetition may therefore differ between designs, but the content
 * may not. The second test looks for colour rules in the HTML, and the last one checks the numbers
 * that `redmondBandStops` calculates.
 */
import { expect, it } from 'vitest';
import type { PaymentRecord, UniversalInvoice } from '../../domain/universalInvoice';
import { aDocument, anItem, openPage } from '../testing';
import { ViewType } from '../viewTypes';
import { redmondBandStops } from './redmond/bandStops';

/**
 * Noon in UTC keeps the calendar day the same in time zones that are less than twelve hours ahead,
 * so the dates don't depend on the machine.
 */
const day = (text: string) => new Date(`${text}T12:00:00Z`);
const picture = (name: string) => ({ url: `https://p.example/${name}.png`, name });

/**
 * The lines differ in what can go wrong: a line break in the description, a price whose product
 * needs rounding (2.5 × 12.345 = 30.8625), a discount, and an item without tax.
 */
const taxed = [
  anItem({ remoteId: '1', code: 'Floor', description: 'Oak\nand pine', unit: 'm²', taxRate: 19 }),
  anItem({ remoteId: '2', discountRate: 5, discountType: 1, rate: 12.345, quantity: 2.5 }),
  anItem({ remoteId: '3', taxable: false }),
];

/**
 * Each value is a tuple of the changes for `aDocument` and, optionally, the payments; its key
 * becomes the title of the test. The nested loops add six entries, three tax types with tax
 * included or added.
 */
const documents: Record<string, [Parameters<typeof aDocument>[0], PaymentRecord[]?]> = {
  'one line': [{}],
  ...Object.fromEntries(
    [1, 2, 3].flatMap(taxType =>
      [true, false].map(taxInclusive => [
        `tax ${taxType} ${taxInclusive ? 'included' : 'added'}`,
        [{ items: taxed, setting: { taxType, taxRate: 19, taxInclusive, taxLabel: 'VAT' } }],
      ]),
    ),
  ),
  'a discount and shipping': [
    { setting: { discountType: 2, discountRate: 5 }, client: { shipAmount: 7, shipVia: 'Van' } },
  ],
  'a deposit': [{ setting: { depositType: 1, depositRate: 30 } }],
  'payments made and to come': [
    {},
    [
      { objectId: 'a', amount: 20, surcharge: 1, date: day('2026-03-10'), method: 'cash' },
      {
        objectId: 'b',
        paymentMode: 2,
        paymentValue: 30,
        dueDate: day('2026-05-01'),
        label: 'Rest',
      },
    ],
  ],
  'pictures and words around': [
    {
      poNumber: 'PO 1',
      notes: 'Thanks',
      logo: picture('logo'),
      signature: { url: 'https://p.example/s.png', signDate: '2026-03-10' },
      photos: [picture('before'), picture('after')],
      paymentInstructions: { bank: 'IBAN 1', qrCodeEnabled: true },
      requestReview: { reviewEnabled: true, reviewLink1: 'https://r.example' },
      meta: { pretty: true },
    },
  ],
  'long texts': [
    {
      notes: 'word '.repeat(900),
      items: [anItem({ description: 'w'.repeat(3000), code: 'A'.repeat(99) })],
    },
  ],
  'Japanese and Arabic': [
    {
      client: { name: 'شركة الأرضيات' },
      items: [anItem({ code: '床の張り替え', description: 'تركيب' })],
    },
  ],
  'neither client nor logo': [{ client: null, company: { name: 'Miller', phone: '1', fax: '2' } }],
  'an estimate that was signed': [
    {
      docType: 1,
      setting: { estimateSignedText: 'Sam', estimateSignatureRequired: true },
      client: { shippingName: 'Depot', shippingAddress1: 'Road 1' },
    },
  ],
};

/** All that a page says, wherever and however often: texts by what they are, and pictures. */
function contentOf(invoice: UniversalInvoice, payments: PaymentRecord[], viewType: ViewType) {
  const paymentsQRCode = { payUrl: 'https://pay.example' };
  const { page } = openPage(invoice, { payments, viewType, paymentsQRCode });
  // Only the innermost marked elements count. An outer one would repeat the texts of those inside
  // it, and would make the comparison depend on how a design nests its boxes.
  const pieces = [...page.querySelectorAll('[data-selector]')]
    .filter(element => !element.querySelector('[data-selector]'))
    .map(element => {
      // Two names for the balance are treated as one, so a design may use either.
      const name = element.getAttribute('data-selector') ?? '';
      return `${name.replace('balance-remaining', 'invoice-balance')}: ${element.textContent}`;
    })
    // Only some designs have this frame around the picture.
    .filter(text => !text.startsWith('invoice-logo-wrapper'));
  const pictures = [...page.querySelectorAll('img')].map(image => image.getAttribute('src'));
  // The set drops repeats, which designs wrapped by `inEachWindow` can produce by drawing
  // themselves three times, and sorting removes differences in order.
  return [...new Set([...pieces, ...pictures])].sort();
}

it.each(Object.entries(documents))(
  'says the same in every design: %s',
  (_, [changes, payments]) => {
    for (const viewType of [ViewType.MOBILE, ViewType.PUBLIC, ViewType.PRINT]) {
      const inDesign = (template: number) => {
        // Each call builds its own document because the template is written into its settings on
        // the next line.
        const invoice = aDocument(changes);
        invoice.setting.template = template;
        return contentOf(invoice, payments ?? [], viewType);
      };
      const classic = inDesign(1);
      // Without this minimum, pages that are all empty would count as equal.
      expect(classic.length).toBeGreaterThan(5);
      for (const template of [2, 3, 4, 5, 6, 7]) expect(inDesign(template)).toEqual(classic);
    }
  },
);

// Each row holds a template, a document colour (undefined leaves it unset) and pieces of CSS that
// the page must contain.
it.each([
  [
    2,
    '#FFFFFF',
    ['background:#FFFFFF', 'rgba(255, 255, 255, 0.3)', '1px dashed rgba(51, 51, 51, 0.3)'],
  ],
  [2, undefined, ['background:#999999']],
  [4, '#FFEB3B', ['background:#FFEB3B', 'color:#444444', 'rgba(255, 235, 59, 0.1)']],
  [6, undefined, ['linear-gradient(90deg, hsl(0, 0%, 5%) 0%, #333333 100%)', 'color:#FFFFFF']],
  [6, '#FFEB3B', ['hsl(54, 100%, 47%) 0%', 'color:#444444!important']],
  [7, '#abc', ['background:#abc', 'color:#444444']],
])('colours design %i with %s', (template, color, rules) => {
  // Two items are needed because tints and dashed lines belong to every second row.
  const { html } = openPage(
    aDocument({ items: [anItem(), anItem()], setting: { template, color } }),
  );
  // Comparing the missing rules with an empty list makes a failure name exactly those that weren't
  // found.
  expect(rules.filter(rule => !html.includes(rule))).toEqual([]);
});

it('parts the band of Redmond into sections that fade', () => {
  // The colours contain commas themselves, so the text is split at `%,`, which occurs only between
  // stops. Four sections with four stops each give 16 parts.
  const stops = redmondBandStops('base', '#333333').split('%,');
  expect(stops).toHaveLength(16);
  // The first section ends at 162.56 / 380 × 100 ≈ 42.779 percent.
  expect(stops[1]).toBe('rgba(51, 51, 51, 1) 42.77894736842106');
  // The second section starts after the gap of 1.6 and the sharp edge of 0.1: 42.779 + 1.7 ≈
  // 44.479.
  expect(stops[4]).toMatch(/^rgba\(51, 51, 51, 0.7\) 44.4789/);
  // The four sections add up to 266.06 pixels, or 70.016 percent of 380; the last gap of 1.6 leads
  // to 71.616.
  expect(stops[15]).toMatch(/^rgba\(255, 255, 255, 1\) 71.6157/);
});
