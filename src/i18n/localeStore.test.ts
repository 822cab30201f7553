/*
 * Checks how LocaleStore chooses, saves and reports regional settings, and how tags map to
 * languages, date formats and currencies. The device is mocked and the services are fakes over a
 * plain settings object, so a test sets up both, drives a new store and reads the result from the
 * store, the settings or the log of what happened. The fakes are provided anew before each test,
 * because the services are shared by the whole module.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { SettingKeys } from '../domain/settingKeys';
import { getCurrencyFromLocale } from './currencyOfCountry';
import { provideLocaleServices } from './localeServices';
import { LocaleStore } from './localeStore';
import { defaultDateFormat, getSupportedLocale } from './locales';

/**
 * Vitest moves vi.mock above the imports, so what its factory uses is hoisted as well. It is an
 * object so that a test can change the locale later.
 */
const device = vi.hoisted(() => ({ locale: 'en-US' }));
vi.mock('../platform/deviceInfo', async importOriginal => ({
  ...(await importOriginal<object>()),
  // Read on each call, so a locale set inside a test counts at once.
  getDeviceLocale: () => device.locale,
  getSystemName: () => 'ios',
}));

let settings: Record<string, unknown>;
/**
 * Saves, reported changes and logged errors in the order in which they came.
 */
let happened: unknown[];
/**
 * While set, every write of settings rejects with it.
 */
let failure: Error | undefined;

beforeEach(() => {
  device.locale = 'en-US';
  settings = {};
  happened = [];
  failure = undefined;
  provideLocaleServices({
    // Looks the variable up on each call, so a test may replace the whole settings object.
    getSetting: key => settings[key],
    setSettings: async entries => {
      // Thrown before anything is stored, so a failed write leaves no trace in settings or the
      // log.
      if (failure) throw failure;
      for (const { name, value } of entries) settings[name] = value;
      happened.push('saved');
    },
    trackEvent: ({ meta }) => happened.push([meta.field, meta.value]),
    updateChatUser: async () => undefined,
    logError: error => happened.push(error),
  });
});

describe('start', () => {
  it('takes everything from the device when nothing is stored', () => {
    device.locale = 'de-DE';
    const store = new LocaleStore();
    // True because rootKey goes from "en-US 1 MM/dd/yyyy" to "de-DE 1 dd.MM.yyyy".
    expect(store.initLocale()).toBe(true);
    expect(store).toMatchObject({
      locale: 'de-DE',
      taxMonth: 1,
      currency: 'EUR',
      dateFormat: 'dd.MM.yyyy',
    });
  });

  it('lets a change of currency alone pass without building the screens again', () => {
    const store = new LocaleStore();
    // The account's country comes before the device's, so GBP wins over the USD of en-US.
    store.setCountryCode('gb');
    expect(store.initLocale()).toBe(false);
    expect(store.currency).toBe('GBP');
  });

  it('follows the currency that another device has stored meanwhile', () => {
    const store = new LocaleStore();
    store.initLocale();
    // No currency is stored yet, so the present one stays.
    store.followCurrency();
    expect(store.currency).toBe('USD');
    settings = { [SettingKeys.LocaleCurrencyCode]: 'EUR', [SettingKeys.LocaleLanguage]: 'de-DE' };
    store.followCurrency();
    expect([store.currency, store.locale]).toEqual(['EUR', 'en-US']);
  });

  it('prefers stored settings, and a language without region tells no country', () => {
    // Without a region the device names no currency, so SEK comes from the chosen sv-SE.
    device.locale = 'sv';
    settings = {
      [SettingKeys.LocaleDateFormat]: 'd MMM yyyy',
      [SettingKeys.LocaleTaxYearStartMonth]: 4,
    };
    const store = new LocaleStore();
    store.initLocale();
    expect(store).toMatchObject({
      locale: 'sv-SE',
      taxMonth: 4,
      currency: 'SEK',
      dateFormat: 'd MMM yyyy',
    });
  });
});

