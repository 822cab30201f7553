import { themed } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';
import type { FontSize, RendererTheme } from '../../theme/defaultTheme';
import { useTheme } from '../../drawing';

export type SummaryGroup = 'figures' | 'total' | 'balance' | 'upcoming' | 'remaining';

/** How a design draws the totals; what they hold is the same in all. */
export interface SummaryLook {
  table: Rules;
  group: (name: SummaryGroup) => Rules;
  /** By the row's name */
  labelCell: (row: string) => Rules;
  valueCell: (row: string) => Rules;
  /** Of what the client reads first: an estimate's total, an invoice's balance. */
  mainSize: FontSize;
  /** Of an invoice's total */
  totalSize?: FontSize;
  /** Whether the payment lists keep a distance from the table's edges. */
  isInset?: boolean;
  remainingName?: string;
}

export const summaryTable =
  'border-collapse:collapse;border-spacing:0;width:100%;margin-right:0px;margin-left:auto;font-variant-numeric:tabular-nums;';

/** Label and value share the table's width evenly. */
export const evenCells = ({ spacing }: RendererTheme) => ({
  labelCell: (row: string): Rules => [
    [
      '',
      [
        `padding:0 0.625rem ${spacing.xxSmall} 0;width:50%;text-align:left;vertical-align:middle;`,
        row === 'invoice-balance' ? 'max-width:60px;' : 'min-width:100px;',
        row === 'upcoming-payments' ? `padding-top:${spacing.xLarge}!important;` : '',
      ].join(''),
    ],
  ],
  valueCell: (): Rules => [['', `padding:${spacing.xxSmall} 0;width:50%;text-align:right;`]],
});

const useClassicRules = themed(({ media }) => [
  ['', summaryTable],
  [media.small, 'width:100%;margin:0;'],
]);

const useClassicGroup = themed(({ colors, spacing }) => [
  ['', `padding:${spacing.xSmall} 0;border:none;border-bottom:1px solid ${colors.lightgray};`],
  ['', 'padding-top:10px;', '& > tr:first-child > td'],
  ['', 'padding-bottom:10px;', '& > tr:last-child > td'],
  ['', 'padding-bottom:0!important;', '& > tr > td[data-selector="invoice-payment-value"]'],
]);

export function useClassicSummary(): SummaryLook {
  const group = useClassicGroup();
  return {
    table: useClassicRules(),
    group: () => group,
    ...evenCells(useTheme()),
    mainSize: 'xLarge',
  };
}
