import { AppTheme } from '../assets/theme/themes';
import { SettingKeys } from '../domain/settingKeys';
import type { RInvoice } from './database';
import { getSetting } from './settings';

type Designed = Pick<RInvoice, 'setting'>;

/** The colour that a document is drawn in; without a document, the one that a new document gets. */
export const getColor = (document?: Designed): string =>
  document?.setting?.color ||
  getSetting<string>(SettingKeys.ThemeColor) ||
  AppTheme.defaultInvoiceColor;

/** The same for its design, one of `TemplateCodes`. */
export const getTemplate = (document?: Designed): number =>
  document?.setting?.template ||
  getSetting<number>(SettingKeys.ThemeTemplate) ||
  AppTheme.defaultInvoiceTemplate;
