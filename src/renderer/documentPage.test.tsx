import { describe, expect, it } from 'vitest';
import type { PaymentRecord, UniversalInvoice } from '../domain/universalInvoice';
import { getTemplateHTML, universalInvoiceToHTML } from '.';
import { drawDocumentPage } from './page/documentPage';
import { aDocument, anItem, openPage } from './testing';

const day = (text: string) => new Date(`${text}T12:00:00Z`);

const deposit: PaymentRecord = {
  objectId: 'd',
  paymentType: 1,
  paymentMode: 1,
  paymentValue: 25,
  label: 'Deposit',
};
const second: PaymentRecord = {
  objectId: 's',
  paymentMode: 2,
  paymentValue: 30,
  label: 'Payment 2',
  dueDate: day('2026-05-01'),
};
const unnamed: PaymentRecord = {
  objectId: 'u',
  paymentMode: 2,
  paymentValue: 30,
  dueDate: day('2026-04-01'),
};

it.each<[string, PaymentRecord[], string, string]>([
  ['nothing scheduled', [], 'Balance Due', 'USD $100.00'],
  ['a deposit', [second, deposit], 'Deposit Due', 'USD $25.00'],
  ['a named payment', [second], 'Payment 2 Due', 'USD $30.00'],
  ['a payment without a name', [second, unnamed], 'Payment Due', 'USD $30.00'],
])('names what is due with %s', (_, payments, label, amount) => {
  const { text } = openPage(aDocument(), { payments });
  expect([text('invoice-balance-label'), text('invoice-balance-value')]).toEqual([label, amount]);
});

it('writes numbers as in the country of a Latin American currency', () => {
  const meta = { localeCode: 'es-419', currencyCode: 'CLP' };
  const { text } = openPage(aDocument({ meta, items: [anItem({ rate: 185_000 })] }));
  expect(text('invoice-balance-value')).toBe('CLP $185.000,00');
});

it('calls a deposit of the document itself a deposit, until it is paid', () => {
  const setting = { depositType: 1, depositRate: 30 };
  const balance = (payments: { amount: number }[]) => {
    const { text } = openPage(aDocument({ setting, payments }));
    return [text('invoice-balance-label'), text('invoice-balance-value')];
  };
  expect(balance([])).toEqual(['Deposit Due', 'USD $30.00']);
  expect(balance([{ amount: 30 }])).toEqual(['Balance Due', 'USD $70.00']);
});

it('takes off the payments inside a document that has no payment records', () => {
  const invoice = aDocument({ payments: [{ amount: 42, surcharge: 2, paymentMethod: 'cash' }] });
  const { text, page } = openPage(invoice, { payments: [] });
  expect(text('invoice-total-value')).toBe('$102.00');
  expect(text('invoice-surcharge-value')).toBe('$2.00');
  expect(text('invoice-balance-value')).toBe('USD $60.00');
  // Else the client couldn't tell how the one amount becomes the other.
  expect(page.querySelector('.payment-details')?.textContent).toMatch(/^Payment-\$40.00Cash/);
});

it('titles a page with what the document is and its number', async () => {
  const page = await drawDocumentPage({
    invoice: aDocument({ docType: 1, invoiceNo: 'E</title>7' }),
    locale: 'en-US',
  });
  expect(page).toContain('<title>Estimate E&lt;/title&gt;7</title>');
});

it('lists what was paid with its fee apart, and what is to come', () => {
  const paid = {
    objectId: 'p',
    amount: 51.5,
    surcharge: 1.5,
    date: day('2026-03-10'),
    method: 'paypal',
  };
  const { text, page } = openPage(aDocument(), { payments: [second, paid], timeZone: 'UTC' });
  const details = page.querySelector('.payment-details');
  expect(details?.textContent).toBe('Payment-$50.00PayPal 2026-03-10Online payment fee$1.50');
  expect(page.querySelector('.upcoming-payments')?.textContent).toBe(
    'Payment 2Due 2026-05-01$30.00',
  );
  expect(text('balance-remaining-value')).toBe('$50.00');
  expect(text('invoice-surcharge-value')).toBe('$1.50');
  expect(text('invoice-total-value')).toBe('$101.50');
});

