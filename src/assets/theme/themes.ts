import { Colors, TailwindColors } from './palettes';

type FontWeight = '400' | '600' | '700' | 'normal' | 'bold';

// Android's system fonts come in two weights only, so the names say what is drawn.
const isIos = process.env.EXPO_OS === 'ios';
const normal = (isIos ? '400' : 'normal') as FontWeight;
const semiBold = (isIos ? '600' : 'bold') as FontWeight;
const bold = (isIos ? '700' : 'bold') as FontWeight;

/** The look of the app: colours, text sizes and measures, by role. */
export const AppTheme = {
  brandOrange: Colors.deepOrange._500 as string,
  colorPrimary: Colors.blue._700 as string,
  colorPrimaryDark: Colors.blue._900 as string,
  colorDisabled: Colors.grey._700 as string,
  colorAccent: Colors.blue._500 as string,
  defaultInvoiceColor: Colors.grey._525 as string,
  /** The first of `TemplateCodes`. */
  defaultInvoiceTemplate: 1 as const,
  background: {
    white: Colors.grey._0 as string,
    black: Colors.grey._1000 as string,
    header: Colors.grey._550 as string,
    darkHeader: Colors.grey._550 as string,
    listHeader: Colors.grey._100 as string,
    tabBar: Colors.grey._0 as string,
    overlay: Colors.overlay as string,
    darkOverlay: Colors.dark_overlay as string,
    screen: Colors.grey._300 as string,
  },
  border: Colors.grey._400 as string,
  divider: Colors.divider_color as string,
  text: {
    primary: Colors.grey._900 as string,
    secondary: Colors.grey._600 as string,
    placeholder: Colors.grey._400 as string,
    inverse: Colors.grey._0 as string,
    error: Colors.red._700 as string,
    success: Colors.green._700 as string,
    link: Colors.blue._700 as string,
    size: {
      extraSmall: 10,
      small11: 11,
      small12: 12,
      small: 14,
      medium: 16,
      large: 22,
      extraLarge: 30,
    },
    label: { fontWeight: normal },
  },
  button: { borderRadius: 4 },
  stars: { filled: Colors.amber._500 as string, empty: Colors.grey._400 as string },
  screen: { paddingVertical: 0 },
  sectionCards: {
    borderRadius: 4,
    marginVertical: 4,
    marginHorizontal: 8,
    row: {
      invoice: { height: 56 },
      header: { height: 40 },
      strong: {
        backgroundColor: Colors.grey._550 as string,
        color: Colors.grey._0 as string,
        fontWeight: normal,
        paddingVertical: 8,
      },
      backgroundColor: Colors.grey._0 as string,
      padding: 8,
    },
    title: { paddingBottom: 0, fontWeight: normal },
  },
  banner: {
    borderRadius: 0,
    marginVertical: { regular: 0, tight: 0 },
    container: { padding: 0 },
  },
  /** The colours offered for documents; any other counts as a custom colour. */
  colorPicker: [
    '#333333',
    '#555555',
    '#455A64',
    '#5D4037',
    '#C62828',
    '#D81B60',
    '#7B1FA2',
    '#4527A0',
    '#283593',
    '#1565C0',
    '#0277BD',
    '#00695C',
    '#2E7D32',
    '#558B2F',
  ],
  /** The first four of `TemplateCodes`. */
  templatePicker: [1, 2, 3, 4] as (1 | 2 | 3 | 4)[],
};

export type Theme = typeof AppTheme;

/** The refreshed look: rounder cards, more room, bold titles. */
export const AppThemeV2: Theme = {
  ...AppTheme,
  background: { ...AppTheme.background, darkHeader: TailwindColors.grey._500 },
  text: {
    ...AppTheme.text,
    placeholder: Colors.grey._600,
    label: { fontWeight: semiBold },
  },
  button: { borderRadius: 10 },
  screen: { paddingVertical: 5 },
  sectionCards: {
    borderRadius: 10,
    marginVertical: 5,
    marginHorizontal: 10,
    row: {
      ...AppTheme.sectionCards.row,
      invoice: { height: 60 },
      strong: {
        backgroundColor: AppTheme.background.white,
        color: Colors.grey._1000,
        fontWeight: bold,
        paddingVertical: 14,
      },
      padding: 12,
    },
    title: { paddingBottom: 5, fontWeight: bold },
  },
  banner: {
    borderRadius: 10,
    marginVertical: { regular: 10, tight: 5 },
    container: { padding: 10 },
  },
};
