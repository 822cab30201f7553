/** The app's own colours, by family and shade. */
export const Colors = {
  deepOrange: { _500: '#f4511e' },
  orange: { _500: '#f59e0b' },
  blue: { _500: '#2b7de9', _700: '#1559c7', _900: '#0d3b8a' },
  grey: {
    _0: '#ffffff',
    _100: '#f5f6f7',
    _300: '#eceef1',
    _400: '#b9c0c9',
    _525: '#55606e',
    _550: '#4a5461',
    _600: '#5f6873',
    _700: '#9aa1ab',
    _900: '#1d232b',
    _1000: '#000000',
  },
  slate: { _200: '#e2e8f0', _400: '#69758a', _500: '#64748b', _600: '#475569' },
  red: { _700: '#c62828', _900: '#8e1616' },
  green: { _300: '#4caf6a', _500: '#2e9e4f', _700: '#1f7a3a', _800: '#17602d' },
  amber: { _50: '#fff6dc', _500: '#ffb300' },
  /** Dark enough for white words on it. */
  fm_orange: '#cf3f12',
  overlay: 'rgba(15, 23, 42, 0.45)',
  dark_overlay: 'rgba(15, 23, 42, 0.75)',
  divider_color: '#e1e4e8',
} as const;

/** A second, softer set of colours, used by banners and the newer screens. */
export const TailwindColors = {
  grey: { _0: '#ffffff', _300: '#d1d5db', _500: '#4b5563' },
  green: { _50: '#ecfdf3', _800: '#166534' },
  yellow: { _50: '#fefce8', _600: '#ca8a04', _700: '#a16207', _800: '#854d0e' },
  red: { _50: '#fef2f2', _500: '#dc2626' },
  blue: { _50: '#eff6ff', _500: '#3b82f6', _700: '#1d4ed8' },
} as const;
