import { Env } from '../../config/env';
import { getUriWithParams } from '../../config/urls';
import { SettingKeys } from '../../domain/settingKeys';
import { getSetting } from '../../models/settings';
import { getPlatform } from '../../platform/platformHelpers';
import { getToday } from '../../platform/today';

/** Where the backend shows the account's figures. The address holds the session: never log it. */
export const reportAddress = (sessionToken: string, tab?: string): string =>
  getUriWithParams(`${Env.API_URL}/api/v3/app/report?`, {
    sessionToken,
    useTaxYear: String(getSetting(SettingKeys.LocaleTaxYearStartMonth) !== undefined),
    platform: getPlatform(),
    year: getToday().getFullYear(),
    tab: tab || 'paid',
  });
