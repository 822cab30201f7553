import type { HTMLAttributes, TableHTMLAttributes, TdHTMLAttributes } from 'react';
import { useStyleSheet, useTheme } from '../drawing';
import type { Spacing } from '../theme/defaultTheme';

type TableProps = TableHTMLAttributes<HTMLTableElement> & { minWidth?: string; margin?: string };

export function TableComponent({ width = 'auto', minWidth, margin, ...props }: TableProps) {
  const own = `table-layout:fixed;border-collapse:collapse;border-spacing:0;width:${width};`;
  const given = `${minWidth ? `min-width:${minWidth};` : ''}${margin ? `margin:${margin};` : ''}`;
  return <table className={useStyleSheet().classFor([['', own + given]])} {...props} />;
}

type RowProps = HTMLAttributes<HTMLTableRowElement> & { verticalAlign?: string };

export const RowComponent = ({ verticalAlign = 'inherit', ...props }: RowProps) => (
  <tr className={useStyleSheet().classFor([['', `vertical-align:${verticalAlign};`]])} {...props} />
);

type CellProps = TdHTMLAttributes<HTMLTableCellElement> & {
  verticalAlign?: string;
  textAlign?: string;
  paddingLeft?: Spacing;
  paddingRight?: Spacing;
  paddingTop?: Spacing;
  paddingBottom?: Spacing;
};

export function CellComponent({
  width = 'inherit',
  verticalAlign = 'inherit',
  textAlign = 'inherit',
  paddingLeft,
  paddingRight,
  paddingTop,
  paddingBottom,
  ...props
}: CellProps) {
  const { spacing } = useTheme();
  const padding = [paddingTop, paddingRight, paddingBottom, paddingLeft]
    .map(size => (size ? spacing[size] : 0))
    .join(' ');
  const own = `width:${width};margin:0;vertical-align:${verticalAlign};text-align:${textAlign};padding:${padding};`;
  return <td className={useStyleSheet().classFor([['', own]])} {...props} />;
}
