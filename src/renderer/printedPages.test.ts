import { type Browser, chromium } from '@playwright/test';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { needChromium } from '../../scripts/lib/chromium.mjs';
import { DiscountTypes, TaxTypes } from '../domain/docTypes';
import type { PaymentRecord } from '../domain/universalInvoice';
import { drawDocumentPage } from './page/documentPage';
import { aDocument, anItem } from './testing';

const designs = [1, 2, 3, 4, 5, 6, 7];
const paymentInstructions = {
  bank: 'Miller Floors\nIBAN DE02 1203 0000 0000 2020 51\nBIC BYLADEM',
};
const perItem = { taxType: TaxTypes.TAX_ITEM, discountType: DiscountTypes.DISCOUNT_PER_ITEM };

const german = aDocument({
  setting: { ...perItem, taxLabel: 'MwSt.' },
  meta: { localeCode: 'de-DE', currencyCode: 'EUR' },
  paymentInstructions,
  items: [
    anItem({
      code: 'Fußbodenverlegung',
      description: 'Eichenparkett im Wohnzimmer mit Trittschalldämmung',
      quantity: 145.5,
      unit: 'Quadratmeter',
      rate: 189.9,
      discountRate: 5,
      taxRate: 19,
    }),
    anItem({ code: 'Sockelleisten', quantity: 62.25, unit: 'Meter', rate: 12.5, taxRate: 19 }),
  ],
});
const indonesian = aDocument({
  setting: { ...perItem, taxLabel: 'PPN' },
  meta: { localeCode: 'id-ID', currencyCode: 'IDR' },
  items: [
    anItem({
      code: 'Pemasangan lantai',
      quantity: 145.5,
      unit: 'meter persegi',
      rate: 12_500_000.5,
      discountRate: 5,
      taxRate: 11,
    }),
    anItem({ code: 'Renovasi dapur', rate: 987_654_321.25, taxRate: 11 }),
  ],
});
const millions = aDocument({
  setting: { ...perItem, taxLabel: 'Mehrwertsteuer' },
  meta: {
    localeCode: 'de-DE',
    currencyCode: 'EUR',
    renames: {
      'rename.item.quantity': 'Anzahl Quadratmeter',
      'rename.item.rate': 'Quadratmeterpreis',
    },
  },
  items: [
    anItem({
      code: 'Fußbodenverlegung',
      quantity: 1455.5,
      unit: 'Quadratmeter',
      rate: 623_456.78,
      discountRate: 5,
      taxRate: 19,
    }),
  ],
});
const linesWith = (count: number) =>
  aDocument({
    setting: {
      taxType: TaxTypes.TAX_SUBTOTAL,
      taxRate: 8.25,
      taxLabel: 'Sales Tax',
      discountType: DiscountTypes.DISCOUNT_PERCENTAGE,
      discountRate: 5,
    },
    meta: { pretty: true },
    company: { address1: '12 Orchard Lane', address2: 'Springfield', phone: '(555) 010-0147' },
    client: { address1: '48 Maple Street', address2: 'Springfield', email: 'sam@mail.example' },
    paymentInstructions,
    notes: 'Thank you',
    items: Array.from({ length: count }, (_, index) => anItem({ code: `Line ${index + 1}` })),
  });

let browser: Browser;
beforeAll(async () => {
  browser = await chromium.launch({ executablePath: needChromium() });
});
afterAll(() => browser?.close());

async function open(
  invoice: ReturnType<typeof aDocument>,
  template: number,
  payments: PaymentRecord[] = [],
) {
  const page = await browser.newPage({ viewport: { width: 794, height: 1123 } });
  await page.emulateMedia({ media: 'print' });
  await page.setContent(
    await drawDocumentPage({
      invoice: { ...invoice, setting: { ...invoice.setting, template } },
      payments,
      locale: invoice.meta.localeCode,
    }),
  );
  return page;
}

