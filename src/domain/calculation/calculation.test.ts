import { expect, it } from 'vitest';
import { PaymentModes } from '../docTypes';
import type { CalculationDocument, CalculationItem, PaymentRecord } from '../universalInvoice';
import * as InvoiceCalculations from './index';

const {
  getDiscount,
  getInvoiceBalance,
  getInvoiceSurcharge,
  getInvoiceTax,
  getInvoiceTaxableSubtotal,
  getInvoiceTotal,
  getInvoiceTotalShipping,
  getInvoiceTotalWithPaidSurcharge,
  getItemRateWithPaymentFees,
  getItemTax,
  getItemTotal,
  getNearestUpcomingPayment,
  getPaidAmount,
  getRemainingBalance,
  getSubtotal,
} = InvoiceCalculations;

const line = (rate: number, more: CalculationItem = {}): CalculationItem => ({
  rate,
  taxable: true,
  ...more,
});
const amounts = (document: CalculationDocument) =>
  [getSubtotal, getDiscount, getInvoiceTax, getInvoiceTotal]
    .map(figure => figure(document).toFixed(2))
    .join(' ');

const PER_ITEM = 1;
const ON_SUBTOTAL = 2;
const DEDUCTED = 3;
const PERCENT = 2;
const FLAT = 3;

it.each<[string, CalculationDocument, string]>([
  ['nothing at all', {}, '0.00 0.00 0.00 0.00'],
  ['a rate that doubles store too low', { items: [line(10.005)] }, '10.01 0.00 0.00 10.01'],
  [
    'a missing quantity, and none',
    { items: [line(7), line(5, { quantity: 0 })] },
    '7.00 0.00 0.00 7.00',
  ],
  [
    'line discounts, taken as entered',
    {
      items: [
        line(10, { quantity: 3, discountRate: 15, discountType: 0 }),
        line(10, { discountRate: 2.5, discountType: 1 }),
        line(10, { discountRate: 12, discountType: 1 }),
      ],
    },
    '31.00 0.00 0.00 31.00',
  ],
  [
    'tax on the taxed lines only',
    {
      items: [line(100), line(50, { taxable: false })],
      setting: { taxType: ON_SUBTOTAL, taxRate: 8.875 },
    },
    '150.00 0.00 8.88 158.88',
  ],
  [
    'tax that prices include',
    {
      items: [line(119)],
      setting: { taxType: ON_SUBTOTAL, taxRate: 19, taxInclusive: true },
    },
    '119.00 0.00 19.00 119.00',
  ],
  [
    'deducted tax, whatever the prices are said to include',
    {
      items: [line(1000)],
      setting: { taxType: DEDUCTED, taxRate: 10, taxInclusive: true },
    },
    '1000.00 0.00 100.00 900.00',
  ],
  [
    'lines taxed at their own rates, under a discount and with shipping',
    {
      items: [
        line(200, { taxRate: 20 }),
        line(100, { taxRate: 5 }),
        line(100, { taxRate: 5, taxable: false }),
      ],
      setting: {
        taxType: PER_ITEM,
        taxRate: 99,
        discountType: PERCENT,
        discountRate: 10,
      },
      client: { shipAmount: 12.5 },
    },
    '400.00 40.00 40.50 413.00',
  ],
  [
    'a flat discount larger than the lines, as a credit',
    {
      items: [line(20)],
      setting: {
        taxType: ON_SUBTOTAL,
        taxRate: 10,
        discountType: FLAT,
        discountAmount: 30,
      },
    },
    '20.00 30.00 -1.00 -11.00',
  ],
])('adds up %s', (_, document, expected) => {
  expect(amounts(document)).toBe(expected);
});