it.each<[string, Partial<UniversalInvoice['setting']>, number, string | undefined]>([
  ['terms of 30 days', { termsDay: 30 }, 0, 'Due Date2026-04-08'],
  ['a stored day', { termsDay: 30, dueDate: '2026-03-20' }, 0, 'Due Date2026-03-20'],
  ['neither terms nor a day', { termsDay: undefined }, 0, 'DueOn Receipt'],
  ['no terms', { termsDay: -2 }, 0, undefined],
  ['terms of its own without a day', { termsDay: -1 }, 0, undefined],
  ['an estimate', { termsDay: 30 }, 1, undefined],
  ['a day that is none', { termsDay: -1, dueDate: 'soon' }, 0, 'Due Datesoon'],
])('shows when it is due with %s', (_, setting, docType, expected) => {
  // A server may stand in any zone: days must not move.
  for (const timeZone of ['Pacific/Kiritimati', 'Pacific/Pago_Pago']) {
    expect(openPage(aDocument({ docType, setting }), { timeZone }).text('invoice-due')).toBe(
      expected,
    );
  }
});

const summaryRows = (invoice: UniversalInvoice, payments: PaymentRecord[] = []) => {
  const { page } = openPage(invoice, { payments });
  const rows = [...page.querySelectorAll('tr[data-selector]')].map(row =>
    row.getAttribute('data-selector'),
  );
  return [...new Set(rows)].join(' ').replaceAll('invoice-', '');
};

it.each<[string, Parameters<typeof aDocument>[0], string]>([
  ['plain', {}, 'total balance'],
  ['taxed', { setting: { taxType: 2, taxRate: 5 } }, 'subtotal tax total balance'],
  [
    'tax included',
    { setting: { taxType: 2, taxRate: 5, taxInclusive: true } },
    'subtotal taxable-subtotal tax total balance',
  ],
  [
    'tax deducted',
    { setting: { taxType: 3, taxRate: 5, taxInclusive: true } },
    'subtotal tax total balance',
  ],
  [
    'discounted',
    { setting: { discountType: 2, discountRate: 5 } },
    'subtotal discount total balance',
  ],
  ['shipped for free', { client: { shipVia: 'Van' } }, 'shipping-total total balance'],
])('sums up a document: %s', (_, changes, rows) => {
  expect(summaryRows(aDocument(changes))).toBe(rows);
});

it('adds up a discount on what the client gets back', () => {
  const items = [anItem({ rate: -100 })];
  const { all } = openPage(aDocument({ items, setting: { discountType: 2, discountRate: 10 } }));
  const shown = ['subtotal', 'discount', 'total'].map(row => all(`invoice-${row}-value`).at(-1));
  expect(shown).toEqual(['-$100.00', '$10.00', '-$90.00']);
});

it('keeps payments off estimates', () => {
  expect(
    summaryRows(aDocument({ docType: 1 }), [deposit, { amount: 5, date: day('2026-03-10') }]),
  ).toBe('total');
});

it('marks untaxed items only where others are taxed', () => {
  const items = [anItem(), anItem({ taxable: false })];
  const amounts = (taxRate: number) => {
    const { page, text } = openPage(aDocument({ items, setting: { taxType: 2, taxRate } }));
    return [page.body.textContent?.includes('$100.00*'), text('non-taxable-items-remark')];
  };
  expect(amounts(5)).toEqual([true, '* Indicates non-taxable line item']);
  expect(amounts(0)).toEqual([false, undefined]);
});

describe('labels', () => {
  const total = (rename: unknown, dictionary?: Record<string, string>) => {
    const invoice = aDocument({ meta: { renames: { 'rename.summary.total': rename } } });
    return openPage(invoice, { dictionary }).text('invoice-total-label');
  };

  it.each([
    ['  Sum : ', 'Sum'],
    ['Sum::', 'Sum:'],
    [' : ', 'Total'],
    ['', 'Total'],
    ['   ', ''],
  ])('reads the rename "%s" as "%s"', (rename, shown) => {
    expect(total(rename)).toBe(shown);
  });

  it('falls back to English only for a whole dictionary', () => {
    expect(total('', {})).toBe('Total');
    expect(total('', { pdfTotalTotal: 'Summe' })).toBe('Summe');
    expect(total('', { other: 'Andere' })).toBeUndefined();
  });
});

