import { AppTheme, Colors } from '../../components/theme';

/** Documents in white have no colour of their own. */
export const noColor = Colors.grey._0.toUpperCase();

export const hexColorRegex = /^#[0-9A-F]{6}$/i;

export const sanitizeColor = (digits: string) => `#${digits.toUpperCase()}`;

export const isPaletteColor = (color: string) => AppTheme.colorPicker.includes(color);

/** Anything else counts as a colour of the user's own, also while it is still to be typed. */
export const isCustomColor = (color: string) => color !== noColor && !isPaletteColor(color);

const IN_A_ROW = 8;

/** The squares fill two rows across the panel; the panel is narrower on wide tablets. */
export function getColorSwatchDimensions(windowWidth: number, isWideTablet: boolean) {
  const cell = (windowWidth - 20) / (isWideTablet ? 20 : IN_A_ROW);
  const side = 0.9 * cell;
  return { side, gap: cell - side };
}
