import type { ComponentType } from 'react';
import { bigQuantity, bigRate } from '../../../domain/decimal';
import type { CalculationItem } from '../../../domain/universalInvoice';
import { useInvoice } from '../../drawing';
import { useLabels } from '../../labels';
import { hasItemDiscounts, hasItemTaxColumn, isQuantityRateShown } from './itemTests';
import {
  ItemAmount,
  ItemDiscount,
  ItemTax,
  QuantityText,
  RateAmount,
  useItemTaxLabel,
} from './values';

type ItemProps = { item: CalculationItem; isUnitBelow?: boolean };

const values = {
  rate: ({ item }: ItemProps) => <RateAmount value={bigRate(item.rate ?? 0)} />,
  quantity: ({ item, isUnitBelow }: ItemProps) => (
    <QuantityText
      value={bigQuantity(item.quantity ?? 1)}
      suffix={item.unit}
      isSuffixBelow={isUnitBelow}
    />
  ),
  discount: ItemDiscount,
  tax: ItemTax,
  amount: ItemAmount,
} satisfies Record<string, ComponentType<ItemProps>>;

export type ItemColumnName = keyof typeof values;

export interface ItemColumn {
  name: ItemColumnName;
  label: string;
  Value: ComponentType<ItemProps>;
}

export function useDescriptionLabel(): string {
  const { getLabel, labels } = useLabels();
  return getLabel(labels.invoice.items.description);
}

/** The columns of figures beside an item's description: those that this document needs. */
export function useItemColumns(): ItemColumn[] {
  const invoice = useInvoice();
  const { getLabel, labels } = useLabels();
  const { items } = labels.invoice;
  const taxLabel = useItemTaxLabel();
  const showsRate = isQuantityRateShown(invoice);
  return [
    { name: 'rate' as const, label: getLabel(items.rate), isShown: showsRate },
    { name: 'quantity' as const, label: getLabel(items.quantity), isShown: showsRate },
    {
      name: 'discount' as const,
      label: getLabel(items.discount),
      isShown: hasItemDiscounts(invoice),
    },
    { name: 'tax' as const, label: taxLabel, isShown: hasItemTaxColumn(invoice) },
    { name: 'amount' as const, label: getLabel(items.amount), isShown: true },
  ].flatMap(({ name, label, isShown }) => (isShown ? [{ name, label, Value: values[name] }] : []));
}

const LONGEST_WHOLE_ITEM = 500;

/** Longer items may go on on the next page. */
export const isKeptOnOnePage = ({ code, description }: CalculationItem) =>
  `${code ?? ''}${description ?? ''}`.length < LONGEST_WHOLE_ITEM;
