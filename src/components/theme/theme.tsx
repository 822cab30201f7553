import { createContext, type ReactNode, useContext } from 'react';
import { AppTheme, type Theme } from '../../assets/theme/themes';
import { useFlags } from '../../diagnostics/flags';

/** Lengths on screen are multiples of 8. */
export const GridUnit = (count: number) => 8 * count;

const ThemeContext = createContext<Theme>(AppTheme);

export function ThemeProvider({ theme, children }: { theme: Theme; children: ReactNode }) {
  return <ThemeContext.Provider value={theme}>{children}</ThemeContext.Provider>;
}

/** The theme in force; the caller draws again when it changes. */
export const useTheme = () => useContext(ThemeContext);

/** Whether the refreshed look is on. */
export function useMobileVisualRefresh(): boolean {
  return useFlags(['mobile_visual_refresh']).mobile_visual_refresh?.enabled ?? false;
}
