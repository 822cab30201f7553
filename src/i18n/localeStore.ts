import { makeAutoObservable, runInAction } from 'mobx';
import { getDeviceLocale } from '../platform/deviceInfo';
import { getOS } from '../platform/platformHelpers';
import { uuid } from '../platform/uuid';
import { translations } from './catalogs';
import { numberLocale } from '../domain/numberLocale';
import { SettingKeys } from '../domain/settingKeys';
import { getCurrencyFromLocale } from './currencyOfCountry';
import { loadLocaleData } from './localeData';
import { localeServices } from './localeServices';
import { defaultDateFormat, getSupportedLocale } from './locales';

const settingText = (key: string) => {
  const value = localeServices().getSetting(key);
  return typeof value === 'string' ? value : '';
};

const storedOrDeviceLocale = () =>
  getSupportedLocale(settingText(SettingKeys.LocaleLanguage) || getDeviceLocale());

/** A language alone is no country: Swedish ("sv") isn't El Salvador. */
const currencyOfDevice = () => {
  const tag = getDeviceLocale();
  return /[-_]/.test(tag) ? getCurrencyFromLocale(tag) : '';
};

/** The account's regional settings, for the whole running app. */
export class LocaleStore {
  locale = 'en-US';
  /** 1 is January. */
  taxMonth = 1;
  currency = 'USD';
  countryCode: string | undefined = undefined;
  dateFormat = 'MM/dd/yyyy';
  /** Proposed for the account while a prompt asks the user to confirm it. */
  tempCurrency = 'USD';
  /** A new value makes the locale settings form start again from the values here. */
  isUpdated = uuid();
  /** Counts the times that a language's texts arrived after it was already shown. */
  textsRevision = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** A new key builds the whole tree of screens again. */
  get rootKey(): string {
    return `${this.locale} ${this.taxMonth} ${this.dateFormat}`;
  }

  /** Has the texts of the language that `initLocale` will choose at hand; await it before showing the first screen. */
  async prepareTexts(): Promise<void> {
    await loadLocaleData(storedOrDeviceLocale());
  }

  /** Numbers are written and read by this. */
  get numberLocale(): string {
    return numberLocale(this.locale, this.currency, getDeviceLocale());
  }

  /** Reads the stored settings. True when the screens are about to be built again, so that callers needn't navigate. */
  initLocale(): boolean {
    const rootKey = this.rootKey;
    this.locale = storedOrDeviceLocale();
    this.taxMonth = Number(localeServices().getSetting(SettingKeys.LocaleTaxYearStartMonth)) || 1;
    this.currency =
      settingText(SettingKeys.LocaleCurrencyCode) ||
      getCurrencyFromLocale(this.countryCode) ||
      currencyOfDevice() ||
      getCurrencyFromLocale(this.locale);
    this.dateFormat = settingText(SettingKeys.LocaleDateFormat) || defaultDateFormat(this.locale);
    if (!translations[this.locale]) void this.fetchLateTexts(this.locale);
    void this.updateIntercomLanguage();
    return this.rootKey !== rootKey;
  }

  /** Shows amounts in the currency that another device has chosen. A language waits: it would build all screens anew. */
  followCurrency(): void {
    this.currency = settingText(SettingKeys.LocaleCurrencyCode) || this.currency;
  }

  setCountryCode(code: string | undefined): void {
    this.countryCode = code;
  }

  setCurrency(
    code: string,
    onFailed: (error: unknown) => unknown = error => localeServices().logError(error, 'locale'),
  ): void {
    const before = this.currency;
    this.currency = code;
    this.saveCurrency()
      .then(() => {
        if (code !== before) this.reportChange(SettingKeys.LocaleCurrencyCode, code);
      })
      .catch(onFailed);
  }

  async saveCurrency(): Promise<void> {
    await localeServices().setSettings([
      { name: SettingKeys.LocaleCurrencyCode, value: this.currency },
    ]);
  }

  setTempCurrency(code?: string | null): void {
    this.tempCurrency = code ?? this.currency;
  }

  updateIsUpdated(): void {
    this.isUpdated = uuid();
  }

  /** Without a date format, dates go on following the language. What is as it was isn't written. Rejects, and changes nothing, when the settings can't be written or the language's texts can't be had. */
  async setLocaleData(
    locale: string,
    taxMonth: number,
    currency: string,
    dateFormat = '',
  ): Promise<void> {
    if (!(await loadLocaleData(locale)))
      throw new Error(`The texts of ${locale} could not be loaded`);
    const chosen = [
      { name: SettingKeys.LocaleLanguage, value: locale, before: this.locale },
      { name: SettingKeys.LocaleTaxYearStartMonth, value: taxMonth, before: this.taxMonth },
      { name: SettingKeys.LocaleCurrencyCode, value: currency, before: this.currency },
      {
        name: SettingKeys.LocaleDateFormat,
        value: dateFormat,
        before: settingText(SettingKeys.LocaleDateFormat),
      },
    ];
    await localeServices().setSettings(
      chosen
        .filter(({ value, before }) => value && value !== before)
        .map(({ name, value }) => ({ name, value })),
    );
    this.logLocaleDataEvents([locale, taxMonth, currency, dateFormat || this.dateFormat]);
    runInAction(() =>
      Object.assign(this, {
        locale,
        taxMonth,
        currency,
        dateFormat: dateFormat || defaultDateFormat(locale),
      }),
    );
    void this.updateIntercomLanguage();
  }

  logLocaleDataEvents([locale, taxMonth, currency, dateFormat]: [
    string,
    number,
    string,
    string,
  ]): void {
    if (locale !== this.locale) this.reportChange(SettingKeys.LocaleLanguage, locale);
    if (taxMonth !== this.taxMonth)
      this.reportChange(SettingKeys.LocaleTaxYearStartMonth, taxMonth);
    if (currency !== this.currency) this.reportChange(SettingKeys.LocaleCurrencyCode, currency);
    if (dateFormat !== this.dateFormat) this.reportChange(SettingKeys.LocaleDateFormat, dateFormat);
  }

  /** The support chat speaks the app's language. */
  async updateIntercomLanguage(): Promise<void> {
    const [languageOverride, region] = this.locale.split('-');
    if (!languageOverride || region === undefined) return;
    try {
      await localeServices().updateChatUser({ languageOverride });
    } catch (error) {
      localeServices().logError(error, 'intercom');
    }
  }

  private reportChange(field: string, value: string | number): void {
    void localeServices().trackEvent({
      name: 'settings-updated',
      meta: { field, value, platform: getOS(), source: 'settings' },
    });
  }

  private async fetchLateTexts(locale: string): Promise<void> {
    const arrived = await loadLocaleData(locale);
    if (arrived && locale === this.locale) runInAction(() => this.textsRevision++);
  }
}

export const localeStore = new LocaleStore();
