import { createContext, type ReactNode, useContext } from 'react';
import type { Maybe, PaymentRecord, UniversalInvoice } from '../domain/universalInvoice';
import { DEFAULT_DICTIONARY, type Dictionary } from './dictionary';
import { admitDocument } from './document/admitDocument';
import { StyleSheet } from './styles/styleSheet';
import {
  DEFAULT_THEME,
  mergeTheme,
  type PartialTheme,
  type RendererTheme,
} from './theme/defaultTheme';
import { ViewType } from './viewTypes';

export interface PaymentsQRCode {
  /** Address of the document's online payment page */
  payUrl?: Maybe<string>;
  /** Shows a picture in place of the code. */
  isPlaceholder?: boolean;
}

/** What every drawing piece reads; made anew for each drawing. */
export interface Drawing {
  invoice: UniversalInvoice;
  theme: RendererTheme;
  localeCode: string | undefined;
  dictionary: Dictionary | undefined;
  currencyCode: string | undefined;
  payments: readonly PaymentRecord[] | undefined;
  paymentsQRCode: PaymentsQRCode | undefined;
  viewType: ViewType | '' | undefined;
  timeZone: string | undefined;
  /** The widest window that this drawing is for; none for pages that are always shown wide. */
  windowWidth: number | undefined;
}

const DrawingContext = createContext<Drawing>({
  invoice: admitDocument({}),
  theme: DEFAULT_THEME,
  localeCode: 'en-US',
  dictionary: DEFAULT_DICTIONARY,
  currencyCode: 'USD',
  payments: [],
  paymentsQRCode: undefined,
  viewType: '',
  timeZone: undefined,
  windowWidth: undefined,
});

/** Pieces drawn outside a document (a statement has none) may give only a part; the rest keeps its defaults. */
export function DrawingProvider({
  children,
  ...given
}: Partial<Drawing> & { children: ReactNode }) {
  const above = useDrawing();
  return <DrawingContext value={{ ...above, ...given }}>{children}</DrawingContext>;
}

export function RendererThemeProvider({
  theme,
  children,
}: {
  theme?: PartialTheme;
  children: ReactNode;
}) {
  return <DrawingProvider theme={mergeTheme(theme)}>{children}</DrawingProvider>;
}

export const useDrawing = () => useContext(DrawingContext);
export const useTheme = () => useDrawing().theme;
export const useInvoice = () => useDrawing().invoice;
export const useLocaleCode = () => useDrawing().localeCode;
export const useCurrencyCode = () => useDrawing().currencyCode;
export const usePaymentsQRCode = () => useDrawing().paymentsQRCode;
export const useViewType = () => useDrawing().viewType;

/** Whether the page is shown in windows of any size, and can't rearrange itself there. */
export function useIsInWindow(): boolean {
  const viewType = useViewType();
  return viewType === ViewType.PUBLIC || viewType === ViewType.EMBEDDED;
}

/** Whether the window is narrower than that: designs then arrange their pieces differently. */
export const useNarrowerThan = (width: number) =>
  (useDrawing().windowWidth ?? Number.POSITIVE_INFINITY) < width;

/** The fallback is for the dictionary as a whole: a single missing text stays empty. */
export function useDictionary(): Dictionary {
  const { dictionary } = useDrawing();
  const isUsable =
    typeof dictionary === 'object' && dictionary !== null && Object.keys(dictionary).length > 0;
  return isUsable ? dictionary : DEFAULT_DICTIONARY;
}

const StyleSheetContext = createContext(new StyleSheet());
export const StyleSheetProvider = StyleSheetContext;
export const useStyleSheet = () => useContext(StyleSheetContext);
