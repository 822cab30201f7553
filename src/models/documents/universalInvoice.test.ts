import { expect, it, vi } from 'vitest';
import { dateToString } from '../../domain/dateTexts';
import { getUniversalInvoice, publicToUniversalInvoice } from './universalInvoice';

it('gives an empty document every default', () => {
  const universal = getUniversalInvoice({});
  const today = dateToString(new Date());
  expect(universal).toMatchObject({ total: 0, balanceDue: 0, items: [], payments: [], photos: [] });
  expect(universal.setting).toMatchObject({ invoiceDate: today, hideQuantityRate: false });
  expect(universal.meta).toMatchObject({
    currencyCode: 'USD',
    localeCode: 'en-US',
    themeColor: '#666666',
    themeTemplate: 1,
    renames: {},
  });
  expect(dateToString(universal.meta.createDate)).toBe(today);
  for (const field of ['title', 'paymentInstructions', 'requestReview', 'signature'] as const) {
    expect(universal[field]).toBeUndefined();
  }
});

const settings = {
  'rename.invoice.title': 'Bill',
  'rename.estimate.title': 'Quote',
  'rename.invoice.invoice-number': 'No',
  'rename.item.rate': 'Price',
  'company.name': 'Garden & Co',
  'contact.email': 'gus@example.com',
  'company.address.line1': 'Hof 1',
  'company.address.line2': '   ',
  'company.address.line3': 'Berlin',
  'payment.qrCodeEnabled': true,
  'request.review.enabled': true,
  'request.review.link1': ' https://example.com/r ',
  'locale.language': 'de_at',
};

it('fills from the settings what the document leaves open', () => {
  const universal = getUniversalInvoice({
    invoice: { docType: 1, company: { name: ' ' } },
    settings,
  });
  expect(universal).toMatchObject({
    title: 'Quote',
    company: {
      name: 'Garden & Co',
      email: 'gus@example.com',
      address1: 'Hof 1',
      address3: 'Berlin',
    },
    paymentInstructions: { qrCodeEnabled: true },
    requestReview: { reviewEnabled: true, reviewLink1: 'https://example.com/r' },
    meta: { localeCode: 'de-AT' },
  });
  expect(universal.company).not.toHaveProperty('address2');
  expect(Object.keys(universal.meta.renames)).not.toContain('rename.invoice.invoice-number');

  const own = { title: ' ', company: { name: 'Own', address2: 'Elsewhere' } };
  const kept = getUniversalInvoice({ invoice: own, settings });
  expect(kept.title).toBe(' ');
  expect(kept.company).toEqual({ name: 'Own', address2: 'Elsewhere', email: 'gus@example.com' });
});

it('cleans texts and reads dates, and leaves the given document alone', () => {
  const invoice = {
    items: [{ description: ' two\u00a0words\ufffc ', rate: 1 }],
    payments: [{ amount: 1, date: { __type: 'Date', iso: '2026-01-02T03:04:05.678Z' } }],
    setting: { comment: '\n Thanks ', dueDate: 'stale' },
    dueDate: '',
    signature: 'photo-id',
  };
  const before = structuredClone(invoice);
  const photos = [{ url: '' }, { url: 'a', name: 5 }, { url: 'b', name: ' Gate ' }, { url: 'c' }];
  const universal = getUniversalInvoice({ invoice, photos });
  expect(universal.items).toEqual([{ description: 'two words', rate: 1, quantity: 1 }]);
  expect(universal.payments[0]?.date).toEqual(new Date('2026-01-02T03:04:05.678Z'));
  expect(universal.notes).toBe('Thanks');
  expect(universal.setting.dueDate).toBeUndefined();
  expect(universal.signature).toBeUndefined();
  expect(universal.photos).toEqual([{ url: 'b', name: 'Gate' }, { url: 'c' }]);
  expect(invoice).toEqual(before);
});

it('refuses what it cannot read with one plain error', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const failure = 'Error converting public invoice to universal';
  expect(() => getUniversalInvoice({ invoice: { createdAt: 'yesterday' } })).toThrow(failure);
  expect(() => publicToUniversalInvoice({ invoice: { createdAt: 'yesterday' } })).toThrow(failure);
  expect(warn).toHaveBeenCalled();
  expect(() => publicToUniversalInvoice({ invoice: { toJSON: () => ({}) } })).toThrow(
    'Invoice must be plain JSON',
  );
});

it('shows each picture of a public document once', () => {
  const universal = publicToUniversalInvoice({
    invoice: { signature: 's', signDate: '2026-01-01' },
    photos: [{ url: 'a', name: 'first' }, { url: 'b' }, { url: 'a', name: 'second' }],
    photoUrl: 'logo',
    signatureUrl: 'sign',
  });
  expect(universal.photos.map(photo => photo.name ?? photo.url)).toEqual(['first', 'b']);
  expect(universal.logo).toEqual({ url: 'logo' });
  expect(universal.signature).toEqual({ url: 'sign', remoteId: 's', signDate: '2026-01-01' });
});
