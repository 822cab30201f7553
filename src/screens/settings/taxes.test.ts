import { afterEach, beforeEach, expect, it } from 'vitest';
import { createForm } from '../../components/form/createForm';
import { TaxTypes } from '../../domain/docTypes';
import { localeStore } from '../../i18n/localeStore';
import { intlFor, staticIntl } from '../../i18n/staticIntl';
import { openTestDatabase } from '../../models/database/testing';
import { setSettings } from '../../models/settings';
import {
  storedTaxes,
  type TaxForm,
  taxErrors,
  taxesFrom,
  taxesToCome,
  taxFormOf,
  taxSettings,
} from './taxes';

beforeEach(() => void openTestDatabase());
afterEach(() => {
  localeStore.locale = 'en-US';
});

const { TAX_NONE, TAX_ITEM, TAX_SUBTOTAL, TAX_DEDUCTED } = TaxTypes;
const form = (more: Partial<TaxForm>): TaxForm => ({
  taxType: TAX_SUBTOTAL,
  taxLabel: 'VAT',
  taxRate: 20,
  taxInclusive: false,
  taxRateString: '20',
  ...more,
});

it.each([
  ['en-US', '7.25'],
  ['de-DE', '7,25'],
])('shows and reads a rate as people write it in %s', (locale, written) => {
  localeStore.locale = locale;
  const opened = taxFormOf(intlFor(locale), { taxType: TAX_SUBTOTAL, taxRate: 7.25 });
  expect(opened.taxRateString).toBe(written);
  expect(taxesFrom(opened).taxRate).toBe(7.25);
});

it.each<[string, Partial<TaxForm>, string[]]>([
  ['a usual tax', {}, []],
  ['the smallest rate', { taxRateString: '0.005' }, []],
  ['a rate that rounds to nothing', { taxRateString: '0.001' }, ['taxRateString']],
  ['no rate', { taxRateString: '', taxType: TAX_DEDUCTED }, ['taxRateString']],
  ['a rate of words', { taxRateString: 'lots' }, ['taxRateString']],
  ['a blank label', { taxLabel: '  ' }, ['taxLabel']],
  ['nothing at all, per item', { taxType: TAX_ITEM, taxLabel: '', taxRateString: '' }, []],
])('judges %s', (_, values, wrong) => {
  const errors = Object.entries(taxErrors(staticIntl, form(values)));
  expect(errors.filter(([, error]) => error).map(([name]) => name)).toEqual(wrong);
});

it.each<[string, Partial<TaxForm>, Partial<TaxForm>, Partial<TaxForm>]>([
  ['its label', {}, { taxLabel: 'V.A.T.' }, { taxLabel: 'V.A.T.', taxRate: 20 }],
  ['its rate', {}, { taxRateString: '21' }, { taxLabel: 'VAT', taxRate: 21 }],
  ['its kind', { taxRate: 0 }, { taxType: TAX_DEDUCTED }, { taxType: TAX_DEDUCTED, taxRate: 19 }],
])('takes from an old document with 19% no more than was typed: %s', async (_, now, typed, to) => {
  await setSettings(taxSettings(taxFormOf(staticIntl, form(now))));
  const opened = taxFormOf(staticIntl, form({ taxRate: 19, taxType: TAX_SUBTOTAL }));
  const edited = createForm(() => ({ initialValues: opened, onSubmit: () => undefined }));
  edited.setValues(typed);
  await setSettings(taxSettings(taxesToCome(staticIntl, edited)));
  expect(storedTaxes()).toMatchObject(to);
});

it('never lets an unreadable hidden rate into settings or document', async () => {
  await setSettings(taxSettings(form({})));
  const hidden = form({ taxType: TAX_NONE, taxRateString: 'lots', taxLabel: '' });
  await setSettings(taxSettings(hidden));
  expect(storedTaxes()).toEqual({
    taxType: TAX_NONE,
    taxLabel: 'VAT',
    taxRate: 20,
    taxInclusive: false,
  });
  expect(taxesFrom(hidden)).toMatchObject({ taxRate: 20, taxLabel: '' });
});
