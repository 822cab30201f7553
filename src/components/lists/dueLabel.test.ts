import { autorun } from 'mobx';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppTheme } from '../../assets/theme/themes';
import { flagsmith } from '../../diagnostics/flags';
import { type RInvoice, RPayment, realm } from '../../models/database';
import { openTestDatabase } from '../../models/database/testing';
import { defaultInvoice } from '../../models/documents/newDocument';
import { getInvoiceDueInLabel } from './dueLabel';

beforeEach(() => {
  openTestDatabase();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const updated = new Date(1000);
const { secondary, success, error } = AppTheme.text;
type Shown = [text: string, color: string] | undefined;
it.each<[string, Partial<RInvoice>, number | null, Shown, Shown]>([
  [
    'due tomorrow',
    { dueDate: '2026-06-16' },
    7,
    ['Due in 1 day', secondary],
    ['Due 2026-06-16', secondary],
  ],
  [
    'due today',
    { dueDate: '2026-06-15' },
    7,
    ['Due Today', secondary],
    ['Due 2026-06-15', secondary],
  ],
  ['overdue', { dueDate: '2026-06-14' }, 7, ['Overdue', error], ['Due 2026-06-14', error]],
  ['on receipt', {}, 0, ['Due on receipt', secondary], ['Due 2026-06-01', secondary]],
  ['without terms', {}, -2, undefined, ['2026-06-01', secondary]],
  ['without anything', {}, null, ['', secondary], ['', secondary]],
  ['of nothing', { total: 0, balanceDue: 0 }, 0, ['Due on receipt', secondary], undefined],
  [
    'paid',
    { balanceDue: 0, payments: [{ amount: 5, date: new Date(2026, 5, 10) }] },
    7,
    ['Paid', success],
    ['Paid 2026-06-10', success],
  ],
])('an invoice %s', async (_what, fields, termsDay, onScreen, inList) => {
  vi.useFakeTimers({ now: new Date(2026, 5, 15, 23) });
  const { localeStore } = await import('../../i18n/localeStore');
  localeStore.dateFormat = 'yyyy-MM-dd';
  const document: RInvoice = {
    ...defaultInvoice(),
    invoiceDate: '2026-06-01',
    dueDate: null,
    total: 5,
    balanceDue: 5,
    setting: { remoteId: 's', termsDay },
    ...fields,
  };
  const shown = (context: 'screen' | 'list'): Shown => {
    const label = getInvoiceDueInLabel(document, context);
    return label && [label.text, label.color];
  };
  expect(shown('screen')).toEqual(onScreen);
  expect(shown('list')).toEqual(inList);
});

it('tells the day of the last payment record where the document holds no payments', () => {
  vi.spyOn(flagsmith, 'hasFeature').mockReturnValue(true);
  const document = { ...defaultInvoice(), total: 5, balanceDue: 0 };
  const paid = { invoiceRemoteId: document.remoteId, objectId: 'o', updated, deleted: false };
  realm().write(w => {
    for (const day of [10, 12, 11]) {
      w.upsert(RPayment, { ...paid, remoteId: `${day}`, date: new Date(2026, 5, day) });
    }
  });
  expect(getInvoiceDueInLabel(document, 'list')?.text).toContain('12');
});

it('turns overdue by itself while the app stays open', () => {
  vi.useFakeTimers({ now: new Date(2026, 5, 14, 23, 59) });
  const invoice: RInvoice = {
    ...defaultInvoice(),
    dueDate: '2026-06-14',
    total: 5,
    balanceDue: 5,
    setting: { remoteId: 's', termsDay: 7 },
  };
  const shown: unknown[] = [];
  const leave = autorun(() => shown.push(getInvoiceDueInLabel(invoice, 'screen')?.text));
  vi.advanceTimersByTime(2 * 60_000);
  leave();
  expect(shown).toEqual(['Due Today', 'Overdue']);
  expect(vi.getTimerCount()).toBe(0);
});
