import { BrazeCustomAttributes, markMoment } from '../../diagnostics/messaging';
import { trackEvent } from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import { savePhoto } from '../../models/photos';
import { getSetting, type SettingEntry, setSettings } from '../../models/settings';
import { authStore } from '../../stores/authStore';
import { isUsablePhoto, keepPhoto } from './logo';
import type { OnboardingValues } from './onboardingForm';

interface StepRecord {
  event: string;
  meta?: Record<string, unknown>;
  attribute: BrazeCustomAttributes;
  settings?: SettingEntry[];
}

/** What a step leaves behind, apart from the logo's, whose image has to be stored too. */
function recordOf(step: string, values: OnboardingValues): StepRecord | undefined {
  switch (step) {
    case 'BusinessDetails': {
      const { companyName, contactPhone, companyAddressLine1 } = values;
      const { companyIndustry, companyIndustryGCID } = values;
      return {
        event: 'onboarding-v2-details',
        meta: {
          companyName,
          contactPhone,
          companyAddressLine1,
          companyIndustry,
          companyIndustryGCID,
        },
        attribute: BrazeCustomAttributes.ONBOARDING_V2_DETAILS,
        settings: [
          { name: SettingKeys.CompanyName, value: companyName },
          { name: SettingKeys.ContactPhone, value: contactPhone },
          { name: SettingKeys.CompanyAddressLine1, value: companyAddressLine1 },
          { name: SettingKeys.ContactEmail, value: authStore.loginEmail },
          { name: SettingKeys.ContactPhoneDialCode, value: values.contactPhoneDialCode },
          { name: SettingKeys.CompanyIndustry, value: companyIndustry },
          { name: SettingKeys.CompanyIndustryGCID, value: companyIndustryGCID },
        ],
      };
    }
    case 'BusinessSize':
      return {
        event: 'onboarding-v2-size',
        meta: { companySize: values.businessSize },
        attribute: BrazeCustomAttributes.ONBOARDING_V2_SIZE,
        settings: [{ name: SettingKeys.CompanySize, value: values.businessSize }],
      };
    case 'BusinessRevenue': {
      const { currency, amount } = values.businessAnnualRevenue;
      return {
        event: 'onboarding-v2-revenue',
        meta: { currency, annualRevenue: amount },
        attribute: BrazeCustomAttributes.ONBOARDING_V2_REVENUE,
        settings: [
          { name: SettingKeys.CompanyAnnualRevenueCurrency, value: currency },
          { name: SettingKeys.CompanyAnnualRevenueAmount, value: amount },
        ],
      };
    }
    case 'Template':
      return {
        event: 'onboarding-v2-template',
        meta: { template: values.template },
        attribute: BrazeCustomAttributes.ONBOARDING_V2_TEMPLATE,
        settings: [{ name: SettingKeys.ThemeTemplate, value: values.template }],
      };
    case 'Payments':
      return {
        event: 'onboarding-v2-payments',
        attribute: BrazeCustomAttributes.ONBOARDING_V2_PAYMENTS,
      };
    default:
      return undefined;
  }
}

async function saveLogo({ photo }: OnboardingValues): Promise<void> {
  if (photo?.deleted) {
    // Otherwise a logo stored by an earlier visit would go on standing on every document.
    if (photo.remoteId === getSetting(SettingKeys.CompanyLogo)) await savePhoto(photo);
    return;
  }
  if (!isUsablePhoto(photo)) return;
  // The next sync uploads the image.
  await keepPhoto(photo);
  await setSettings([{ name: SettingKeys.CompanyLogo, value: photo.remoteId }]);
}

/** Keeps the answers of the step that the user goes on from. */
export async function saveScreenSettings(
  { values }: { values: OnboardingValues },
  step: string,
): Promise<void> {
  if (step === 'BusinessLogo') {
    markMoment(BrazeCustomAttributes.ONBOARDING_V2_LOGO);
    if (authStore.sessionToken) await saveLogo(values);
    void trackEvent({ name: 'onboarding-v2-logo' });
    return;
  }
  const record = recordOf(step, values);
  if (!record) return;
  void trackEvent({ name: record.event, meta: record.meta });
  markMoment(record.attribute);
  if (record.settings && authStore.sessionToken) await setSettings(record.settings);
}