it('links the review page so that the whole address arrives', () => {
  const reviewLink1 = 'https://r.example/caf%C3%A9?a=1&b=2#top';
  const invoice = aDocument({
    objectId: 'o1',
    requestReview: { reviewEnabled: true, reviewLink1 },
  });
  const linkOf = (viewType: 'mobile' | 'public') =>
    openPage(invoice, { viewType }).page.querySelector('a');
  expect(linkOf('public')?.textContent).toBe('https://r.example/café?a=1&b=2#top');
  const href = linkOf('mobile')?.getAttribute('href') ?? '';
  // The redirect reads an encoded address, which is decoded once on its way.
  expect(new URL(href).searchParams.get('reviewLink')).toBe('https://r.example/café?a=1&b=2#top');
  expect(linkOf('public')?.getAttribute('href')).toMatch(/^\/request-review\/redirect\?/);
  const broken = aDocument({
    requestReview: { reviewEnabled: true, reviewLink1: 'https://r.example/%E0%A4%A' },
  });
  expect(openPage(broken).page.querySelector('a')).toBeNull();
});

it.each([
  ['httpbin.example', 'https://httpbin.example'],
  ['HTTP://x.example', 'HTTP://x.example'],
  [' x.example ', 'https://x.example'],
])('links the website %s', (website, address) => {
  const link = openPage(aDocument({ company: { website } })).page.querySelector('a');
  expect(link?.getAttribute('href')).toBe(address);
});

it('shows a code only to those who can pay with it', () => {
  const shows = (changes: Parameters<typeof aDocument>[0], payUrl = 'https://pay.example') =>
    Boolean(
      openPage(aDocument({ paymentInstructions: { qrCodeEnabled: true }, ...changes }), {
        paymentsQRCode: { payUrl },
      }).page.querySelector('svg[width="168"]'),
    );
  expect(shows({})).toBe(true);
  expect(shows({ setting: { paymentSuppressed: true } })).toBe(true);
  expect(shows({ setting: { paymentSuppressed: true, stripePaymentSuppressed: true } })).toBe(
    false,
  );
  expect(shows({ payments: [{ amount: 100 }] })).toBe(false);
  expect(shows({ docType: 1 })).toBe(false);
  expect(shows({}, 'no address')).toBe(false);
});

it('leaves out pictures that are not uploaded yet', () => {
  const photos = [{ url: 'no url' }, { url: 'https://p.example/1.png' }];
  const invoice = aDocument({ logo: { url: 'no url' }, signature: { url: 'no-url' }, photos });
  const pictures = [...openPage(invoice).page.querySelectorAll('img')].map(image =>
    image.getAttribute('src'),
  );
  expect(new Set(pictures)).toEqual(new Set(['https://p.example/1.png']));
});

it('takes the colours of company, client and terms from the theme of the design', () => {
  const colors = { companyDetails: '#aa0001', clientDetails: '#aa0002', invoiceTerms: '#aa0003' };
  const { html } = openPage(aDocument(), { theme: { colors } });
  expect(Object.values(colors).filter(color => !html.includes(color))).toEqual([]);
});

it('makes whole pages, in the design that is there', () => {
  const page = universalInvoiceToHTML({ invoice: aDocument({ setting: { template: 8 } }) });
  expect(page.slice(0, 37)).toBe('<!DOCTYPE html>\n<html lang="en-US">\n ');
  expect(page.slice(-15)).toBe('</style></html>');
  const sample = getTemplateHTML({
    locale: 'en-US',
    currencyCode: 'EUR',
    themeTemplate: 1,
    themeColor: '#123456',
    scale: 38.4,
  });
  expect(sample.includes('transform: scale(38.4%)')).toBe(true);
  expect(sample.includes('€878.80')).toBe(true);
  expect(sample.includes('background:#123456')).toBe(true);
});
