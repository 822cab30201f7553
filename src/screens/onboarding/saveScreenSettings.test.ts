import { beforeEach, expect, it, vi } from 'vitest';
import { Braze } from '../../diagnostics/messaging';
import * as tracking from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import { openTestDatabase } from '../../models/database/testing';
import * as photos from '../../models/photos';
import { getSetting } from '../../models/settings';
import { authStore } from '../../stores/authStore';
import { getInitialValues } from './onboardingForm';
import { saveScreenSettings } from './saveScreenSettings';

let told: string[];
beforeEach(() => {
  vi.restoreAllMocks();
  openTestDatabase();
  told = [];
  vi.spyOn(Braze, 'setCustomUserAttribute').mockImplementation(name => void told.push(name));
  vi.spyOn(tracking, 'trackEvent').mockImplementation(async ({ name }) => void told.push(name));
  Object.assign(authStore, { sessionToken: 'token', loginEmail: 'lee@example.com' });
});

const save = (step: string, changes: Partial<ReturnType<typeof getInitialValues>>) =>
  saveScreenSettings({ values: { ...getInitialValues('us'), ...changes } }, step);

it('keeps the details with the address of the login, but only for somebody signed in', async () => {
  authStore.sessionToken = '';
  await save('BusinessDetails', { companyName: 'Lee' });
  expect(told).toEqual(['onboarding-v2-details', 'onboarding_v2_details']);
  expect(getSetting(SettingKeys.CompanyName)).toBeUndefined();

  authStore.sessionToken = 'token';
  await save('BusinessDetails', { companyName: 'Lee', contactEmail: 'other@example.com' });
  expect(getSetting(SettingKeys.CompanyName)).toBe('Lee');
  expect(getSetting(SettingKeys.ContactEmail)).toBe('lee@example.com');
  expect(getSetting(SettingKeys.ContactPhoneDialCode)).toBe('1');
});

it('keeps the logo without a connection, and takes a deleted one off the documents', async () => {
  const photo = { ...photos.defaultPhoto(), fileName: 'logo.png', md5: '1' };

  await save('BusinessLogo', { photo: { ...photo, deleted: true } });
  expect(photos.getPhotoByRemoteId(photo.remoteId)).toBeUndefined();

  await save('BusinessLogo', { photo });
  expect(getSetting(SettingKeys.CompanyLogo)).toBe(photo.remoteId);

  await save('BusinessLogo', { photo: { ...photo, deleted: true } });
  expect(photos.getPhotoByRemoteId(photo.remoteId)?.deleted).toBe(true);
  expect(told).toEqual(Array(3).fill(['onboarding_v2_logo', 'onboarding-v2-logo']).flat());
});
