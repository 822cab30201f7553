import type { ReactNode } from 'react';
import { bigQuantity, bigRate } from '../../../domain/decimal';
import type { CalculationItem } from '../../../domain/universalInvoice';
import { useInvoice, useStyleSheet, useTheme } from '../../drawing';
import { useLabels } from '../../labels';
import { SectionBox } from '../../primitives/boxes';
import { BoldLabel } from '../../primitives/headings';
import { ShowOnLarge, ShowOnMedium, ShowOnSmall } from '../../primitives/widths';
import { themed } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';
import { ItemFigures } from './ItemFigures';
import { hasItemDiscounts, hasItemTaxColumn, isQuantityRateShown } from './itemTests';
import {
  ItemAmount,
  ItemDescription,
  ItemDiscount,
  ItemTax,
  QuantityText,
  RateAmount,
  useItemTaxLabel,
} from './values';

// Collapsed borders would mix the header's rule with that of the row before on every further page of a print.
const tableRules: Rules = [
  ['', 'border-collapse:separate;border-spacing:0;width:100%;font-variant-numeric:tabular-nums;'],
];

const useHeaderCell = themed(({ colors, spacing, media }) => [
  [
    '',
    `white-space:nowrap;text-align:right;vertical-align:middle;border-top:1px solid ${colors.black};border-bottom:1px solid ${colors.black};padding:${spacing.small} 0 ${spacing.small} ${spacing.medium};`,
  ],
  [media.small, `padding-left:${spacing.small};`],
  ['', 'text-align:left;padding-left:0;', '&:first-child'],
]);

const useRow = themed(({ colors }) => [
  ['', `border-bottom:1px dashed ${colors.lightgray};`, '& > td'],
  ['', `border-bottom:1px solid ${colors.lightgray};`, '&:last-child > td'],
]);

type CellProps = {
  width?: string;
  maxWidth?: string;
  nowrap?: boolean;
  /** Keeps the cell on one printed page. */
  whole?: boolean;
  colSpan?: number;
  children?: ReactNode;
};

function Cell({ width = 'inherit', maxWidth, nowrap, whole, ...props }: CellProps) {
  const { spacing, media } = useTheme();
  const own = [
    `vertical-align:top;text-align:right;padding:${spacing.small} 0 ${spacing.small} ${spacing.medium};width:${width};`,
    maxWidth ? `max-width:${maxWidth};` : '',
    nowrap ? 'white-space:nowrap;' : '',
    whole === undefined ? '' : `break-inside:${whole ? 'avoid!important' : 'auto'};`,
  ].join('');
  const className = useStyleSheet().classFor([
    ['', own],
    [media.small, `padding-left:${spacing.small};`],
    ['', 'text-align:left;padding-left:0;', '&:first-child'],
    [media.small, 'max-width:10ch;', '&:first-child'],
  ]);
  return <td className={className} {...props} />;
}

const HeaderCell = ({ children }: { children: string }) => (
  <th className={useStyleSheet().classFor(useHeaderCell())}>
    <BoldLabel>{children}</BoldLabel>
  </th>
);

function ShortItemTableHeader() {
  const { getLabel, labels } = useLabels();
  const { items } = labels.invoice;
  return (
    <thead>
      <tr>
        <HeaderCell>{getLabel(items.description)}</HeaderCell>
        <HeaderCell>{getLabel(items.amount)}</HeaderCell>
      </tr>
    </thead>
  );
}

function FullItemTableHeader() {
  const invoice = useInvoice();
  const { getLabel, labels } = useLabels();
  const { items } = labels.invoice;
  const taxLabel = useItemTaxLabel();
  return (
    <thead>
      <tr>
        <HeaderCell>{getLabel(items.description)}</HeaderCell>
        {isQuantityRateShown(invoice) ? (
          <>
            <HeaderCell>{getLabel(items.rate)}</HeaderCell>
            <HeaderCell>{getLabel(items.quantity)}</HeaderCell>
          </>
        ) : null}
        {hasItemDiscounts(invoice) ? <HeaderCell>{getLabel(items.discount)}</HeaderCell> : null}
        {hasItemTaxColumn(invoice) ? <HeaderCell>{taxLabel}</HeaderCell> : null}
        <HeaderCell>{getLabel(items.amount)}</HeaderCell>
      </tr>
    </thead>
  );
}

type TableProps = { header: ReactNode; row: (item: CalculationItem) => ReactNode };

function Table({ header, row }: TableProps) {
  const sheet = useStyleSheet();
  const rowClass = sheet.classFor(useRow());
  return (
    <table className={sheet.classFor(tableRules)}>
      {header}
      <tbody>
        {useInvoice().items.map((item, index) => (
          <tr className={rowClass} key={item.remoteId || index}>
            {row(item)}
          </tr>
        ))}
      </tbody>
    </table>
  );
}

export const SmallItemTable = () => (
  <Table
    header={<ShortItemTableHeader />}
    row={item => (
      <Cell colSpan={2} maxWidth="33ch">
        <SectionBox size="xSmall">
          <ItemDescription item={item} />
        </SectionBox>
        <ItemFigures item={item} />
      </Cell>
    )}
  />
);

export const MediumItemTable = () => (
  <Table
    header={<ShortItemTableHeader />}
    row={item => (
      <>
        <Cell maxWidth="34ch">
          <SectionBox size="xSmall">
            <ItemDescription item={item} />
          </SectionBox>
        </Cell>
        <Cell nowrap>
          <ItemFigures item={item} />
        </Cell>
      </>
    )}
  />
);

const LONGEST_WHOLE_ITEM = 500;

function LargeItemRow({ item }: { item: CalculationItem }) {
  const invoice = useInvoice();
  const showsDiscount = hasItemDiscounts(invoice);
  const showsTax = hasItemTaxColumn(invoice);
  const descriptionWidth = 64 - (showsDiscount ? 10 : 0) - (showsTax ? 10 : 0);
  const isWhole = `${item.code ?? ''}${item.description ?? ''}`.length < LONGEST_WHOLE_ITEM;
  return (
    <>
      <Cell width={`${descriptionWidth}%`} maxWidth="49ch" whole={isWhole}>
        <ItemDescription item={item} />
      </Cell>
      {isQuantityRateShown(invoice) ? (
        <>
          <Cell nowrap width="10%">
            <RateAmount value={bigRate(item.rate ?? 0)} />
          </Cell>
          <Cell nowrap width="8%">
            <QuantityText value={bigQuantity(item.quantity ?? 1)} suffix={item.unit} />
          </Cell>
        </>
      ) : null}
      {showsDiscount ? (
        <Cell width="10%">
          <ItemDiscount item={item} />
        </Cell>
      ) : null}
      {showsTax ? (
        <Cell nowrap width="10%">
          <ItemTax item={item} />
        </Cell>
      ) : null}
      <Cell nowrap width="12%">
        <ItemAmount item={item} />
      </Cell>
    </>
  );
}

export const LargeItemTable = () => (
  <Table header={<FullItemTableHeader />} row={item => <LargeItemRow item={item} />} />
);

export const ItemTable = () => (
  <>
    <ShowOnSmall>
      <SmallItemTable />
    </ShowOnSmall>
    <ShowOnMedium>
      <MediumItemTable />
    </ShowOnMedium>
    <ShowOnLarge>
      <LargeItemTable />
    </ShowOnLarge>
  </>
);
