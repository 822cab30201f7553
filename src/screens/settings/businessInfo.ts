import { isNewValue } from '../../components/values';
import { Braze, BrazeCustomAttributes } from '../../diagnostics/messaging';
import { trackEvent } from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import type { RPhoto } from '../../models/database';
import { savePhoto } from '../../models/photos';
import {
  getSetting,
  saveChangedSettings,
  type SettingEntry,
  SettingType,
} from '../../models/settings';
import type { BusinessInfo } from '../editor/changes/headChanges';

export type { BusinessInfo };

/** `photoChanged` makes a new logo alone count as a change. */
export type BusinessForm = BusinessInfo & { photoChanged: boolean };

const keys = {
  companyName: SettingKeys.CompanyName,
  contactName: SettingKeys.ContactName,
  contactEmail: SettingKeys.ContactEmail,
  contactPhone: SettingKeys.ContactPhone,
  contactMobile: SettingKeys.ContactMobile,
  contactWebsiteUrl: SettingKeys.ContactWebsiteUrl,
  companyBusinessNumber: SettingKeys.CompanyBusinessNumber,
  companyAddress1: SettingKeys.CompanyAddressLine1,
  companyAddress2: SettingKeys.CompanyAddressLine2,
  companyAddress3: SettingKeys.CompanyAddressLine3,
} as const;

const texts = Object.entries(keys) as [keyof typeof keys, SettingKeys][];
const stored = (key: SettingKeys) => getSetting<string>(key) || '';

/** What new documents will say. */
export const storedBusinessInfo = (): BusinessInfo => ({
  ...(Object.fromEntries(texts.map(([field, key]) => [field, stored(key)])) as Record<
    keyof typeof keys,
    string
  >),
  themeColor: stored(SettingKeys.ThemeColor),
});

/** Stores a logo that was picked or deleted, and says what the settings then hold of it. */
async function saveLogo(logo: RPhoto): Promise<SettingEntry[]> {
  // A record without an image would never leave the sync in peace.
  if (!logo.deleted && !logo.fileName && !logo.url) return [];
  await savePhoto(logo);
  const value = logo.deleted ? '' : logo.remoteId;
  return [{ name: SettingKeys.CompanyLogo, value, type: SettingType.Str }];
}

function reportName(name: string): void {
  const [first = '', ...others] = name.split(' ');
  Braze.setFirstName(first);
  if (others.length > 0) Braze.setLastName(others.join(' '));
}

/** Tells the messaging service and analytics what is new about the business. */
function reportChanges(before: BusinessInfo, now: BusinessInfo): void {
  const isNew = (field: keyof BusinessInfo) => isNewValue(before[field], now[field]);
  if (isNew('contactName')) reportName(now.contactName);
  if (isNew('contactEmail'))
    void trackEvent({ name: 'email-change', meta: { email: now.contactEmail } });
  if (isNew('companyName'))
    Braze.setCustomUserAttribute(BrazeCustomAttributes.COMPANY_NAME, now.companyName);
  if (now.contactPhone !== before.contactPhone)
    void trackEvent({ name: 'phone-change', meta: { phone: now.contactPhone } });
  if (now.contactMobile !== before.contactMobile)
    void trackEvent({ name: 'phone-change', meta: { mobile: now.contactMobile } });
  if (isNew('contactPhone')) Braze.setPhoneNumber(now.contactPhone);
  else if (!now.contactPhone && now.contactMobile && isNew('contactMobile'))
    Braze.setPhoneNumber(now.contactMobile);
}

/** Makes the details those of all new documents. */
export async function saveBusinessInfo(
  { photoChanged, ...now }: BusinessForm,
  logo: RPhoto | undefined,
): Promise<void> {
  const entries: SettingEntry[] = texts.map(([field, key]) => ({
    name: key,
    value: now[field],
    type: SettingType.Str,
  }));
  if (photoChanged && logo) entries.push(...(await saveLogo(logo)));
  const before = storedBusinessInfo();
  await saveChangedSettings(entries);
  reportChanges(before, now);
}
