import type { IntlShape } from 'react-intl';
import { z } from 'zod';
import { AppTheme } from '../../assets/theme/themes';
import type { Form } from '../../components/form';
import { isValidPhoneNumber } from '../../components/phoneNumbers';
import { emailError, isEmailValid } from '../../components/validators';
import { SettingKeys } from '../../domain/settingKeys';
import { getDialCodeFromCountryCode } from '../../i18n/dialCodes';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import type { RPhoto } from '../../models/database';
import { getPhotoByRemoteId } from '../../models/photos';
import { getSetting } from '../../models/settings';
import { getTypedAnswers } from './typedAnswers';

export interface OnboardingValues {
  companyName: string;
  contactEmail: string;
  /** As typed; the calling code has a field of its own. */
  contactPhone: string;
  /** Empty until the phone input has told which country it judges the number by. */
  contactPhoneCountryCode: string;
  contactPhoneDialCode: string;
  companyAddressLine1: string;
  companyAddressLine2: string;
  companyAddressLine3: string;
  photo: RPhoto | undefined;
  themeColor: string;
  accountConsent: boolean;
  businessSize: string;
  companyIndustry: string;
  /** Only a category picked from the list has one. */
  companyIndustryGCID: string;
  businessAnnualRevenue: { currency: string; amount: string };
  /** `TemplateCodes` */
  template: number;
}

export type OnboardingForm = Form<OnboardingValues>;

/** What earlier steps of an interrupted onboarding have saved shows again, and what was typed into an unfinished one. */
export function getInitialValues(countryCode: string | undefined): OnboardingValues {
  const text = (key: string) => getSetting<string>(key) || '';
  return {
    companyName: text(SettingKeys.CompanyName),
    contactEmail: text(SettingKeys.ContactEmail),
    contactPhone: text(SettingKeys.ContactPhone),
    contactPhoneCountryCode: '',
    contactPhoneDialCode:
      text(SettingKeys.ContactPhoneDialCode) || getDialCodeFromCountryCode(countryCode || 'US'),
    companyAddressLine1: text(SettingKeys.CompanyAddressLine1),
    companyAddressLine2: '',
    companyAddressLine3: '',
    photo: getPhotoByRemoteId(text(SettingKeys.CompanyLogo)),
    themeColor: AppTheme.defaultInvoiceColor,
    accountConsent: false,
    businessSize: text(SettingKeys.CompanySize),
    companyIndustry: text(SettingKeys.CompanyIndustry),
    companyIndustryGCID: text(SettingKeys.CompanyIndustryGCID),
    businessAnnualRevenue: {
      currency: text(SettingKeys.CompanyAnnualRevenueCurrency),
      amount: text(SettingKeys.CompanyAnnualRevenueAmount),
    },
    template: getSetting<number>(SettingKeys.ThemeTemplate) || AppTheme.defaultInvoiceTemplate,
    ...getTypedAnswers(),
  };
}

export const getValidationSchema = (intl: IntlShape) =>
  z.object({
    contactEmail: z
      .string()
      .refine(
        email => !email || isEmailValid(email),
        emailError(intl, intl.formatMessage(onboardingMessages.businessEmail)),
      ),
  });

/** Whether the step has its answers, so that the user may go on. */
export function isRequiredInputGiven(
  { values }: Pick<OnboardingForm, 'values'>,
  step: string,
): boolean {
  switch (step) {
    case 'BusinessDetails':
      return (
        values.companyName.trim() !== '' &&
        values.contactPhoneCountryCode !== '' &&
        isValidPhoneNumber(values.contactPhone, values.contactPhoneCountryCode) &&
        values.companyAddressLine1.trim() !== '' &&
        values.companyIndustry !== '' &&
        values.companyIndustryGCID !== ''
      );
    case 'BusinessSize':
      return values.businessSize !== '';
    case 'BusinessRevenue':
      return (
        values.businessAnnualRevenue.currency !== '' && values.businessAnnualRevenue.amount !== ''
      );
    default:
      return true;
  }
}
