import {
  type SummaryGroup,
  type SummaryLook,
  summaryTable,
} from '../../sections/totals/summaryLook';
import type { Rule, Rules } from '../../styles/styleSheet';
import type { RendererTheme } from '../../theme/defaultTheme';

const noPaddingBelowPayments: Rule = [
  '',
  'padding-bottom:0!important;',
  "& td[data-selector='invoice-payment-value']",
];

/** The totals' table of the designs that fill their column. */
export const fullTable = ({ breakpoints }: RendererTheme): Rules => [
  ['', summaryTable],
  [breakpoints.sm, 'width:100%;margin:0;'],
];

const ruled: readonly SummaryGroup[] = ['total', 'upcoming', 'remaining'];
const topPaddings: { [name in SummaryGroup]?: string } = { balance: '17px', remaining: '7px' };

/** Rules in the document's colour divide the groups, and each group has its own air. */
export const airyGroup =
  ({ spacing }: RendererTheme, borderColor: string) =>
  (name: SummaryGroup): Rules => {
    const isRuled = ruled.includes(name);
    const border = isRuled ? `border-bottom:1px solid ${borderColor};` : '';
    return [
      ['', `border:none;padding:${spacing.xSmall} 0;${border}`],
      [
        '',
        `padding-top:${topPaddings[name] ?? '0'};padding-bottom:${isRuled ? '7px' : '11.5px'};`,
        '& td',
      ],
      noPaddingBelowPayments,
    ];
  };

/** The row that the client looks for, and what remains after it. */
export const isBalanceRow = (row: string) =>
  row === 'invoice-balance' || row === 'balance-remaining';

interface BoxedLook {
  table?: Rules;
  /** Declarations and further rules of one group */
  group?: (name: SummaryGroup) => string;
  groupRules?: Rules;
  cell?: (row: string, part: 'label' | 'value') => Rules;
}

/** Totals whose texts keep a distance from the edges, for designs that tint or frame them. */
export function boxedSummary(theme: RendererTheme, look: BoxedLook): SummaryLook {
  const { spacing } = theme;
  const labelPadding = (row: string) =>
    row === 'upcoming-payments'
      ? `white-space:nowrap;padding:${spacing.xLarge} 0.625rem 0!important;`
      : `padding:0 0.625rem ${spacing.xxSmall};`;
  return {
    table: look.table ?? fullTable(theme),
    group: name => [
      ['', `border:none;padding:${spacing.xSmall} 0;${look.group?.(name) ?? ''}`],
      ['', 'padding-top:10px;padding-bottom:17.5px;', '& tr:first-of-type > td'],
      ['', 'padding-bottom:10px;', '& tr:last-of-type > td'],
      ['', 'padding-top:0;padding-bottom:1.5px;', '& div.payment-details td'],
      noPaddingBelowPayments,
      ...(look.groupRules ?? []),
    ],
    labelCell: row => [
      [
        '',
        `text-align:left;vertical-align:middle;${labelPadding(row)}${row === 'invoice-balance' ? 'max-width:50%;' : 'min-width:100px;'}`,
      ],
      ...(look.cell?.(row, 'label') ?? []),
    ],
    valueCell: row => [
      ['', `padding:${spacing.xxSmall} 0.625rem ${spacing.xxSmall} 0;text-align:right;width:1%;`],
      ...(look.cell?.(row, 'value') ?? []),
    ],
    mainSize: 'large',
    isInset: true,
  };
}