/** Words and amounts that stand on two lines, in each other or beyond the paper. Runs inside the page. */
function findDamage(): string[] {
  const damage: string[] = [];
  const seen: { text: string; box: DOMRect }[] = [];
  const check = (range: Range, text: string) => {
    const boxes = [...range.getClientRects()].filter(({ width }) => width > 0);
    const [box] = boxes;
    if (!box) return;
    if (boxes.some(({ top }) => Math.abs(top - box.top) > 3)) damage.push(`broken: ${text}`);
    if (box.right > innerWidth) damage.push(`cut off: ${text}`);
    const other = seen.find(
      one =>
        Math.min(one.box.right, box.right) - Math.max(one.box.left, box.left) > 1 &&
        Math.min(one.box.bottom, box.bottom) - Math.max(one.box.top, box.top) > 6,
    );
    if (other) damage.push(`in each other: ${other.text}, ${text}`);
    seen.push({ text, box });
  };
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) {
    // The footer stands at the bottom of each sheet, which only printing makes.
    const node = texts.currentNode as Text;
    if (node.parentElement?.closest('style, footer')) continue;
    for (const word of node.data.matchAll(/[^\s-]+-?/g)) {
      const range = document.createRange();
      range.setStart(node, word.index);
      range.setEnd(node, word.index + word[0].length);
      check(range, word[0]);
    }
  }
  return damage;
}

it.each([
  ['German with units', german],
  ['in rupiah', indonesian],
  ['over millions under long labels', millions],
  ['of twelve lines', linesWith(12)],
])('breaks no word and no amount of an invoice %s', async (_, invoice) => {
  for (const design of designs) {
    const page = await open(invoice, design);
    expect([design, await page.evaluate(findDamage)]).toEqual([design, []]);
    await page.close();
  }
});

it('breaks a web address that is a little too long where it can be read on', async () => {
  const page = await open(aDocument({ company: { website: 'www.millerfloors.example' } }), 1);
  const lastLines = await page
    .locator('[data-selector="invoice-company-website"] a:visible')
    .evaluate(link => {
      const line = link.parentElement!;
      line.style.display = 'block';
      const whole = link.getBoundingClientRect().width;
      return [1, 5, 9, 13].map(missing => {
        line.style.width = `${whole - missing}px`;
        return [...link.getClientRects()].filter(({ width }) => width > 0).at(-1)!.width;
      });
    });
  // "example"
  for (const width of lastLines) expect(width).toBeCloseTo(lastLines[0]!);
  expect(lastLines[0]).toBeGreaterThan(40);
  await page.close();
});

it.each(designs)(
  'leaves a short note on the page of a short invoice in design %i',
  async design => {
    // Letter paper is 18 mm shorter.
    for (const [lines, format] of [
      [5, 'A4'],
      [3, 'Letter'],
      [4, 'Letter'],
    ] as const) {
      const page = await open(linesWith(lines), design);
      const pdf = await page.pdf({ format, printBackground: true });
      await page.close();
      const pages = pdf.toString('latin1').match(/\/Type\s*\/Page\b/g);
      expect({ format, lines, pages: pages?.length }).toEqual({ format, lines, pages: 1 });
    }
  },
);

/**
 * Moves the totals into columns, which break like pages, below something that grows until they stand on the second
 * one. Gives the heights of it at which rows part that belong together.
 */
function findPartedSums(): number[] {
  // Some designs hold further totals for narrower pages.
  const total = [...document.querySelectorAll('tr[data-selector="invoice-total"]')].find(
    row => row.clientHeight > 0,
  )!;
  const table = total.closest('table')!;
  const { width, height } = table.getBoundingClientRect();
  const pages = document.createElement('div');
  const above = document.createElement('div');
  table.replaceWith(pages);
  pages.append(above, table);
  // Groups have borders around them too.
  const page = height + 10;
  pages.style.cssText = `columns:2;column-gap:0;width:${2 * width}px;height:${page}px;column-fill:auto`;
  return Array.from({ length: page }, (_, index) => index).filter(room => {
    above.style.height = `${room}px`;
    const groups = [...table.tBodies].map(group => group.getBoundingClientRect().left);
    // Subtotal and tax, total, balance; then what is still to come, with what remains after it.
    return [groups.slice(0, 3), groups.slice(3)].some(together => new Set(together).size > 1);
  });
}

const nextPayment = { amount: 30, dueDate: new Date('2026-04-01') };

it.each(designs)('keeps the sums together on one page in design %i', async design => {
  for (const payments of [[], [nextPayment]]) {
    const page = await open(linesWith(1), design, payments);
    expect(await page.evaluate(findPartedSums)).toEqual([]);
    await page.close();
  }
});
