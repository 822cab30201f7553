import type { ReactNode } from 'react';
import type { CalculationItem } from '../../../domain/universalInvoice';
import { useInvoice, useStyleSheet, useTheme } from '../../drawing';
import { SectionBox } from '../../primitives/boxes';
import { BoldLabel } from '../../primitives/headings';
import { ShowOnLarge, ShowOnMedium, ShowOnSmall } from '../../primitives/widths';
import { themed } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';
import {
  type ItemColumn,
  type ItemColumnName,
  isKeptOnOnePage,
  useDescriptionLabel,
  useItemColumns,
} from './columns';
import { GAP, useFigureSizes } from './figureSizes';
import { ItemFigures } from './ItemFigures';
import { ItemDescription } from './values';

// Collapsed borders would mix the header's rule with that of the row before on every further page of a print.
export const tableRules: Rules = [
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

export const useRow = themed(({ colors }) => [
  ['', `border-bottom:1px dashed ${colors.lightgray};`, '& > td'],
  ['', `border-bottom:1px solid ${colors.lightgray};`, '&:last-child > td'],
]);

type CellProps = {
  width?: string;
  minWidth?: string;
  maxWidth?: string;
  /** In rem */
  fontSize?: number;
  nowrap?: boolean;
  isCrowded?: boolean;
  /** Keeps the cell on one printed page. */
  whole?: boolean;
  colSpan?: number;
  children?: ReactNode;
};

export function Cell({
  width = 'inherit',
  minWidth,
  maxWidth,
  fontSize,
  nowrap,
  isCrowded,
  whole,
  ...props
}: CellProps) {
  const { spacing, media } = useTheme();
  const own = [
    `vertical-align:top;text-align:right;padding:${spacing.small} 0 ${spacing.small} ${isCrowded ? `${GAP}em` : spacing.medium};width:${width};`,
    minWidth ? `min-width:${minWidth};` : '',
    fontSize ? `font-size:${fontSize}rem;` : '',
    maxWidth ? `max-width:${maxWidth};` : '',
    nowrap ? 'white-space:nowrap;' : '',
    whole === undefined ? '' : `break-inside:${whole ? 'avoid!important' : 'auto'};`,
    // What goes on on the next page keeps its distance from the header there.
    whole === false ? 'box-decoration-break:clone;-webkit-box-decoration-break:clone;' : '',
  ].join('');
  const className = useStyleSheet().classFor([
    ['', own],
    [media.small, `padding-left:${spacing.small};`],
    ['', 'text-align:left;padding-left:0;', '&:first-child'],
    [media.small, 'max-width:10ch;', '&:first-child'],
  ]);
  return <td className={className} {...props} />;
}

/** Where figures had to get smaller or move together, so do the labels above them. */
const crowdedLabel = (fontSize: number): Rules => [
  ['', `font-size:${fontSize}rem;white-space:normal;overflow-wrap:break-word;`],
  ['', `padding-left:${GAP}em;`, '&:not(:first-child)'],
];
const besideFigures = { fontSize: 'min(0.75rem,0.857em)' };

type HeaderCellProps = {
  children: string;
  /** In rem, of the figures below where there is little room */
  crowded?: number;
};

export function HeaderCell({ children, crowded }: HeaderCellProps) {
  const rules = [...useHeaderCell(), ...(crowded ? crowdedLabel(crowded) : [])];
  return (
    <th className={useStyleSheet().classFor(rules)}>
      <BoldLabel style={crowded ? besideFigures : undefined}>{children}</BoldLabel>
    </th>
  );
}

const TableHeader = ({ columns, crowded }: Pick<TableProps, 'columns' | 'crowded'>) => (
  <thead>
    <tr>
      <HeaderCell>{useDescriptionLabel()}</HeaderCell>
      {columns.map(({ name, label }) => (
        <HeaderCell key={name} crowded={crowded}>
          {label}
        </HeaderCell>
      ))}
    </tr>
  </thead>
);

type TableProps = {
  columns: readonly ItemColumn[];
  row: (item: CalculationItem) => ReactNode;
  crowded?: number;
};

function Table({ columns, row, crowded }: TableProps) {
  const sheet = useStyleSheet();
  const rowClass = sheet.classFor(useRow());
  return (
    <table className={sheet.classFor(tableRules)}>
      <TableHeader columns={columns} crowded={crowded} />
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

const useAmountColumn = () => useItemColumns().filter(({ name }) => name === 'amount');

export const SmallItemTable = () => (
  <Table
    columns={useAmountColumn()}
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
    columns={useAmountColumn()}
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

/** Between the margins of an A4 page */
const room = { width: 43 };

/** In percent of the table; the description has the rest. */
const widths: { [column in ItemColumnName]?: number } = { quantity: 8, amount: 12 };
const widthOf = ({ name }: ItemColumn) => widths[name] ?? 10;

export function LargeItemTable() {
  const columns = useItemColumns();
  const { fontSize, description, isUnitBelow, isAiry } = useFigureSizes(columns, room);
  const rest = columns.reduce((width, column) => width - widthOf(column), 100);
  return (
    <Table
      columns={columns}
      crowded={isAiry ? undefined : fontSize}
      row={item => (
        <>
          <Cell
            width={`${Math.min(rest, 64)}%`}
            minWidth={`${description}rem`}
            maxWidth="49ch"
            whole={isKeptOnOnePage(item)}
          >
            <ItemDescription item={item} />
          </Cell>
          {columns.map(column => (
            <Cell
              nowrap
              isCrowded={!isAiry}
              fontSize={fontSize}
              width={`${widthOf(column)}%`}
              key={column.name}
            >
              <column.Value item={item} isUnitBelow={isUnitBelow} />
            </Cell>
          ))}
        </>
      )}
    />
  );
}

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
