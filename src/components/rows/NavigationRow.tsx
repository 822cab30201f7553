import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { glyphs, sharedGlyphs } from '../../assets/icons/glyphs';
import { AppThemeV2 } from '../../assets/theme/themes';
import { GlyphDrawing } from '../icons/Icon';
import { useTheme } from '../theme/theme';
import { Row, type RowProps } from './Row';

const drawings = {
  chevron: glyphs['right-chevron'],
  external: sharedGlyphs.externalLink,
  sync: sharedGlyphs.refresh,
  download: sharedGlyphs.download,
  upload: sharedGlyphs.upload,
};

export type NavigationRowType = keyof typeof drawings;

export interface NavigationRowProps extends RowProps {
  type?: NavigationRowType;
  iconSize?: number;
  iconColor?: string;
  /** Drawn instead of the icon. */
  rightElement?: ReactNode;
  iconStyle?: StyleProp<ViewStyle>;
}

export function getNavigationIcon(
  type: NavigationRowType = 'chevron',
  size = 20,
  color = '#727272',
) {
  return <GlyphDrawing glyph={drawings[type] ?? drawings.chevron} size={size} color={color} />;
}

/** A row that leads somewhere; the refreshed look says so with an icon at its end. */
export function NavigationRow({
  type,
  iconSize,
  iconColor,
  rightElement,
  iconStyle,
  clickable = true,
  ...row
}: NavigationRowProps) {
  const isRefreshed = useTheme() === AppThemeV2;
  const end = rightElement || getNavigationIcon(type, iconSize, iconColor);
  return (
    <Row
      {...row}
      clickable={clickable}
      {...(isRefreshed ? { right: end, rightItemStyle: iconStyle } : undefined)}
    />
  );
}
