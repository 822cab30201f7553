import { beforeEach, expect, it } from 'vitest';
import { SettingKeys } from '../../domain/settingKeys';
import { staticIntl } from '../../i18n/staticIntl';
import { openTestDatabase } from '../../models/database/testing';
import { setSetting } from '../../models/settings';
import { networkingStore } from '../../stores/networkingStore';
import { numberErrors, saveNumbers, storedNumbers } from './documentNumbers';

beforeEach(async () => {
  openTestDatabase();
  await setSetting(SettingKeys.InvoiceLastNo, 'INV0041');
  await setSetting(SettingKeys.EstimateLastNo, 'EST0007');
});

it.each([
  ['INV0041', true],
  [' 007 ', true],
  ['INV-0041', false],
  ['2026/1', false],
  ['INV', false],
  ['12a', false],
  ['   ', false],
])('takes %j as a number: %s', (invoiceNumber, isFine) => {
  const errors = numberErrors(staticIntl, { invoiceNumber, estimateNumber: 'EST1' });
  expect(errors.invoiceNumber === undefined).toBe(isFine);
});

it.each(['ends', 'fails'])(
  'waits for a running sync and keeps the number it brought, also when it %s',
  async outcome => {
    const opened = storedNumbers();
    const runningSync = async () => {
      expect(networkingStore.isNetworkBlocking).toBe(true);
      await setSetting(SettingKeys.InvoiceLastNo, 'INV0050');
      if (outcome === 'fails') throw new Error('offline');
    };
    await saveNumbers({ ...opened, estimateNumber: ' EST0100 ' }, opened, runningSync);
    expect(storedNumbers()).toEqual({ invoiceNumber: 'INV0050', estimateNumber: 'EST0100' });
    expect(networkingStore.isNetworkBlocking).toBe(false);
  },
);
