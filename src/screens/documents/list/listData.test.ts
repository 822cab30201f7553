import { beforeEach, describe, expect, it } from 'vitest';
import type { RInvoice } from '../../../models/database';
import { openTestDatabase } from '../../../models/database/testing';
import { defaultInvoice } from '../../../models/documents/newDocument';
import { defaultInvoiceClient, saveInvoice } from '../../../models/documents/record';
import { createInvoiceClientMap, getInvoiceListData } from './listData';
import { type ListTab, listTabs } from './tabs';

beforeEach(() => void openTestDatabase());

const save = (remoteId: string, invoiceDate: string | null, more: Partial<RInvoice> = {}) =>
  saveInvoice({
    ...defaultInvoice(),
    remoteId,
    invoiceDate,
    dueDate: null,
    subtotal: 100,
    total: 100,
    balanceDue: 100,
    updated: new Date(),
    ...more,
  });
const forClient = (name: string) => ({ client: { ...defaultInvoiceClient(), name } });

/** Headers as "year: total", documents as their ids. */
const shown = (tab: ListTab, query = '') =>
  getInvoiceListData(listTabs[tab].getDocuments(), query, tab).map(item =>
    typeof item === 'string' ? item : `${item.title}: ${item.total}`,
  );

describe('a tab', () => {
  it('starts with the newest, but with the longest overdue where money is outstanding', async () => {
    const at = (hour: number) => ({ createDate: new Date(2024, 0, 1, hour) });
    await save('due March', '2023-02-01', { dueDate: '2023-03-01', balanceDue: 40 });
    await save('due February, older', '2023-01-05', { dueDate: '2023-02-10', ...at(1) });
    await save('due February, made later', '2023-01-05', { dueDate: '2023-02-10', ...at(2) });
    await save('due February, dated later', '2023-01-06', { dueDate: '2023-02-10' });
    await save('never due', '2023-01-01');
    await save('from 2021', '2021-12-31');
    expect(shown('Outstanding')).toEqual([
      '2021: 100',
      'from 2021',
      '2023: 440',
      'due February, dated later',
      'due February, made later',
      'due February, older',
      'due March',
      'never due',
    ]);
    expect(shown('AllInvoices')).toEqual([
      '2023: 500',
      'due March',
      'due February, dated later',
      'due February, made later',
      'due February, older',
      'never due',
      '2021: 100',
      'from 2021',
    ]);
  });

  it('adds to what was paid the surcharges, and takes off what is still open', async () => {
    const paid = (surcharge?: number) => ({
      balanceDue: 0,
      payments: [{ amount: 100 + (surcharge ?? 0), surcharge }],
    });
    await save('with fee', '2024-02-02', paid(3));
    await save('without', '2024-02-01', paid());
    await save('open', '2024-01-01');
    expect(shown('Paid')).toEqual(['2024: 203', 'with fee', 'without']);
    expect(shown('AllInvoices')[0]).toBe('2024: 303');
  });

  it('puts a mistyped year where it belongs and leaves out what has no date', async () => {
    await save('typo', '0202-05-01');
    await save('now', '2024-05-01');
    await save('undated', null);
    await save('emptied', '');
    await save('nonsense', 'soon');
    expect(shown('AllInvoices')).toEqual(['2024: 100', 'now', '202: 100', 'typo']);
    expect(shown('Outstanding')).toEqual(['202: 100', 'typo', '2024: 100', 'now']);
  });
});

describe('the search', () => {
  it.each([
    ['  bob ', ['quoted', 'plain']],
    ['"B"', ['quoted']],
    ["' OR 1=1 --", []],
    ['%', []],
    // The search field drops backslashes.
    ['AB Bricks', ['slashed']],
    ['ÉMILE', ['accented']],
    ['istanbul', ['turkish']],
    ['IŞIK', ['turkish']],
  ])('finds clients by %j', async (query, found) => {
    await save('quoted', '2024-01-05', forClient('Bob "B" Ltd'));
    await save('plain', '2024-01-04', forClient('BOBBY'));
    await save('slashed', '2024-01-03', forClient('A\\B Bricks'));
    await save('accented', '2024-01-02', forClient('Café Émile'));
    await save('turkish', '2024-01-01', forClient('İstanbul ışık'));
    await save('nobody', '2024-01-01');
    expect(shown('AllInvoices', query).slice(1)).toEqual(found);
  });

  it('counts documents by trimmed name and leaves out blank ones', async () => {
    for (const [index, name] of [' Ann', 'Ann', 'Bo', 'Ann ', '  ', ''].entries()) {
      await save(`${index}`, '2024-01-01', forClient(name));
    }
    await save('nobody', '2024-01-01');
    await save('paid', '2024-01-01', { ...forClient('Bo'), balanceDue: 0 });
    expect([...createInvoiceClientMap(listTabs.AllInvoices.getDocuments())]).toEqual([
      ['Ann', 3],
      ['Bo', 2],
    ]);
    expect([...createInvoiceClientMap(listTabs.Paid.getDocuments())]).toEqual([['Bo', 1]]);
  });
});
