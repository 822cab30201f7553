/*
 * Draws the document's items as rows of flex boxes with a description and columns of figures.
 * `useItemColumns` decides which columns there are, `useFigureSizes` fits them into `room`, and
 * the resulting widths go to labels and values alike, which keeps them aligned. Below 650 pixels
 * the figures are stacked instead. If the columns may be too wide for a medium window, both forms
 * are put into the page and media queries show one of them. In print the same boxes act as a
 * table.
 */
import { useInvoice, useIsInWindow, useNarrowerThan, useStyleSheet, useTheme } from '../../drawing';
import { BoxComponent } from '../../primitives/boxes';
import { BoldLabel } from '../../primitives/headings';
import { StackComponent } from '../../primitives/stacks';
import {
  type ItemColumn,
  type ItemColumnName,
  isKeptOnOnePage,
  useDescriptionLabel,
  useItemColumns,
} from '../../sections/items/columns';
import { type FigureSizes, type ItemRoom, useFigureSizes } from '../../sections/items/figureSizes';
import { ItemFigures } from '../../sections/items/ItemFigures';
import { ItemDescription } from '../../sections/items/values';
import type { BoxProps } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';
import { wholeOnEachPage } from './pages';

export interface ItemsLook {
  header: BoxProps;
  labelColor?: string;
  /** The box around all items */
  rows?: BoxProps;
  /**
   * Called once for each item. The second, fourth and sixth items have `isSecond`, and a single
   * item has only `isLast`. The result is spread after the row's own props, so a `fontSize` given
   * here replaces the small one of narrow pages.
   */
  row: (place: { isSecond: boolean; isLast: boolean }) => BoxProps;
}

/** Between the paddings of an A4 page and of the boxes on it. */
const room: ItemRoom = {
  width: 42.5,
  columns: {
    rate: { gap: 0.625, width: 5.625 },
    quantity: { gap: 0.625, width: 3.75 },
    discount: { gap: 1.25, width: 6.25 },
    tax: { gap: 1.25, width: 3.75 },
    amount: { gap: 1.25, width: 6.25 },
  },
};
/** The same in the smallest window that shows columns, of a tablet or beside others. */
const ROOM_IN_SMALL_WINDOW = 29.5;

/**
 * A flex item doesn't shrink below its longest word by default; `min-width:0` and the breaking
 * rules let a word of thousands of letters wrap instead of pushing the figures out.
 */
const wide = 'flex:1;min-width:0;word-break:break-word;overflow-wrap:break-word;';
const descriptionLabel: Rules = [['', wide]];
const description: Rules = [['', `display:flex;flex-direction:column;${wide}`]];

/**
 * Widths and gaps are in em of the font size set in the same rule, so columns shrink with their
 * figures: 6.25em at 0.75rem is 4.6875rem. With `border-box` the gap is part of the width.
 */
const columnRules = ({ fontSize, columns }: FigureSizes) =>
  new Map(
    [...columns].map(([name, { width, gap }]): [ItemColumnName, Rules] => [
      name,
      [
        [
          '',
          `flex:0 0 ${width}em;box-sizing:border-box;padding-left:${gap}em;font-size:${fontSize}rem;text-align:right;white-space:nowrap;`,
        ],
      ],
    ]),
  );

/** Labels get smaller with the figures below them. */
const besideFigures = { fontSize: 'min(0.75rem,0.857em)' };

// Paper repeats the labels on every page, as browsers do for the header of a table.
const printedAsTable: Rules = [['@media print', 'display:table;table-layout:fixed;width:100%;']];
/**
 * Takes effect as a direct child of the box with `printedAsTable`, next to the one with
 * `printedAsBody`.
 */
const printedAsHeader: Rules = [['@media print', 'display:table-header-group;break-inside:avoid;']];
const printedAsBody: Rules = [['@media print', 'display:table-row-group;']];

/** The items in rows of boxes; on narrow pages the figures stand below each other. */
export function ItemBoxes({ look }: { look: ItemsLook }) {
  const { items } = useInvoice();
  const sheet = useStyleSheet();
  const { breakpoints, font, media } = useTheme();
  const isNarrow = useNarrowerThan(650);
  const columns = useItemColumns();
  const sizes = useFigureSizes(columns, room);
  const rules = columnRules(sizes);
  // Pages that aren't in a window are never crowded, however wide their columns are.
  const isCrowded = useIsInWindow() && sizes.width > ROOM_IN_SMALL_WINDOW;
  // Gives no rules unless the table is crowded, so callers can append the result without a check.
  const inSmallWindows = (display: string): Rules =>
    isCrowded ? [[media.medium, `display:${display};`]] : [];
  // Hides the columns in medium windows exactly when `figuresClass` shows the stacked figures.
  const classOf = ({ name }: ItemColumn) =>
    sheet.classFor([...(rules.get(name) ?? []), ...inSmallWindows('none')]);
  // Later rules override earlier ones here: labels may wrap although figures may not, and hiding
  // in medium windows must come after `display:block`. The label of the amount is exempt and stays
  // visible at every width.
  const labelClassOf = ({ name }: ItemColumn) =>
    sheet.classFor([
      ...(rules.get(name) ?? []),
      ['', 'white-space:normal;overflow-wrap:break-word;'],
      ...(name === 'amount'
        ? []
        : ([
            [breakpoints.base, 'display:none;'],
            [breakpoints.md, 'display:block;'],
            ...inSmallWindows('none'),
          ] as const)),
    ]);
  const descriptionClass = sheet.classFor(description);
  // Hidden by default, so that figures don't appear twice beside the columns.
  const figuresClass = sheet.classFor([['', 'display:none;'], ...inSmallWindows('block')]);
  return (
    <div className={sheet.classFor(printedAsTable)}>
      <div className={sheet.classFor(printedAsHeader)}>
        <StackComponent {...look.header}>
          <div className={sheet.classFor(descriptionLabel)}>
            <BoldLabel color={look.labelColor}>{useDescriptionLabel()}</BoldLabel>
          </div>
          {columns.map(column => (
            <div className={labelClassOf(column)} key={column.name}>
              <BoldLabel color={look.labelColor} style={besideFigures}>
                {column.label}
              </BoldLabel>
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
              style={isKeptOnOnePage(item) ? { breakInside: 'avoid' } : wholeOnEachPage}
              {...look.row({ isSecond: index % 2 === 1, isLast: index === items.length - 1 })}
            >
              <div className={descriptionClass}>
                <ItemDescription item={item} hideBr />
              </div>
              {isNarrow ? (
                <ItemFigures item={item} />
              ) : (
                <>
                  {columns.map(column => (
                    <div className={classOf(column)} key={column.name}>
                      <column.Value item={item} isUnitBelow={sizes.isUnitBelow} />
                    </div>
                  ))}
                  {isCrowded ? (
                    <div className={figuresClass}>
                      <ItemFigures item={item} />
                    </div>
                  ) : null}
                </>
              )}
            </StackComponent>
          ))}
        </BoxComponent>
      </div>
    </div>
  );
}
