/*
 * Drives the payment options through the rendered screen and checks what lands in the settings
 * store. Before each test a database, currency, flag and PayPal account are set up, then the
 * section is rendered with the hosts its option sheet needs. The helpers press a switch or pick a
 * fee option, and the stored values are read back after each step.
 */
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { RawIntlProvider } from 'react-intl';
import { beforeEach, expect, it, vi } from 'vitest';
import { KitHosts } from '../../../components/KitHosts';
import { PassingFeesType } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { localeStore } from '../../../i18n/localeStore';
import { staticIntl } from '../../../i18n/staticIntl';
import { openTestDatabase } from '../../../models/database/testing';
import { getAllSettings, setSetting } from '../../../models/settings';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { setAccounts, setFlags } from '../../../payments/kit/sampleAccounts';
import { PaymentsOptionsSection } from './PaymentsOptionsSection';

/**
 * Gives the values in a fixed order: QR code, fee type, always add. An undefined entry means that
 * nothing was chosen yet, which the tests keep apart from a stored false.
 */
const stored = () => {
  const settings = getAllSettings();
  return [
    SettingKeys.PaymentQRCodeEnabled,
    SettingKeys.PaymentFeesType,
    SettingKeys.PaymentAlwaysAddSurcharge,
  ].map(name => settings[name]);
};
const toggle = (name: RegExp) =>
  act(async () => void fireEvent.click(screen.getByRole('switch', { name })));
/**
 * Opens the fee sheet, waits until its Cancel shows, then presses the last match, because the text
 * of an option can also stand elsewhere on the screen.
 */
const choose = async (option: string) => {
  fireEvent.click(screen.getByText('Payment Processing Fees'));
  await waitFor(() => screen.getByText('Cancel'));
  await act(async () => void fireEvent.click(screen.getAllByText(option).at(-1)!));
};

beforeEach(() => {
  openTestDatabase();
  localeStore.currency = 'USD';
  setFlags('payments_enabled');
  setAccounts({ paypal: 'accepting' });
  // Replaced by a resolved promise, so a change of options starts no prompt during the tests.
  vi.spyOn(paymentsStore, 'handlePromptTriggerAction').mockResolvedValue(undefined);
  render(
    <RawIntlProvider value={staticIntl}>
      <NavigationContainer>
        <PaymentsOptionsSection />
      </NavigationContainer>
      <KitHosts />
    </RawIntlProvider>,
  );
});

it('stores what was chosen and nothing else, and undoes no change made elsewhere', async () => {
  await toggle(/^QR Code/);
  expect(stored()).toEqual([true, undefined, undefined]);
  await choose('Add surcharge');
  expect(stored()).toEqual([true, PassingFeesType.SURCHARGE, undefined]);

  await act(async () => void (await setSetting(SettingKeys.PaymentAlwaysAddSurcharge, true)));
  await act(async () => void (await setSetting(SettingKeys.PaymentQRCodeEnabled, false)));
  // The form has to take over the outside change before the next choice, or it would save from
  // older values.
  await waitFor(() =>
    expect(screen.getByRole<HTMLInputElement>('switch', { name: /^Always add/ }).checked).toBe(
      true,
    ),
  );
  // Cancelling leaves the store alone; the markup that follows keeps the QR code at false and
  // turns always add from true to false.
  await choose('Cancel');
  await choose('Mark up all items');
  expect(stored()).toEqual([false, PassingFeesType.MARKUP, false]);
});

it('stores a choice that is taken back while the settings stay open', async () => {
  await toggle(/^QR Code/);
  await toggle(/^QR Code/);
  expect(stored()).toEqual([false, undefined, undefined]);
  await choose('Add surcharge');
  await toggle(/^Always add/);
  expect(stored()).toEqual([false, PassingFeesType.SURCHARGE, true]);
  await toggle(/^Always add/);
  expect(stored()).toEqual([false, PassingFeesType.SURCHARGE, false]);
  await choose('Mark up all items');
  expect(stored()).toEqual([false, PassingFeesType.MARKUP, false]);
});
