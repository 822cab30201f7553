import { withAlpha } from '../../theme/colors';
import type { Breakpoint } from '../../theme/defaultTheme';

/** In pixels; the gap behind each section in percent of the band. */
const geometry: Record<Breakpoint, { full: number; first: number; gap: number }> = {
  base: { full: 380, first: 162.56, gap: 1.6 },
  sm: { full: 510, first: 259.59, gap: 1.3 },
  md: { full: 852, first: 433, gap: 0.7 },
};
const furtherSections = [42.69, 35.81, 25];
const alphas = [1, 0.7, 0.5, 0.3];
const GAP_COLOR = withAlpha('#ffffff');
const SHARP_EDGE = 0.1;

/** The colour stops of a band of four sections that fade out, parted by slits; white behind them. */
export function redmondBandStops(breakpoint: Breakpoint, color: string): string {
  const { full, first, gap } = geometry[breakpoint];
  let width = 0;
  let start = 0;
  return [first, ...furtherSections]
    .flatMap((section, index) => {
      width += section;
      const end = (width / full) * 100;
      const shade = withAlpha(color, alphas[index]);
      const stops = [
        `${shade} ${start}%`,
        `${shade} ${end}%`,
        `${GAP_COLOR} ${end + SHARP_EDGE}%`,
        `${GAP_COLOR} ${end + gap}%`,
      ];
      start = end + gap + SHARP_EDGE;
      return stops;
    })
    .join(',');
}