/** The same numbers on every run. */
function seeded(seed: number) {
  let state = seed;
  return (below: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

function randomDocument(random: (below: number) => number): CalculationDocument {
  return {
    items: Array.from({ length: random(12) }, () => ({
      quantity: random(4000) / 1000,
      rate: random(100_000) / 1000,
      taxable: random(4) > 0,
      taxRate: random(25_000) / 1000,
      discountType: random(2),
      discountRate: random(3) ? 0 : random(3000) / 100,
    })),
    setting: {
      taxType: random(4),
      taxRate: random(25_000) / 1000,
      taxInclusive: random(2) === 1,
      discountType: random(4),
      discountRate: random(1000) / 10,
      discountAmount: random(10_000) / 100,
    },
    client: { shipAmount: random(2000) / 100 },
    payments: Array.from({ length: random(4) }, () => ({
      amount: random(5000) / 100,
      surcharge: random(100) / 100,
    })),
  };
}

/** a x b / c rounded to a whole number, halves away from zero. */
function roundedRatio(a: bigint, b: bigint, c: bigint): bigint {
  const sign = a * b * c < 0n ? -1n : 1n;
  const size = (value: bigint) => (value < 0n ? -value : value);
  return (sign * (2n * size(a * b) + size(c))) / (2n * size(c));
}
const inCents = (value: { times(by: number): { toFixed(places: number): string } }) =>
  BigInt(value.times(100).toFixed(0));

it('agrees with sums in whole cents on random documents', () => {
  const random = seeded(7);
  for (let round = 0; round < 3000; round += 1) {
    const document = randomDocument(random);
    const { taxType, taxRate, taxInclusive } = document.setting ?? {};
    const items = document.items ?? [];
    const where = JSON.stringify(document);

    const linesInCents = items.map(item => inCents(getItemTotal(item)));
    const subtotal = linesInCents.reduce((total, cents) => total + cents, 0n);
    expect(inCents(getSubtotal(document)), where).toBe(subtotal);

    const discount = inCents(getDiscount(document));
    const rate = BigInt(Math.round(Number(taxRate) * 1000));
    const inclusive = taxInclusive && taxType !== DEDUCTED;
    const tax = inCents(getInvoiceTax(document));
    if (taxType === ON_SUBTOTAL || taxType === DEDUCTED) {
      const taxed = linesInCents.reduce(
        (total, cents, index) => total + (items[index]?.taxable ? cents : 0n),
        0n,
      );
      const base = subtotal ? roundedRatio(taxed, subtotal - discount, subtotal) : taxed;
      expect(tax, where).toBe(roundedRatio(base, rate, inclusive ? 100_000n + rate : 100_000n));
    } else if (taxType === PER_ITEM && !discount) {
      const shown = items.map(item => inCents(getItemTax(item, taxInclusive)));
      expect(tax, where).toBe(shown.reduce((total, cents) => total + cents, 0n));
    }

    const added = taxType === DEDUCTED ? -tax : inclusive ? 0n : tax;
    const total = subtotal - discount + added + inCents(getInvoiceTotalShipping(document));
    expect(inCents(getInvoiceTotal(document)), where).toBe(total);

    const paidAndOpen = getPaidAmount(document).plus(getRemainingBalance(document));
    expect(inCents(paidAndOpen), where).toBe(inCents(getInvoiceTotalWithPaidSurcharge(document)));
  }
});

it('finds the same tax in a price as on top of it', () => {
  const random = seeded(11);
  for (let round = 0; round < 2000; round += 1) {
    const taxRate = 1 + random(25_000) / 1000;
    const setting = { taxType: ON_SUBTOTAL, taxRate };
    const net = { items: [line(random(1_000_000) / 100)], setting };
    const gross = {
      items: [line(getInvoiceTotal(net).toNumber())],
      setting: { ...setting, taxInclusive: true },
    };
    expect(getInvoiceTax(gross).toFixed(2)).toBe(getInvoiceTax(net).toFixed(2));
    expect(getInvoiceTaxableSubtotal(gross).toFixed(2)).toBe(getSubtotal(net).toFixed(2));
  }
});

const hundred = { items: [line(100)] };
const day = (text: string) => new Date(`${text}T12:00:00Z`);
const scheduled = (value: number, more: PaymentRecord = {}): PaymentRecord => ({
  objectId: 'p',
  paymentMode: 2,
  paymentValue: value,
  ...more,
});
const paid = (amount: number, more: PaymentRecord = {}) => ({
  objectId: 'p',
  amount,
  date: day('2026-01-05'),
  ...more,
});

it.each<[string, CalculationDocument, PaymentRecord[] | undefined, string, string]>([
  ['nothing paid', hundred, undefined, '100', '100'],
  [
    'an open deposit',
    { ...hundred, setting: { depositType: 1, depositRate: 30 } },
    undefined,
    '30',
    '100',
  ],
  [
    'part of the deposit paid online, before it was asked for',
    {
      ...hundred,
      setting: { depositType: 2, depositAmount: 25 },
      payments: [{ amount: 10, transactionId: 't' }],
    },
    undefined,
    '15',
    '90',
  ],
  [
    'the deposit paid with its surcharge',
    {
      ...hundred,
      setting: { depositType: 1, depositRate: 30 },
      payments: [{ amount: 31, surcharge: 1 }],
    },
    [],
    '70',
    '70',
  ],
  [
    'no records, payments inside the document',
    { ...hundred, payments: [{ amount: 40 }] },
    [],
    '60',
    '60',
  ],
  [
    'records over payments inside the document',
    { ...hundred, payments: [{ amount: 40 }] },
    [paid(10)],
    '90',
    '90',
  ],
  ['a deleted record', hundred, [paid(10), paid(20, { deleted: true })], '90', '90'],
  [
    'a schedule, the deposit first',
    hundred,
    [
      scheduled(50, { dueDate: day('2026-02-01') }),
      scheduled(20, { paymentMode: 1, paymentType: 1, dueDate: null }),
      paid(10),
    ],
    '20',
    '90',
  ],
  ['a scheduled payment larger than the rest', hundred, [scheduled(50), paid(80)], '20', '20'],
  ['too much paid', hundred, [paid(120)], '-20', '-20'],
])('knows what is due now and in all with %s', (_, document, records, dueNow, open) => {
  expect(getInvoiceBalance(document, records).toString()).toBe(dueNow);
  expect(getRemainingBalance(document, records).toString()).toBe(open);
});

it('schedules by due date and skips what was paid or deleted', () => {
  const later = scheduled(1, { dueDate: day('2026-03-01') });
  const sooner = scheduled(2, { dueDate: day('2026-02-01') });
  const deleted = scheduled(3, { dueDate: day('2026-01-01'), deleted: true });
  expect(getNearestUpcomingPayment([later, deleted, sooner, paid(5)])).toBe(sooner);
  expect(getNearestUpcomingPayment([paid(5)])).toBeUndefined();
});

const cardFees = { percentage: 2.9, fixedAmount: 0.3, maxAmount: null };

it('adds a surcharge that leaves the owner the whole amount', () => {
  const surcharge = getInvoiceSurcharge(hundred, cardFees);
  expect(surcharge.toFixed(2)).toBe('3.30');
  expect(
    getInvoiceSurcharge({ items: [line(5000)] }, { percentage: 1, maxAmount: 15 }).toFixed(2),
  ).toBe('15.00');
  expect(
    getInvoiceSurcharge({ ...hundred, payments: [{ amount: 100 }] }, cardFees).toFixed(2),
  ).toBe('0.00');
  const deposit = { setting: { depositType: 1, depositRate: 50 } };
  expect(getInvoiceSurcharge({ ...hundred, ...deposit }, cardFees).toFixed(2)).toBe('1.80');
  const half = { objectId: 'half', paymentMode: PaymentModes.PERCENT, paymentValue: 50 };
  expect(getInvoiceSurcharge(hundred, cardFees, [half]).toFixed(2)).toBe('1.80');
});

it('raises the lines so that together they carry the fees', () => {
  const invoice: CalculationDocument = {
    items: [
      line(80, { quantity: 2 }),
      line(0.05, { quantity: 1000 }),
      line(30, { discountRate: 5, discountType: 1 }),
    ],
    setting: {
      taxType: ON_SUBTOTAL,
      taxRate: 10,
      discountType: FLAT,
      discountAmount: 20,
    },
    client: { shipAmount: 15 },
  };
  const items = (invoice.items ?? []).map(item => ({
    ...item,
    rate: getItemRateWithPaymentFees({
      invoice,
      item,
      paymentFees: cardFees,
    }).toNumber(),
  }));
  const before = getInvoiceTotal(invoice).toNumber();
  const after = getInvoiceTotal({ ...invoice, items }).toNumber();
  // Rates have three places at most, and a thousand pieces feel that.
  expect(Math.abs(after - after * 0.029 - 0.3 - before)).toBeLessThan(0.6);
  expect(items[0]?.rate).toBe(82.37);
});

it('notices a line that was edited in place', () => {
  const document = { items: [line(10), line(5)] };
  expect(getInvoiceTotal(document).toNumber()).toBe(15);
  document.items[1]!.quantity = 3;
  expect(getInvoiceTotal(document).toNumber()).toBe(25);
});
