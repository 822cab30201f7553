import { beforeEach, expect, it, vi } from 'vitest';
import { Braze } from '../../diagnostics/messaging';
import * as tracking from '../../diagnostics/trackEvent';
import { SettingKeys } from '../../domain/settingKeys';
import { openTestDatabase } from '../../models/database/testing';
import { defaultPhoto, getPhotoByRemoteId } from '../../models/photos';
import { getAllSettings, getSetting, setSetting } from '../../models/settings';
import { type BusinessInfo, saveBusinessInfo, storedBusinessInfo } from './businessInfo';

let told: unknown[];
beforeEach(() => {
  openTestDatabase();
  told = [];
  for (const call of ['setFirstName', 'setLastName', 'setPhoneNumber'] as const)
    vi.spyOn(Braze, call).mockImplementation(value => void told.push([call, value]));
  vi.spyOn(Braze, 'setCustomUserAttribute').mockImplementation((...call) => void told.push(call));
  vi.spyOn(tracking, 'trackEvent').mockImplementation(async ({ name, meta }) => {
    told.push([name, meta]);
  });
});

async function edit(changes: Partial<BusinessInfo>) {
  const opened = storedBusinessInfo();
  told = [];
  await saveBusinessInfo({ ...opened, ...changes, photoChanged: false }, undefined);
  return told;
}

it('stores the details and tells the messaging service whom it writes to', async () => {
  expect(
    await edit({ contactName: 'Ann Mary Lee', companyName: 'Lee', contactMobile: '555' }),
  ).toEqual([
    ['setFirstName', 'Ann'],
    ['setLastName', 'Mary Lee'],
    ['company_name', 'Lee'],
    ['phone-change', { mobile: '555' }],
    ['setPhoneNumber', '555'],
  ]);
  expect(storedBusinessInfo()).toMatchObject({ contactName: 'Ann Mary Lee', companyName: 'Lee' });
  expect(await edit({ contactName: 'Bo' })).toEqual([['setFirstName', 'Bo']]);
  expect(await edit({ contactPhone: '777' })).toEqual([
    ['phone-change', { phone: '777' }],
    ['setPhoneNumber', '777'],
  ]);
  expect(await edit({ contactPhone: '' })).toEqual([
    ['phone-change', { phone: '' }],
    ['setPhoneNumber', ''],
  ]);
});

it('writes nothing but what is new, which another device may be about to send', async () => {
  await setSetting(SettingKeys.CompanyName, 'Lee Ltd');
  await edit({ contactPhone: '555' });
  expect(getAllSettings()).toEqual({
    [SettingKeys.CompanyName]: 'Lee Ltd',
    [SettingKeys.ContactPhone]: '555',
  });
});

it('keeps a new logo, forgets a deleted one, and skips one without an image', async () => {
  const opened = storedBusinessInfo();
  const save = (logo: ReturnType<typeof defaultPhoto>) =>
    saveBusinessInfo({ ...opened, photoChanged: true }, logo);
  const logo = { ...defaultPhoto(), fileName: 'logo.png', md5: '1' };

  await save(defaultPhoto());
  expect(getSetting(SettingKeys.CompanyLogo)).toBeUndefined();
  await save(logo);
  expect(getSetting(SettingKeys.CompanyLogo)).toBe(logo.remoteId);
  await save({ ...logo, deleted: true });
  expect(getSetting(SettingKeys.CompanyLogo)).toBe('');
  expect(getPhotoByRemoteId(logo.remoteId)?.deleted).toBe(true);
  expect(told).toEqual([]);
});
