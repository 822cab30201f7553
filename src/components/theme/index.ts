export { Colors, TailwindColors } from '../../assets/theme/palettes';
export { AppTheme, AppThemeV2, type Theme } from '../../assets/theme/themes';
export { styled } from './styled';
export { disableFontScaling, fixFontCutoff } from './textDefaults';
export { GridUnit, ThemeProvider, useMobileVisualRefresh, useTheme } from './theme';
