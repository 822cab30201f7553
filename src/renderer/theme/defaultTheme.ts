/** What the styled pieces take their colours, sizes and responsive rules from. */
export const DEFAULT_THEME = {
  colors: {
    companyDetails: '#444444',
    clientDetails: '#444444',
    invoiceTerms: '#444444',
    text: '#444444',
    bodyBackground: '#efefef',
    documentBackground: '#ffffff',
    black: '#000000',
    white: '#ffffff',
    lightergray: '#efefef',
    lightgray: '#bfbfbf',
    darkgray: '#999999',
    444: '#444444',
    333: '#333333',
    slate: { 300: '#cbd5e1' },
  },
  // On screens only: printed pages take what stands outside of them.
  media: {
    small: '@media screen and (max-width: 599px)',
    medium: '@media screen and (min-width: 600px) and (max-width: 899px)',
    large: '@media screen and (min-width: 900px)',
  },
  public: {
    documentShadow: '0 3px 10px rgba(0, 0, 0, 0.15)',
    small: { width: '90vw', minHeight: '650px' },
    medium: { width: '90vw', minHeight: '850px' },
    large: { width: '852px', minHeight: '1100px' },
  },
  spacing: {
    xxSmall: '0.15625rem',
    xSmall: '0.3125rem',
    small: '0.625rem',
    medium: '0.9375rem',
    large: '1.25rem',
    xLarge: '1.5625rem',
    xxLarge: '1.875rem',
    xxxLarge: '2.5rem',
  },
  font: {
    family: 'Inter',
    cursiveFamily: 'MarckScript',
    size: {
      xSmall: '0.625rem',
      small: '0.75rem',
      medium: '0.875rem',
      large: '1rem',
      xLarge: '1.125rem',
      xxLarge: '1.25rem',
    },
    weight: { normal: 400, bold: 700 },
  },
  // In print too, compared with the width of the paper.
  breakpoints: {
    base: '@media (min-width: 0px)',
    sm: '@media (min-width: 510px)',
    md: '@media (min-width: 650px)',
  },
};

/**
 * Derived from the defaults, so a key added there is at once required in a full theme and allowed
 * in a partial one. The values widen to string and number, which lets a caller put in other ones.
 */
export type RendererTheme = typeof DEFAULT_THEME;
export type Spacing = keyof RendererTheme['spacing'];
export type FontSize = keyof RendererTheme['font']['size'];
/**
 * The keys that a responsive box prop may use. Their order in the theme matters too, since the
 * blocks of a style rule are written in it: a wider minimum must stand after a narrower one to
 * override it.
 */
export type Breakpoint = keyof RendererTheme['breakpoints'];

/**
 * Makes the keys optional at every depth, so { spacing: { large: '9rem' } } is a theme.
 */
type DeepPartial<T> = { [K in keyof T]?: T[K] extends object ? DeepPartial<T[K]> : T[K] };
export type PartialTheme = DeepPartial<RendererTheme>;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Lays `over` on `base` and recurses only where both sides hold a record; elsewhere the value from
 * `over` replaces the one below, even if it is undefined. Keys that `base` lacks are added.
 */
function merge(
  base: Record<string, unknown>,
  over: Record<string, unknown>,
): Record<string, unknown> {
  // Copying this level keeps `base` unchanged. Records that `over` doesn't mention are still the
  // very objects of `base`, so a merged theme must not be modified in place.
  const merged = { ...base };
  for (const [key, value] of Object.entries(over)) {
    const below = base[key];
    // With { spacing: { large: '9rem' } }, spacing is a record on both sides and merges, so small
    // stays 0.625rem; one level down large is a string and is replaced.
    merged[key] = isRecord(below) && isRecord(value) ? merge(below, value) : value;
  }
  return merged;
}

/** The caller's values over the default ones, as a new record. */
export const mergeTheme = (theme?: PartialTheme): RendererTheme =>
  theme ? (merge(DEFAULT_THEME, theme) as RendererTheme) : DEFAULT_THEME;
