import type { ReactNode } from 'react';
import { useStyleSheet, useTheme } from '../../drawing';
import { BoldLabel } from '../../primitives/headings';
import { TextComponent } from '../../primitives/text';
import type { Rules } from '../../styles/styleSheet';
import type { FontSize } from '../../theme/defaultTheme';

const boldRows = new Set(['invoice-balance', 'balance-remaining']);

type LabelCellProps = { name: string; verticalAlign?: string; children: ReactNode };

function LabelCell({ name, verticalAlign = 'middle', children }: LabelCellProps) {
  const { spacing } = useTheme();
  const own = [
    `padding:0 0.625rem ${spacing.xxSmall} 0;width:50%;text-align:left;vertical-align:${verticalAlign};`,
    name === 'invoice-balance' ? 'max-width:60px;' : 'min-width:100px;',
    name === 'upcoming-payments' ? `padding-top:${spacing.xLarge}!important;` : '',
  ].join('');
  return (
    <td data-selector={`${name}-label`} className={useStyleSheet().classFor([['', own]])}>
      <BoldLabel>{children}</BoldLabel>
    </td>
  );
}

const keptWithNext: Rules = [['', 'break-after:avoid;']];

type StackedProps = { label: ReactNode; paddingHorizontal?: boolean; children: ReactNode };

/** A label with its content below instead of beside it. */
export function StackedSummaryRow({ label, paddingHorizontal, children }: StackedProps) {
  const sheet = useStyleSheet();
  const padding = sheet.classFor([['', `padding:${paddingHorizontal ? '0 0.625rem' : '0'};`]]);
  return (
    <>
      <tr className={sheet.classFor(keptWithNext)}>{label}</tr>
      <tr>
        <td colSpan={2} className={padding}>
          {children}
        </td>
      </tr>
    </>
  );
}

type SummaryRowProps = {
  name: string;
  label?: ReactNode;
  valueSize?: FontSize;
  valueBold?: boolean;
  labelVerticalAlign?: string;
  hide?: boolean;
  children: ReactNode;
};

export function SummaryRow({
  name,
  label,
  valueSize = 'medium',
  valueBold,
  labelVerticalAlign,
  hide,
  children,
}: SummaryRowProps) {
  const { spacing, font } = useTheme();
  const sheet = useStyleSheet();
  if (hide) return null;
  const labelCell = label ? (
    <LabelCell name={name} verticalAlign={labelVerticalAlign}>
      {label}
    </LabelCell>
  ) : null;
  if (name === 'upcoming-payments')
    return <StackedSummaryRow label={labelCell}>{children}</StackedSummaryRow>;
  const own = [
    `padding:${spacing.xxSmall} 0;text-align:right;width:50%;font-size:${font.size[valueSize]};`,
    `font-weight:${valueBold ? font.weight.bold : font.weight.normal};`,
    // An amount never breaks; the payment lists in a row without label hold longer texts.
    label ? 'white-space:nowrap;' : '',
  ].join('');
  return (
    <tr data-selector={name}>
      {labelCell}
      <td
        data-selector={`${name}-value`}
        colSpan={label ? undefined : 2}
        className={sheet.classFor([['', own]])}
      >
        <TextComponent bold={valueBold || boldRows.has(name)}>{children}</TextComponent>
      </td>
    </tr>
  );
}
