import { useInvoice, useNarrowerThan, useStyleSheet, useTheme } from '../../drawing';
import { BoxComponent } from '../../primitives/boxes';
import { BoldLabel } from '../../primitives/headings';
import { StackComponent } from '../../primitives/stacks';
import {
  type ItemColumn,
  type ItemColumnName,
  isKeptOnOnePage,
  useDescriptionLabel,
  useItemColumns,
  useLongestTexts,
} from '../../sections/items/columns';
import { ItemFigures } from '../../sections/items/ItemFigures';
import { ItemDescription } from '../../sections/items/values';
import type { BoxProps } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';

export interface ItemsLook {
  header: BoxProps;
  labelColor?: string;
  /** The box around all items */
  rows?: BoxProps;
  row: (place: { isSecond: boolean; isLast: boolean }) => BoxProps;
}

/** In rem; a column grows with its longest figure or word, so that none is broken. */
const columnSizes: Record<ItemColumnName, { gap: number; width: number }> = {
  rate: { gap: 0.625, width: 5.625 },
  quantity: { gap: 0.625, width: 3.75 },
  discount: { gap: 1.25, width: 6.25 },
  tax: { gap: 1.25, width: 3.75 },
  amount: { gap: 1.25, width: 6.25 },
};
const SIGN_WIDTH = 0.5;

const wide = 'flex:8;min-width:0;word-break:break-word;overflow-wrap:break-word;';
const descriptionLabel: Rules = [['', wide]];
const description: Rules = [['', `display:flex;flex-direction:column;${wide}`]];

function useColumnRules(columns: readonly ItemColumn[]): Map<ItemColumnName, Rules> {
  const longest = useLongestTexts();
  return new Map(
    columns.map(({ name, label }) => {
      const { gap, width } = columnSizes[name];
      const longestWord = Math.max(...label.split(/\s/).map(word => word.length));
      const signs = Math.max(longest[name], longestWord);
      const basis = Math.max(width, gap + signs * SIGN_WIDTH);
      return [
        name,
        [
          [
            '',
            `flex:0 1 ${basis}rem;min-width:${width}rem;box-sizing:border-box;padding-left:${gap}rem;text-align:right;overflow-wrap:break-word;`,
          ],
        ],
      ];
    }),
  );
}

// Paper repeats the labels on every page, as browsers do for the header of a table.
const printedAsTable: Rules = [['@media print', 'display:table;table-layout:fixed;width:100%;']];
const printedAsHeader: Rules = [['@media print', 'display:table-header-group;break-inside:avoid;']];
const printedAsBody: Rules = [['@media print', 'display:table-row-group;']];

/** The items in rows of boxes; on narrow pages the figures stand below each other. */
export function ItemBoxes({ look }: { look: ItemsLook }) {
  const { items } = useInvoice();
  const sheet = useStyleSheet();
  const { breakpoints, font } = useTheme();
  const isNarrow = useNarrowerThan(650);
  const columns = useItemColumns();
  const rules = useColumnRules(columns);
  const classOf = ({ name }: ItemColumn) => sheet.classFor(rules.get(name) ?? []);
  const labelClassOf = ({ name }: ItemColumn) =>
    sheet.classFor([
      ...(rules.get(name) ?? []),
      ...(name === 'amount'
        ? []
        : ([
            [breakpoints.base, 'display:none;'],
            [breakpoints.md, 'display:block;'],
          ] as const)),
    ]);
  const descriptionClass = sheet.classFor(description);
  return (
    <div className={sheet.classFor(printedAsTable)}>
      <div className={sheet.classFor(printedAsHeader)}>
        <StackComponent {...look.header}>
          <div className={sheet.classFor(descriptionLabel)}>
            <BoldLabel color={look.labelColor}>{useDescriptionLabel()}</BoldLabel>
          </div>
          {columns.map(column => (
            <div className={labelClassOf(column)} key={column.name}>
              <BoldLabel color={look.labelColor}>{column.label}</BoldLabel>
            </div>
          ))}
        </StackComponent>
      </div>
      <div className={sheet.classFor(printedAsBody)}>
        <BoxComponent {...look.rows}>
          {items.map((item, index) => (
            <StackComponent
              key={item.remoteId || index}
              fontSize={isNarrow ? font.size.small : undefined}
              style={isKeptOnOnePage(item) ? { breakInside: 'avoid' } : undefined}
              {...look.row({ isSecond: index % 2 === 1, isLast: index === items.length - 1 })}
            >
              <div className={descriptionClass}>
                <ItemDescription item={item} hideBr />
              </div>
              {isNarrow ? (
                <ItemFigures item={item} />
              ) : (
                columns.map(column => (
                  <div className={classOf(column)} key={column.name}>
                    <column.Value item={item} />
                  </div>
                ))
              )}
            </StackComponent>
          ))}
        </BoxComponent>
      </div>
    </div>
  );
}
