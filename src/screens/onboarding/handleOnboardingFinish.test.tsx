import type { IntlShape } from 'react-intl';
import { Keyboard } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { AppError } from '../../backend/errors';
import { alertQueue } from '../../components/dialogs/alertQueue';
import { keyValueStore } from '../../platform/keyValue';
import { AsyncStorageKeys } from '../../config/keys';
import { Braze } from '../../diagnostics/messaging';
import * as tracking from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import { localeStore } from '../../i18n/localeStore';
import { staticIntl } from '../../i18n/staticIntl';
import { openTestDatabase } from '../../models/database/testing';
import { getSetting } from '../../models/settings';
import * as navigation from '../../navigation/navigationService';
import { authStore } from '../../stores/authStore';
import { handleOnboardingFinish } from './handleOnboardingFinish';
import { getInitialValues, type OnboardingValues } from './onboardingForm';
import { getOnboardingLastPage, setOnboardingLastPage } from './progress';

const intl = staticIntl as unknown as IntlShape;
const saveEmailConsent = vi.fn(async () => undefined);
let events: string[];
let opened: unknown[];
let resets: unknown[];

beforeEach(async () => {
  vi.restoreAllMocks();
  openTestDatabase();
  await keyValueStore.removeItem(AsyncStorageKeys.SEEN_INVOICE_ONBOARDING);
  await setOnboardingLastPage('Template');
  events = [];
  opened = [];
  resets = [];
  vi.spyOn(Keyboard, 'dismiss').mockImplementation(() => undefined);
  vi.spyOn(tracking, 'trackEvent').mockImplementation(async ({ name }) => void events.push(name));
  vi.spyOn(navigation, 'navigateAlong').mockImplementation((path, params) => {
    opened.push([
      path.at(-1),
      (params as { withInvoiceOnboarding?: boolean })?.withInvoiceOnboarding,
    ]);
  });
  Object.assign(authStore, { sessionToken: 'token', loginEmail: 'lee@example.com', userId: 'u1' });
  localeStore.setCountryCode('gb');
});

const root = {
  getParent: () => undefined,
  getState: () => ({ key: 'root' }),
  dispatch: (action: unknown) => void resets.push(action),
};
const finish = (
  changes: Partial<OnboardingValues> = {},
  errors: { contactEmail?: string } = {},
  destination = 'invoice',
) =>
  handleOnboardingFinish(
    { navigation: { ...root, getParent: () => root }, intl, app: { saveEmailConsent } },
    { values: { ...getInitialValues('gb'), ...changes }, errors },
    destination,
  );

it('sets the account up and shows the first one on a device how an invoice is made', async () => {
  await finish({ companyName: 'Lee', accountConsent: true });
  expect(getSetting(SettingKeys.InvoiceLastNo)).toBe('INV0000');
  expect(getSetting(SettingKeys.LocaleCurrencyCode)).toBe('GBP');
  expect(getSetting(SettingKeys.ContactEmail)).toBe('lee@example.com');
  expect(await keyValueStore.getItem(AsyncStorageKeys.ACCOUNT_CONSENT)).toBe('true');
  expect(saveEmailConsent).toHaveBeenCalledWith({ intl, consentValue: 'u1' });
  expect(resets).toMatchObject([{ type: 'RESET', target: 'root' }]);
  expect(await getOnboardingLastPage()).toBeUndefined();

  await finish();
  expect(opened).toEqual([
    ['InvoiceNavigator', true],
    ['InvoiceNavigator', false],
  ]);
  await finish({}, {}, 'list');
  expect(opened.at(-1)).toEqual(['InvoicesListNavigator', undefined]);
  expect(events.filter(name => name.startsWith('onboarding'))).toEqual([
    'onboarding-finish-invoice',
    'onboarding-finish-invoice',
    'onboarding-finish',
  ]);
});

it('leaves currency and e-mail alone when it knows no better', async () => {
  localeStore.setCountryCode(undefined);
  localeStore.currency = 'SEK';
  await finish({ contactEmail: 'lee@' }, { contactEmail: 'Invalid' });
  expect(localeStore.currency).toBe('SEK');
  expect(getSetting(SettingKeys.LocaleCurrencyCode)).toBe('SEK');
  expect(getSetting(SettingKeys.ContactEmail)).toBeUndefined();
});

it('says that the network is missing, and finishes at the next try', async () => {
  const told = vi.spyOn(alertQueue, 'ask').mockImplementation(() => undefined);
  const setPhone = vi.spyOn(Braze, 'setPhoneNumber');
  saveEmailConsent.mockRejectedValueOnce(new AppError('Unable to connect').withCode(100));
  await finish({ contactPhone: '555' });
  expect(told.mock.calls[0]?.[0]).toMatchObject({
    title: '',
    message: expect.stringMatching(/^Sorry we encountered a network error\n\nYour device/),
  });
  expect(getSetting(SettingKeys.InvoiceLastNo)).toBe('INV0000');
  expect([opened, setPhone.mock.calls]).toEqual([[], []]);
  expect(await getOnboardingLastPage()).toBe('Template');

  await finish({ contactPhone: '555' });
  expect(opened).toEqual([['InvoiceNavigator', true]]);
});