describe('saving', () => {
  it('reports the changed fields in order', async () => {
    const store = new LocaleStore();
    // Month and currency equal the starting values, so they are neither written nor reported.
    await store.setLocaleData('de-DE', 1, 'USD', 'dd.MM.yyyy');
    expect(happened).toEqual([
      'saved',
      [SettingKeys.LocaleLanguage, 'de-DE'],
      [SettingKeys.LocaleDateFormat, 'dd.MM.yyyy'],
    ]);
    expect(store.rootKey).toBe('de-DE 1 dd.MM.yyyy');
  });

  it('lets dates follow the language until a format is chosen', async () => {
    const store = new LocaleStore();
    // The omitted format is an empty string, which is filtered out of the write.
    await store.setLocaleData('pl-PL', 1, 'USD');
    expect([store.dateFormat, settings[SettingKeys.LocaleDateFormat]]).toEqual([
      'dd.MM.yyyy',
      undefined,
    ]);
    // The format already shown is still written, since it is compared with the stored one, which
    // is empty.
    await store.setLocaleData('ja-JP', 1, 'USD', 'dd.MM.yyyy');
    expect(settings[SettingKeys.LocaleDateFormat]).toBe('dd.MM.yyyy');
  });

  it('keeps the old values when the write fails', async () => {
    failure = new Error('disk full');
    const store = new LocaleStore();
    await expect(store.setLocaleData('de-DE', 2, 'EUR', 'dd.MM.yyyy')).rejects.toThrow('disk full');
    // The store's fields change only after the write succeeds, so all starting values remain and
    // no event goes out.
    expect([store.rootKey, store.currency, happened]).toEqual(['en-US 1 MM/dd/yyyy', 'USD', []]);
  });

  it('stores a currency, reports it only when it changed, and logs a failed write', async () => {
    const store = new LocaleStore();
    store.setCurrency('EUR');
    // The first call has already set EUR, so this one saves again but reports nothing: two saves
    // and one report make three entries.
    store.setCurrency('EUR');
    // setCurrency returns before its write is done, so the test has to wait.
    await vi.waitFor(() => expect(happened).toHaveLength(3));
    expect(happened.filter(entry => entry !== 'saved')).toEqual([
      [SettingKeys.LocaleCurrencyCode, 'EUR'],
    ]);
    failure = new Error('disk full');
    store.setCurrency('CAD');
    await vi.waitFor(() => expect(happened).toContain(failure));
    // Unlike setLocaleData, setCurrency changes the store before writing and keeps the new value
    // after a failure.
    expect(store.currency).toBe('CAD');
  });
});

// An exact match comes first, then a neighbour, then the first entry of the language, then en-US.
// So en-NZ reaches en-AU as a neighbour, while en-IN falls to en-US, the first English entry.
it.each([
  ['en_US', 'en-US'],
  ['zh_TW', 'zh-TW'],
  ['zh-Hant-TW', 'zh-TW'],
  ['zh-HK', 'zh-TW'],
  ['zh-Hans-SG', 'zh-CN'],
  ['nb-NO', 'nn-NO'],
  ['no', 'nn-NO'],
  ['en', 'en-US'],
  ['en-NZ', 'en-AU'],
  ['en-IE', 'en-GB'],
  ['en-IN', 'en-US'],
  ['in-ID', 'id-ID'],
  ['es-MX', 'es-419'],
  ['de', 'de-DE'],
  ['fil-PH', 'en-US'],
  ['ar-EG', 'en-US'],
  [undefined, 'en-US'],
])('speaks to a device set to %s in %s', (tag, locale) =>
  expect(getSupportedLocale(tag)).toBe(locale),
);

it('writes dates as the locale does', () => {
  // The expected formats below stand in the same order as these.
  const places = ['en-CA', 'en-ZA', 'pt-BR', 'pl-PL', 'ja-JP', 'es-419', 'fr-CA'];
  expect(places.map(defaultDateFormat)).toEqual([
    'MM/dd/yyyy',
    'yyyy/MM/dd',
    'dd-MM-yyyy',
    'dd.MM.yyyy',
    'yyyy/MM/dd',
    'dd/MM/yyyy',
    'yyyy-MM-dd',
  ]);
});

// Case, underscores and a script part don't matter. A region that is no country, an unknown code
// and an empty text give an empty string, which lets initLocale try its next source; %j puts
// quotes around the empty one in the test's name.
it.each([
  ['us', 'USD'],
  ['en_ZA', 'ZAR'],
  ['zh-Hant-TW', 'TWD'],
  ['HR', 'EUR'],
  ['SN', 'XOF'],
  ['es-419', ''],
  ['', ''],
  ['ZZ', ''],
])('finds the currency of %j', (place, currency) =>
  expect(getCurrencyFromLocale(place)).toBe(currency),
);
