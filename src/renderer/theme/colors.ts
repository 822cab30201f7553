import type { Maybe } from '../../domain/universalInvoice';
import { DEFAULT_THEME } from './defaultTheme';

const safeColor =
  /^(#([0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})|[a-z]+|(rgb|hsl)a?\(\s*[\d.+-]+(deg)?[\d\s.,%/+-]*\))$/i;

/** Colours come from synced records and end up in style rules: whatever isn't plainly a colour counts as none. */
export const readColor = (value: unknown): string | undefined =>
  typeof value === 'string' && safeColor.test(value.trim()) ? value.trim() : undefined;

type Channels = readonly [red: number, green: number, blue: number];

function channelsOf(color: string): Channels | undefined {
  const digits = /^#([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})$/i.exec(color);
  if (!digits) return undefined;
  const [red = 0, green = 0, blue = 0] = digits.slice(1).map(pair => Number.parseInt(pair, 16));
  return [red, green, blue];
}

export const getDocumentColor = (document: { setting?: { color?: Maybe<string> } }): string =>
  document.setting?.color || DEFAULT_THEME.colors[333];

/** Colours that aren't six hexadecimal digits pass unchanged, here and below. */
export function withAlpha(color: string, alpha = 1): string {
  const channels = channelsOf(color);
  return channels ? `rgba(${channels.join(', ')}, ${alpha})` : color;
}

type HslOffsets = { hue?: number; saturation?: number; lightness?: number };

/** The colour moved by the offsets; browsers clamp what leaves 0 to 100 %. */
export function shiftHsl(
  color: string,
  { hue = 0, saturation = 0, lightness = 0 }: HslOffsets,
): string {
  const channels = channelsOf(color);
  if (!channels) return color;
  const [red, green, blue] = channels.map(channel => channel / 255) as unknown as Channels;
  const max = Math.max(red, green, blue);
  const min = Math.min(red, green, blue);
  const light = (max + min) / 2;
  const spread = max - min;
  let turn = 0;
  let vividness = 0;
  if (spread > 0) {
    vividness = light > 0.5 ? spread / (2 - max - min) : spread / (max + min);
    if (max === red) turn = (green - blue) / spread + (green < blue ? 6 : 0);
    else if (max === green) turn = (blue - red) / spread + 2;
    else turn = (red - green) / spread + 4;
  }
  const h = Math.round(60 * turn) + hue;
  const s = Math.round(100 * vividness) + saturation;
  const l = Math.round(100 * light) + lightness;
  return `hsl(${h}, ${s}%, ${l}%)`;
}

/** A text colour that can be read on the background. */
export function getContrastColor(background: string): string {
  const channels = channelsOf(background);
  if (!channels) return background;
  const [red, green, blue] = channels;
  return (299 * red + 587 * green + 114 * blue) / 1000 > 180
    ? DEFAULT_THEME.colors[444]
    : '#FFFFFF';
}
