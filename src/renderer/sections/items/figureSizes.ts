import { getItemDiscount, getItemTax, getItemTotal } from '../../../domain/calculation';
import { bigQuantity, bigRate } from '../../../domain/decimal';
import { useInvoice } from '../../drawing';
import { useIntlFormat } from '../../fields/useIntlFormat';
import { type ItemColumn, type ItemColumnName, useDescriptionLabel } from './columns';
import { textWidth, wordWidth } from './textWidth';

/** In rem: the size of the items' texts, and of the labels above them. */
const TEXT = 0.875;
const LABEL = 0.75;

/** In rem. Whatever the figures are, words beside them have so much room; longer ones break. */
const LEAST_DESCRIPTION = 9;
const MOST_FOR_ONE_WORD = 14;
/** In "em": a longer word in a label breaks. */
const WIDEST_LABEL = 9;
/** In "em", between columns that had to move together. */
export const GAP = 0.9;

/** Room for the items, and what columns have while there is enough of it, in rem. */
export interface ItemRoom {
  width: number;
  /** Without them, as in a table, labels of several words stay on one line while there is room. */
  columns?: Record<ItemColumnName, { gap: number; width: number }>;
}

export interface FigureSizes {
  /** In rem */
  fontSize: number;
  /** The least width of the descriptions, in rem */
  description: number;
  /** By column, in "em" of the figures: the whole width, and how much of it is the gap before them. */
  columns: ReadonlyMap<ItemColumnName, { width: number; gap: number }>;
  isUnitBelow: boolean;
  /** There was room for all that figures and labels would like. */
  isAiry: boolean;
  /** Of all together, in rem */
  width: number;
}

type Widths = Record<ItemColumnName, number> & { unit: number; numberAlone: number };

/** The widest figure of each column, in "em". */
function useWidestFigures(): Widths {
  const { items, setting } = useInvoice();
  const { formatIntlCurrency, formatIntlNumber } = useIntlFormat();
  const widest: Widths = {
    rate: 0,
    quantity: 0,
    discount: 0,
    tax: 0,
    amount: 0,
    unit: 0,
    numberAlone: 0,
  };
  const read = (name: keyof Widths, width: number) => {
    widest[name] = Math.max(widest[name], width);
  };
  for (const item of items) {
    const quantity = formatIntlNumber(bigQuantity(item.quantity ?? 1), 3);
    const unit = String(item.unit ?? '');
    read('rate', textWidth(formatIntlCurrency(bigRate(item.rate ?? 0), 3)));
    read('quantity', textWidth(unit ? `${quantity} ${unit}` : quantity));
    read('numberAlone', textWidth(quantity));
    read('unit', wordWidth(unit));
    if (item.discountRate) {
      read('discount', textWidth(`-${formatIntlCurrency(getItemDiscount(item), 2)}`));
    }
    if (item.taxRate) {
      read('tax', textWidth(formatIntlCurrency(getItemTax(item, setting.taxInclusive), 2)));
    }
    read('amount', textWidth(formatIntlCurrency(getItemTotal(item), 2)));
  }
  return widest;
}

function useDescriptionWidth(): number {
  const { items } = useInvoice();
  const label = wordWidth(String(useDescriptionLabel()).toUpperCase(), { isBold: true }) * LABEL;
  const words = items.map(({ code, description }) =>
    Math.max(wordWidth(String(code ?? ''), { isBold: true }), wordWidth(String(description ?? ''))),
  );
  const longest = Math.max(label, ...words.map(width => width * TEXT));
  return Math.min(Math.max(LEAST_DESCRIPTION, longest), MOST_FOR_ONE_WORD);
}

/**
 * Shares out the room between descriptions and figures. No figure ever breaks: where there isn't enough room,
 * columns move together, then units go below their figures, and at last the figures get smaller.
 */
export function useFigureSizes(columns: readonly ItemColumn[], room: ItemRoom): FigureSizes {
  const widest = useWidestFigures();
  const description = useDescriptionWidth();

  const layOut = (isAiry: boolean, isUnitBelow: boolean): FigureSizes => {
    const widths = new Map(
      columns.map(({ name, label }) => {
        const isLabelWhole = isAiry && !room.columns;
        const measure = isLabelWhole ? textWidth : wordWidth;
        const labelWidth = measure(String(label).toUpperCase(), { isBold: true }) * (LABEL / TEXT);
        const figure =
          name === 'quantity' && isUnitBelow
            ? Math.max(widest.numberAlone, widest.unit)
            : widest[name];
        const usual = isAiry ? room.columns?.[name] : undefined;
        const gap = usual ? usual.gap / TEXT : GAP;
        const needed =
          gap + Math.max(figure, isLabelWhole ? labelWidth : Math.min(labelWidth, WIDEST_LABEL));
        return [name, { gap, width: Math.max(needed, (usual?.width ?? 0) / TEXT) }];
      }),
    );
    const total = [...widths.values()].reduce((sum, { width }) => sum + width, 0);
    return {
      fontSize: TEXT,
      description,
      isUnitBelow,
      isAiry,
      columns: widths,
      width: description + total * TEXT,
    };
  };

  const ways = [layOut(true, false), layOut(false, false), layOut(false, true)] as const;
  const [, , closest] = ways;
  const scale = (room.width - description) / (closest.width - description);
  return (
    ways.find(({ width }) => width <= room.width) ?? {
      ...closest,
      fontSize: TEXT * scale,
      width: room.width,
    }
  );
}
