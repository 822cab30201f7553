import { BoxComponent, Divider } from '../../primitives/boxes';
import { ReverseColumnToRowStack } from '../../primitives/stacks';
import { ClosingGroup, PaymentGroup, TotalsGroup } from '../../sections/body';
import type { SummaryLook } from '../../sections/totals/summaryLook';
import { type BoxProps, Styled } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';
import type { Breakpoint } from '../../theme/defaultTheme';

type Props = Omit<BoxProps, 'color'> & {
  look: SummaryLook;
  /** Of texts, code and links on a coloured ground */
  color?: string;
  /** From this width on, payment details and totals stand beside each other. */
  breakpoint?: Breakpoint;
  columns?: BoxProps;
  payment?: BoxProps;
  totals?: BoxProps;
  notesRule?: { color: string; width: string };
};

// Without room for it, browsers move both columns to the next page instead of breaking them.
const noMarginBelow: Rules = [['@media print', 'margin-bottom:0;']];

/** What follows the items: how to pay beside the totals, then the rest across the page. */
export const ColumnsBody = ({
  look,
  color,
  breakpoint = 'sm',
  columns,
  payment,
  totals,
  notesRule,
  ...box
}: Props) => (
  <BoxComponent {...box}>
    <ReverseColumnToRowStack breakpoint={breakpoint} justifyContent="space-between" {...columns}>
      <BoxComponent flex={1} minWidth="0" pr={{ [breakpoint]: '0.9375rem' }} {...payment}>
        <PaymentGroup color={color} />
      </BoxComponent>
      <Styled as="div" own={noMarginBelow} flex={1} {...totals}>
        <TotalsGroup look={look} />
      </Styled>
    </ReverseColumnToRowStack>
    <ClosingGroup
      color={color}
      rule={notesRule ? <Divider opacity={0.3} {...notesRule} /> : undefined}
    />
  </BoxComponent>
);
