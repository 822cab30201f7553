import type { ReactNode } from 'react';
import { useStyleSheet, useTheme } from '../../drawing';
import { BoldLabel } from '../../primitives/headings';
import { TextComponent } from '../../primitives/text';
import type { Rules } from '../../styles/styleSheet';
import type { FontSize } from '../../theme/defaultTheme';
import type { SummaryLook } from './summaryLook';

const boldRows = new Set(['invoice-balance', 'balance-remaining']);

type LabelCellProps = { look: SummaryLook; name: string; children: ReactNode };

const LabelCell = ({ look, name, children }: LabelCellProps) => (
  <td data-selector={`${name}-label`} className={useStyleSheet().classFor(look.labelCell(name))}>
    <BoldLabel>{children}</BoldLabel>
  </td>
);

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
  look: SummaryLook;
  name: string;
  label?: ReactNode;
  valueSize?: FontSize;
  valueBold?: boolean;
  children: ReactNode;
};

export function SummaryRow({
  look,
  name,
  label,
  valueSize = 'medium',
  valueBold,
  children,
}: SummaryRowProps) {
  const { font } = useTheme();
  const sheet = useStyleSheet();
  const labelCell = label ? (
    <LabelCell look={look} name={name}>
      {label}
    </LabelCell>
  ) : null;
  if (name === 'upcoming-payments') {
    return (
      <StackedSummaryRow label={labelCell} paddingHorizontal={look.isInset}>
        {children}
      </StackedSummaryRow>
    );
  }
  const own = [
    `font-size:${font.size[valueSize]};font-weight:${valueBold ? font.weight.bold : font.weight.normal};`,
    // An amount never breaks; the payment lists in a row without label hold longer texts.
    label ? 'white-space:nowrap;' : '',
  ].join('');
  return (
    <tr data-selector={name}>
      {labelCell}
      <td
        data-selector={`${name}-value`}
        colSpan={label ? undefined : 2}
        className={sheet.classFor([...look.valueCell(name), ['', own]])}
      >
        <TextComponent bold={valueBold || boldRows.has(name)}>{children}</TextComponent>
      </td>
    </tr>
  );
}
