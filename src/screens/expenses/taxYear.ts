import { endOfDay } from 'date-fns/endOfDay';
import { SettingKeys } from '../../domain/settingKeys';
import { getSetting } from '../../models/settings';

/** The tax year that begins in this calendar year, also while its beginning still lies ahead. */
export function getTaxYear(): { startDate: Date; endDate: Date } {
  const year = new Date().getFullYear();
  const month = (Number(getSetting(SettingKeys.LocaleTaxYearStartMonth)) || 1) - 1;
  return {
    startDate: new Date(year, month, 1),
    // Day 0 is the last one of the month before.
    endDate: endOfDay(new Date(year + 1, month, 0)),
  };
}
