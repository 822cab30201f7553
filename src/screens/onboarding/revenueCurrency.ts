import { SettingKeys } from '../../domain/settingKeys';
import { getCurrencyFromLocale } from '../../i18n/currencyOfCountry';
import { localeStore } from '../../i18n/localeStore';
import { getSetting } from '../../models/settings';

/** What a yearly revenue can be told in. */
export const CurrencyOption = {
  CAD: 'CAD',
  USD: 'USD',
  GBP: 'GBP',
  AUD: 'AUD',
  EUR: 'EUR',
  OTHER: 'Other (USD Equivalent)',
} as const;
export type CurrencyOption = (typeof CurrencyOption)[keyof typeof CurrencyOption];

const options: readonly string[] = Object.values(CurrencyOption);

export function getDefaultRevenueCurrency(): string {
  const stored = getSetting<string>(SettingKeys.CompanyAnnualRevenueCurrency);
  if (stored) return stored;
  const currency = getCurrencyFromLocale(localeStore.countryCode);
  return options.includes(currency.toUpperCase()) ? currency : CurrencyOption.OTHER;
}
