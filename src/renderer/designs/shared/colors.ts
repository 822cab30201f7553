import { useInvoice } from '../../drawing';
import { getContrastColor, getDocumentColor } from '../../theme/colors';
import { DEFAULT_THEME } from '../../theme/defaultTheme';

/** The document's colour as the designs' strips, bands and tints take it: white would show nothing. */
export function useDesignColor(): string {
  const color = getDocumentColor(useInvoice());
  return /^#(fff|ffffff)$/i.test(color) ? DEFAULT_THEME.colors[333] : color;
}

/** The colour of texts on a ground, also for grounds that are written in a short form or by name. */
export function getInk(ground: string): string {
  const short = /^#([0-9a-f])([0-9a-f])([0-9a-f])[0-9a-f]?$/i.exec(ground);
  const color = short
    ? `#${short
        .slice(1)
        .map(digit => digit + digit)
        .join('')}`
    : ground.replace(/^(#[0-9a-f]{6})[0-9a-f]{2}$/i, '$1');
  const ink = getContrastColor(color);
  return ink === color ? '#FFFFFF' : ink;
}
