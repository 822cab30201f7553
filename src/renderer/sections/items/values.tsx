import type { ReactNode } from 'react';
import { NON_BREAK_SPACE } from '../../../domain/characters';
import { bigRate, type DecimalSource } from '../../../domain/decimal';
import { ItemDiscountTypes } from '../../../domain/docTypes';
import type { CalculationItem, Maybe } from '../../../domain/universalInvoice';
import { getItemDiscount, getItemTax, getItemTotal } from '../../../domain/calculation';
import { useInvoice, useTheme } from '../../drawing';
import { CurrencyAmount, type CurrencyAmountProps } from '../../fields/CurrencyAmount';
import { useFigures } from '../../fields/figures';
import { useIntlFormat } from '../../fields/useIntlFormat';
import { useLabels } from '../../labels';
import { isBlank } from '../../primitives/isBlank';
import { TextComponent } from '../../primitives/text';
import { Styled, themed } from '../../styles/Styled';
import { hasItemDiscount, hasItemTax } from './itemTests';

type ItemProps = { item: CalculationItem };

export const RateNumber = ({ value }: { value: DecimalSource }) => (
  <span data-selector="rate">{useIntlFormat().formatIntlNumber(value, 3)}</span>
);

export const PercentText = ({ value }: { value: DecimalSource }) => (
  <>
    <RateNumber value={value} />%
  </>
);

export const RateAmount = ({ value, ...props }: CurrencyAmountProps & { value: DecimalSource }) => (
  <CurrencyAmount amount={value} precision={3} {...props} />
);

const below = { display: 'block', whiteSpace: 'normal' } as const;

export const QuantityText = ({
  value,
  suffix,
  isSuffixBelow,
}: {
  value: DecimalSource;
  suffix?: Maybe<string>;
  isSuffixBelow?: boolean;
}) => (
  <>
    <span data-selector="quantity">{useIntlFormat().formatIntlNumber(value, 3)}</span>
    {suffix ? (
      <span data-selector="suffix" style={isSuffixBelow ? below : undefined}>
        {' '}
        {suffix}
      </span>
    ) : null}
  </>
);

type HintProps = { block?: boolean; color?: string; children: ReactNode; 'data-selector'?: string };

export function HintText({ block, color, ...props }: HintProps) {
  const { colors, font } = useTheme();
  const own = `display:${block ? 'block' : 'inline-block'};color:${color || colors.darkgray};font-size:min(${font.size.small},1em);`;
  return <Styled as="span" own={[['', own]]} {...props} />;
}

/** What the user calls the tax. */
export function useItemTaxLabel(): string {
  const { getLabel, labels } = useLabels();
  return useInvoice().setting.taxLabel || getLabel(labels.invoice.tax);
}

export function ItemDescription({ item, hideBr }: ItemProps & { hideBr?: boolean }) {
  const isDescribed = !isBlank(item.description);
  return (
    <>
      <TextComponent pre bold={isDescribed}>
        {item.code}
      </TextComponent>
      {isDescribed ? (
        <>
          {hideBr ? null : <br />}
          <TextComponent pre>{item.description}</TextComponent>
        </>
      ) : null}
    </>
  );
}

export function ItemAmount({ item }: ItemProps) {
  const { marksUntaxedItems } = useFigures();
  return (
    <CurrencyAmount
      amount={getItemTotal(item)}
      suffix={!item.taxable && marksUntaxedItems ? '*' : undefined}
    />
  );
}

export function ItemDiscount({ item }: ItemProps) {
  if (!hasItemDiscount(item)) return null;
  return (
    <span>
      <TextComponent nowrap>
        <CurrencyAmount amount={getItemDiscount(item)} negative />
      </TextComponent>
      {item.discountType === ItemDiscountTypes.DISCOUNT_PERCENTAGE ? (
        <HintText block>
          <PercentText value={bigRate(item.discountRate ?? 0)} />
        </HintText>
      ) : null}
    </span>
  );
}

export function ItemTax({ item }: ItemProps) {
  const { taxInclusive } = useInvoice().setting;
  if (!hasItemTax(item)) return null;
  return (
    <span>
      <CurrencyAmount amount={getItemTax(item, taxInclusive)} />
      <HintText block>
        <PercentText value={bigRate(item.taxRate ?? 0)} />
      </HintText>
    </span>
  );
}

export const ItemDiscountLine = ({ item }: ItemProps) =>
  hasItemDiscount(item) ? (
    <span>
      {`${NON_BREAK_SPACE}${getItemDiscount(item).lt(0) ? '+' : '-'}${NON_BREAK_SPACE}`}
      <CurrencyAmount amount={getItemDiscount(item).abs()} />
    </span>
  ) : null;

export function ItemTaxLine({ item }: ItemProps) {
  const { taxInclusive } = useInvoice().setting;
  const label = useItemTaxLabel();
  const { darkgray } = useTheme().colors;
  if (!hasItemTax(item)) return null;
  return (
    <span style={{ color: darkgray }}>
      {`${label}${NON_BREAK_SPACE}`}
      <CurrencyAmount amount={getItemTax(item, taxInclusive)} />
    </span>
  );
}

const useRemarkRules = themed(({ font, spacing, media }) => [
  ['', `margin:0;font-size:${font.size.small};margin-top:${spacing.medium};`],
  [media.small, `margin-bottom:${spacing.medium};`],
]);

export function NonTaxableRemark({ color }: { color?: string }) {
  const { getLabel, labels } = useLabels();
  const own = useRemarkRules();
  if (!useFigures().marksUntaxedItems) return null;
  return (
    <Styled as="div" own={own}>
      <HintText block color={color} data-selector="non-taxable-items-remark">
        {getLabel(labels.invoice.nonTaxedRemark)}
      </HintText>
    </Styled>
  );
}
