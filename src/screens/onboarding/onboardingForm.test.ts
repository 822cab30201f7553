import { beforeEach, expect, it } from 'vitest';
import { SettingKeys } from '../../domain/settingKeys';
import { localeStore } from '../../i18n/localeStore';
import { openTestDatabase } from '../../models/database/testing';
import { defaultPhoto } from '../../models/photos';
import { setSetting } from '../../models/settings';
import { getInitialValues, isRequiredInputGiven, type OnboardingValues } from './onboardingForm';
import { isOnboardingComplete } from './progress';
import { getDefaultRevenueCurrency } from './revenueCurrency';
import { revenueOptions } from './steps/revenueOptions';
import { forgetTypedAnswers, keepTypedAnswers, readTypedAnswers } from './typedAnswers';

beforeEach(() => openTestDatabase());

const details = {
  companyName: 'Lee',
  contactPhone: '(212) 555-0147',
  contactPhoneCountryCode: 'US',
  companyAddressLine1: '1 Main St',
  companyIndustry: 'Accountant',
  companyIndustryGCID: 'accountant',
};

it.each<[string, string, Partial<OnboardingValues>, boolean]>([
  ['complete details', 'BusinessDetails', {}, true],
  ['a name of blanks', 'BusinessDetails', { companyName: '  ' }, false],
  ['a phone with a letter', 'BusinessDetails', { contactPhone: '212 555 0147x' }, false],
  ['a phone with its calling code', 'BusinessDetails', { contactPhone: '+1 212 555 0147' }, false],
  ['a phone of another country', 'BusinessDetails', { contactPhoneCountryCode: 'GB' }, false],
  ['no phone country yet', 'BusinessDetails', { contactPhoneCountryCode: '' }, false],
  ['an industry not picked', 'BusinessDetails', { companyIndustryGCID: '' }, false],
  [
    'a currency alone',
    'BusinessRevenue',
    { businessAnnualRevenue: { currency: 'USD', amount: '' } },
    false,
  ],
  ['no logo', 'BusinessLogo', {}, true],
])('%s on %s', (_what, step, changes, mayGoOn) => {
  const values = { ...getInitialValues('us'), ...details, ...changes };
  expect(isRequiredInputGiven({ values }, step)).toBe(mayGoOn);
});

it('has what was typed and the logo that was picked again after the app has ended', async () => {
  const photo = { ...defaultPhoto(), fileName: 'logo.png', md5: '1' };
  keepTypedAnswers({ values: { ...getInitialValues('us'), ...details, photo } });
  await readTypedAnswers();
  expect(getInitialValues('us')).toMatchObject({ companyName: 'Lee', photo });
  forgetTypedAnswers();
});

it('suggests the revenue currency of the country where it is offered', async () => {
  const suggestedIn = (country?: string) => {
    localeStore.setCountryCode(country);
    return getDefaultRevenueCurrency();
  };
  expect(['gb', 'DE', 'JP', undefined].map(suggestedIn)).toEqual([
    'GBP',
    'EUR',
    'Other (USD Equivalent)',
    'Other (USD Equivalent)',
  ]);
  await setSetting(SettingKeys.CompanyAnnualRevenueCurrency, 'CHF');
  expect(suggestedIn('gb')).toBe('CHF');
});

it('stores revenues the same way in every language', () => {
  const options = revenueOptions('GBP', 'Keine Angabe');
  expect(options.map(({ label }) => label)).toEqual([
    '< £5,000',
    '£5,000 – £10,000',
    '£10,000 – £50,000',
    '£50,000 – £100,000',
    '£100,000 – £250,000',
    '£250,000+',
    'Keine Angabe',
  ]);
  expect(options[1]?.value).toBe('£5,000 - £10,000');
  expect(options[6]?.value).toBe('Prefer not to answer');
});

it('takes an account with any trace of earlier work as set up', async () => {
  expect(isOnboardingComplete()).toBe(false);
  await setSetting(SettingKeys.CompanyName, 'Lee');
  expect(isOnboardingComplete()).toBe(false);
  await setSetting(SettingKeys.LocaleLanguage, 'da-DK');
  expect(isOnboardingComplete()).toBe(true);
});
