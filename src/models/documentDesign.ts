import { AppTheme } from '../assets/theme/themes';
import { SettingKeys } from '../domain/settingKeys';
import type { RInvoice } from './database';
import { getSetting, setSetting } from './settings';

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

/** What new documents start with. */
export async function saveDesign(color?: string, template?: number): Promise<void> {
  if (color) await setSetting(SettingKeys.ThemeColor, color);
  await setSetting(SettingKeys.ThemeTemplate, template);
}
