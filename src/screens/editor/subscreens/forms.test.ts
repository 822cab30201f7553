import { beforeEach, describe, expect, it } from 'vitest';
import { DiscountTypes, DocTypes } from '../../../domain/docTypes';
import { staticIntl } from '../../../i18n/staticIntl';
import { openTestDatabase } from '../../../models/database/testing';
import { defaultInvoice } from '../../../models/documents/newDocument';
import { defaultInvoiceItem, saveInvoice } from '../../../models/documents/record';
import { defaultItem, saveItem } from '../../../models/items';
import { line } from '../testing';
import { discountFrom } from './discountValues';
import { withDueDate } from './dueDate';
import { getRecentItems, getSavedItems } from './itemSuggestions';
import { type LineValues, lineErrors, lineFrom, lineTotal, lineValues } from './lineValues';

beforeEach(() => void openTestDatabase());

const typed = (values: Partial<LineValues>): LineValues => ({
  ...lineValues({ ...defaultInvoiceItem(), code: 'Work' }, staticIntl),
  ...values,
});
const errorsOf = (values: Partial<LineValues>, isTaxedPerItem = false) =>
  Object.fromEntries(
    Object.entries(lineErrors(typed(values), isTaxedPerItem, staticIntl)).filter(
      ([, error]) => error,
    ),
  );

describe('a line', () => {
  it('opens with empty numbers and is handed back with their meaning', () => {
    const values = typed({});
    expect(values).toMatchObject({ rateString: '', quantityString: '', discountRateString: '' });
    expect(lineFrom(values, false)).toMatchObject({
      code: 'Work',
      rate: 0,
      quantity: 1,
      discountRate: 0,
      unit: '',
    });
    expect(lineFrom(values, false)).not.toHaveProperty('rateString');
    expect(lineFrom(typed({ quantityString: '0' }), false).quantity).toBe(0);
  });

  it.each([
    [{ code: '' }, { code: 'Description is required' }],
    [{ rateString: '-5', quantityString: '-1' }, {}],
    [{ rateString: 'x' }, { rateString: 'Unit Cost must be a valid number' }],
    [{ unitString: 'u'.repeat(20) }, {}],
    [{ unitString: 'u'.repeat(21) }, { unitString: 'Unit must be 20 characters at most' }],
    [{ discountRateString: '100' }, {}],
    [
      { discountRateString: '100.5' },
      { discountRateString: 'Discount Amount must be between 0 and 100%' },
    ],
    [{ discountRateString: '100.5', discountType: 1 }, {}],
    [
      { discountRateString: '-0.01', discountType: 1 },
      { discountRateString: 'Discount Amount must be greater than or equal to 0' },
    ],
  ])('with %o has the errors %o', (values, errors) => expect(errorsOf(values)).toEqual(errors));

  it('needs a tax rate of its own only where lines are taxed one by one', () => {
    expect(errorsOf({})).toEqual({});
    expect(errorsOf({}, true)).toEqual({ taxRateString: 'Rate is required' });
    expect(errorsOf({ taxRateString: '0' }, true)).toEqual({
      taxRateString: 'Rate must be a valid number',
    });
    expect(errorsOf({ taxable: false }, true)).toEqual({});
    expect(lineFrom(typed({ taxRate: 7 }), false).taxRate).toBe(7);
    expect(lineFrom(typed({ taxRateString: '7', taxable: false }), true).taxRate).toBeNull();
    expect(lineFrom(typed({ taxRateString: '7.5' }), true).taxRate).toBe(7.5);
  });

  it('shows a total while half of it is typed', () => {
    const total = (values: Partial<LineValues>) => lineTotal(typed(values)).toNumber();
    expect(total({ rateString: '10', quantityString: '-' })).toBe(10);
    expect(total({ rateString: '10.125', quantityString: '2', discountRateString: '10' })).toBe(
      18.22,
    );
  });
});

describe('suggestions', () => {
  const store = (
    day: string,
    lines: [string, number][],
    docType: number = DocTypes.DOCTYPE_INVOICE,
  ) =>
    saveInvoice({
      ...defaultInvoice(docType),
      invoiceDate: day,
      items: lines.map(([code, rate]) => line(code, rate)),
    });
  const recent = (text: string) =>
    getRecentItems(text, DocTypes.DOCTYPE_INVOICE).map(({ rate }) => rate);

  it('come from the latest documents, without repeats', async () => {
    await store('2024-01-01', [['Old paint', 9]]);
    await store('2024-01-02', [
      ['Paint', 1],
      ['Door', 5],
    ]);
    await store('2024-01-03', [
      ['PAINT', 2],
      ['Paint', 1],
    ]);
    await store('2024-01-04', [['Paint', 7]], DocTypes.DOCTYPE_ESTIMATE);
    expect(recent('paint')).toEqual([2, 1]);
    expect(recent('')).toEqual([]);

    await store('2024-01-05', [['Ölwechsel', 8]]);
    expect(recent('olw')).toEqual([8]);
  });

  it('put the saved item that is being typed first', async () => {
    for (const code of ['A red door', 'Red door', 'red door old']) {
      await saveItem({ ...defaultItem(), code, rate: 1 });
    }
    const saved = (text: string) => getSavedItems(text).map(({ code }) => code);
    expect(saved('red')).toEqual(['A red door', 'Red door', 'red door old']);
    expect(saved('red d')).toEqual(['red door old', 'A red door', 'Red door']);
  });
});

describe('discount and due date', () => {
  it('hand over only what belongs to the chosen kind', () => {
    const both = { discountRateString: '12.3456', discountAmountString: '7' };
    expect(discountFrom({ ...both, discountType: DiscountTypes.DISCOUNT_PERCENTAGE })).toEqual({
      discountType: 2,
      discountRate: 12.346,
    });
    expect(discountFrom({ ...both, discountType: DiscountTypes.DISCOUNT_NONE })).toEqual({
      discountType: 0,
    });
  });

  it('follow date and terms', () => {
    const dueDate = (invoiceTerms: number) =>
      withDueDate({ invoiceDate: '2024-01-31', invoiceTerms }).invoiceDueDate;
    expect([-2, -1, 0, 30].map(dueDate)).toEqual([null, '2024-01-31', null, '2024-03-01']);
  });
});
