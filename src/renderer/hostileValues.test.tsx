import { expect, it } from 'vitest';
import type { UniversalInvoice } from '../domain/universalInvoice';
import { aDocument, anItem, openPage } from './testing';
import { ViewType } from './viewTypes';

const hostileTexts = [
  '</style><script>attack()</script>',
  '"><img src=x onerror=attack()>',
  "red;}body{display:none}a{color:red' onclick='attack()",
  'javascript:attack()',
  'url(javascript:attack())',
];

/** A document that shows every section. */
const fullDocument = (): UniversalInvoice =>
  aDocument({
    objectId: 'o1',
    title: 'Quote',
    poNumber: 'PO 1',
    notes: 'Thanks',
    items: [
      anItem({ description: 'All of it', unit: 'days', taxRate: 5, discountRate: 3 }),
      anItem({ taxable: false }),
    ],
    company: {
      company: 'Miller',
      ownerName: 'Jane',
      businessNumber: '1',
      address1: 'Road 1',
      address2: 'a',
      address3: 'b',
      phone: '1',
      mobile: '2',
      fax: '3',
      website: 'miller.example',
      email: 'j@miller.example',
    },
    client: {
      contact: 'Office',
      email: 's@porter.example',
      phone: '1',
      mobile: '2',
      fax: '3',
      address1: 'c',
      address2: 'd',
      address3: 'e',
      shippingName: 'f',
      shippingAddress1: 'g',
      shippingAddress2: 'h',
      shippingAddress3: 'i',
      shipVia: 'j',
      shipDate: '2026-03-10',
      shipTracking: 'k',
      shipFob: 'l',
    },
    setting: {
      taxType: 1,
      taxLabel: 'VAT',
      color: '#333333',
      estimateSignedText: 'Sam',
      estimateSignatureRequired: true,
      feesType: 1,
    },
    logo: { url: 'https://p.example/logo.png', alt: 'Logo' },
    signature: { url: 'https://p.example/s.png', signDate: '2026-03-10' },
    photos: [{ url: 'https://p.example/1.png', name: 'Hall', description: 'Before' }],
    paymentInstructions: {
      paypalEmail: 'm',
      bank: 'n',
      cheque: 'o',
      other: 'p',
      qrCodeEnabled: true,
    },
    requestReview: { reviewEnabled: true, reviewLink1: 'https://r.example' },
    meta: {
      pretty: true,
      themeColor: '#333333',
      renames: {
        'rename.general.pagenumbering': 'Page {0}',
        'rename.summary.total': 'Total',
        'rename.footer-thank-you': 'Thanks',
      },
    },
  });

/** The record with every text in it replaced. */
function poison(value: unknown, text: unknown): unknown {
  if (typeof value === 'string') return text;
  if (Array.isArray(value)) return value.map(entry => poison(entry, text));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, entry]) => [name, poison(entry, text)]),
  );
}

const payment = {
  objectId: 'a',
  amount: 5,
  date: new Date(0),
  label: 'x',
  method: 'x',
  provider: 'x',
  transactionId: 'x',
};

const pages = [1, 1, 1, 1, 2, 3, 4, 5, 6, 7].map((template, index) => ({
  template,
  viewType: Object.values(ViewType)[index % 4],
}));

it.each(hostileTexts)('shows %s as text wherever it stands', text => {
  for (const docType of [0, 1]) {
    const invoice = { ...(poison(fullDocument(), text) as UniversalInvoice), docType };
    invoice.meta.docType = docType;
    for (const { template, viewType } of pages) {
      invoice.setting.template = template;
      const { page, html } = openPage(invoice, {
        viewType,
        payments: [poison({ ...payment, payerObj: { email: 'x' } }, text) as typeof payment],
        paymentsQRCode: { payUrl: text },
      });
      expect(page.querySelectorAll('script, iframe, object, [onerror], [onclick]')).toHaveLength(0);
      for (const link of page.querySelectorAll('a')) {
        expect(link.getAttribute('href')).toMatch(/^(https?:\/\/|\/request-review\/)/);
      }
      const styles = html.slice('<style>'.length, html.indexOf('</style>'));
      expect(styles).not.toContain('<');
      // Outside of quoted texts, where the page numbers' words stand, nothing of it may remain.
      expect(styles.replace(/"(\\.|[^"\\])*"/g, '')).not.toMatch(/attack|display:none}a/);
      expect(page.querySelector('[data-selector="invoice-number-value"]')?.textContent).toBe(text);
    }
  }
});

it.each([[{ a: 1 }], [['a', 'b']], [42], [true], [null]])(
  'still draws a page when texts are %j',
  value => {
    const invoice = poison(fullDocument(), value) as UniversalInvoice;
    expect(openPage(invoice).all('invoice-total')).toHaveLength(3);
  },
);

it('takes figures that are no numbers as missing', () => {
  const items = [
    anItem({ rate: 'abc' as never, taxRate: {} as never }),
    anItem({ quantity: '2' as never }),
  ];
  expect(openPage(aDocument({ items })).text('invoice-total-value')).toBe('$200.00');
});
