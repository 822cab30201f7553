import type { ReactNode } from 'react';
import { NON_BREAK_SPACE } from '../../../domain/characters';
import { bigQuantity, bigRate } from '../../../domain/decimal';
import type { CalculationItem } from '../../../domain/universalInvoice';
import { useInvoice, useStyleSheet } from '../../drawing';
import { TextComponent } from '../../primitives/text';
import { themed } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';
import { hasItemDiscounts, hasItemTaxColumn, isQuantityRateShown } from './itemTests';
import { ItemAmount, ItemDiscountLine, ItemTaxLine, QuantityText, RateAmount } from './values';

const tableRules: Rules = [
  ['', 'width:auto;margin-left:auto;margin-right:0px;border-collapse:collapse;border-spacing:0;'],
];
const cell = (top: string, bottom: string): Rules => [
  ['', `text-align:right;vertical-align:middle;padding:${top} 0 ${bottom};`],
];
const usePlainCell = themed(({ spacing }) => cell('0', spacing.xxSmall));
const useAmountCell = themed(({ spacing }) => cell(spacing.xxSmall, spacing.xxSmall));
const useTaxCell = themed(({ spacing }) => cell(spacing.xSmall, spacing.xxSmall));
const useRuledRow = themed(({ colors }) => [['', `border-top:1px solid ${colors.lightgray};`]]);

function Row({
  rules,
  ruled,
  children,
}: {
  rules: Rules;
  ruled?: Rules | false;
  children: ReactNode;
}) {
  const sheet = useStyleSheet();
  return (
    <tr className={ruled ? sheet.classFor(ruled) : undefined}>
      <td className={sheet.classFor(rules)}>{children}</td>
    </tr>
  );
}

/** An item's numbers one below the other, for screens without room for columns. */
export function ItemFigures({ item }: { item: CalculationItem }) {
  const invoice = useInvoice();
  const sheet = useStyleSheet();
  const plain = usePlainCell();
  const amount = useAmountCell();
  const tax = useTaxCell();
  const ruled = useRuledRow();
  const showsRate = isQuantityRateShown(invoice);
  return (
    <table className={sheet.classFor(tableRules)}>
      <tbody>
        {showsRate ? (
          <>
            <Row rules={plain}>
              <RateAmount value={bigRate(item.rate ?? 0)} />
            </Row>
            <Row rules={plain}>
              {`${NON_BREAK_SPACE}×${NON_BREAK_SPACE}`}
              <QuantityText value={bigQuantity(item.quantity ?? 1)} suffix={item.unit} />
            </Row>
          </>
        ) : null}
        {hasItemDiscounts(invoice) ? (
          <Row rules={plain}>
            <ItemDiscountLine item={item} />
          </Row>
        ) : null}
        <Row rules={amount} ruled={showsRate && ruled}>
          <TextComponent style={showsRate ? { fontWeight: 'bold' } : undefined}>
            <ItemAmount item={item} />
          </TextComponent>
        </Row>
        {hasItemTaxColumn(invoice) ? (
          <Row rules={tax}>
            <TextComponent hint>
              <ItemTaxLine item={item} />
            </TextComponent>
          </Row>
        ) : null}
      </tbody>
    </table>
  );
}
