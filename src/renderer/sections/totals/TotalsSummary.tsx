import type { ReactNode } from 'react';
import { bigRate, ZERO } from '../../../domain/decimal';
import { DiscountTypes, TaxTypes } from '../../../domain/docTypes';
import type { UniversalInvoice } from '../../../domain/universalInvoice';
import { useCurrencyCode, useDictionary, useInvoice, useStyleSheet } from '../../drawing';
import { CurrencyAmount } from '../../fields/CurrencyAmount';
import { useFigures } from '../../fields/figures';
import { useBalanceLabel, usePayments } from '../../fields/payments';
import { useLabels } from '../../labels';
import { isBlank } from '../../primitives/isBlank';
import { themed } from '../../styles/Styled';
import { isEstimate } from '../headerFields';
import { PercentText, useItemTaxLabel } from '../items/values';
import { CompletedPaymentsBlock, UpcomingPaymentsBlock } from './paymentLists';
import { SummaryRow } from './SummaryRow';

export function DiscountRowLabel() {
  const { discountType, discountRate } = useInvoice().setting;
  const { getLabel, labels } = useLabels();
  const isPercentage =
    discountType === DiscountTypes.DISCOUNT_PERCENTAGE && typeof discountRate === 'number';
  return (
    <span>
      {getLabel(labels.invoice.discount)}
      {isPercentage ? (
        <>
          {' ('}
          <PercentText value={bigRate(discountRate)} />)
        </>
      ) : null}
    </span>
  );
}

export function TaxRowLabel() {
  const { taxType, taxRate } = useInvoice().setting;
  const label = useItemTaxLabel();
  const hasOneRate = taxType === TaxTypes.TAX_SUBTOTAL || taxType === TaxTypes.TAX_DEDUCTED;
  return (
    <span>
      {label}
      {hasOneRate ? (
        <>
          {' ('}
          <PercentText value={bigRate(taxRate ?? 0)} />)
        </>
      ) : null}
    </span>
  );
}

const hasShippingDetails = ({ client }: UniversalInvoice) =>
  [client.shipVia, client.shipDate, client.shipTracking, client.shipFob].some(
    text => !isBlank(text),
  );

/** Which rows of the first group carry information. */
function useShownFigures() {
  const invoice = useInvoice();
  const figures = useFigures();
  const { taxType, taxInclusive, discountType } = invoice.setting;
  const isTaxed = taxType !== TaxTypes.TAX_NONE;
  const isInclusive = Boolean(taxInclusive) && taxType !== TaxTypes.TAX_DEDUCTED;
  return {
    subtotal: isTaxed || !figures.subtotal.eq(figures.total),
    taxable: isInclusive && isTaxed,
    discount:
      discountType !== DiscountTypes.DISCOUNT_NONE &&
      discountType !== DiscountTypes.DISCOUNT_PER_ITEM,
    tax: isTaxed,
    surcharge: figures.paidSurcharge.gt(ZERO),
    shipping: figures.shipping.gt(ZERO) || hasShippingDetails(invoice),
    isInclusive,
  };
}

const useTableRules = themed(({ media }) => [
  [
    '',
    'border-collapse:collapse;border-spacing:0;width:100%;margin-right:0px;margin-left:auto;font-variant-numeric:tabular-nums;',
  ],
  [media.small, 'width:100%;margin:0;'],
]);

const useGroupRules = themed(({ colors, spacing }) => [
  ['', `padding:${spacing.xSmall} 0;border:none;border-bottom:1px solid ${colors.lightgray};`],
  ['', 'padding-top:10px;', '& > tr:first-child > td'],
  ['', 'padding-bottom:10px;', '& > tr:last-child > td'],
  ['', 'padding-bottom:0!important;', '& > tr > td[data-selector="invoice-payment-value"]'],
]);

type GroupProps = {
  /** On paper, what was summed up stays with what it comes to. */
  isKeptWithNext?: boolean;
  children?: ReactNode;
};

const Group = ({ isKeptWithNext, children }: GroupProps) => (
  <tbody
    className={useStyleSheet().classFor(useGroupRules())}
    style={isKeptWithNext ? { breakInside: 'avoid', breakAfter: 'avoid' } : undefined}
  >
    {children}
  </tbody>
);

function FiguresGroup() {
  const figures = useFigures();
  const { isInclusive, ...shown } = useShownFigures();
  const { inc } = useDictionary();
  const { getLabel, labels } = useLabels();
  if (!Object.values(shown).some(Boolean)) return null;
  return (
    <Group isKeptWithNext>
      <SummaryRow
        name="invoice-subtotal"
        label={getLabel(labels.invoice.subtotal)}
        hide={!shown.subtotal}
      >
        <CurrencyAmount amount={figures.subtotal} />
      </SummaryRow>
      <SummaryRow
        name="invoice-taxable-subtotal"
        label={getLabel(labels.invoice.taxable)}
        hide={!shown.taxable}
      >
        <CurrencyAmount amount={figures.taxable} />
      </SummaryRow>
      <SummaryRow name="invoice-discount" label={<DiscountRowLabel />} hide={!shown.discount}>
        <CurrencyAmount negative amount={figures.discount} />
      </SummaryRow>
      <SummaryRow name="invoice-tax" label={<TaxRowLabel />} hide={!shown.tax}>
        <CurrencyAmount amount={figures.tax} prefix={isInclusive ? inc : undefined} />
      </SummaryRow>
      <SummaryRow
        name="invoice-surcharge"
        label={getLabel(labels.invoice.surcharge)}
        hide={!shown.surcharge}
      >
        <CurrencyAmount amount={figures.paidSurcharge} />
      </SummaryRow>
      <SummaryRow
        name="invoice-shipping-total"
        label={getLabel(labels.invoice.shippingTotal)}
        hide={!shown.shipping}
      >
        <CurrencyAmount amount={figures.shipping} />
      </SummaryRow>
    </Group>
  );
}

/** The totals under the items. An estimate ends with its total; payments concern invoices only. */
export function TotalsSummary() {
  const isForEstimate = isEstimate(useInvoice());
  const figures = useFigures();
  const currencyCode = useCurrencyCode();
  const { completedPayments, upcomingPayments } = usePayments();
  const balanceLabel = useBalanceLabel();
  const { getLabel, labels } = useLabels();
  const tableClass = useStyleSheet().classFor(useTableRules());
  return (
    <table className={tableClass}>
      <FiguresGroup />
      <Group isKeptWithNext>
        <SummaryRow
          name="invoice-total"
          label={getLabel(labels.invoice.total)}
          valueBold={isForEstimate}
          valueSize={isForEstimate ? 'xLarge' : 'medium'}
        >
          <CurrencyAmount
            amount={figures.totalWithPaidSurcharge}
            prefix={isForEstimate ? currencyCode : undefined}
          />
        </SummaryRow>
        <SummaryRow name="invoice-payment" hide={isForEstimate || !completedPayments.length}>
          <CompletedPaymentsBlock />
        </SummaryRow>
      </Group>
      <Group>
        <SummaryRow
          name="invoice-balance"
          label={balanceLabel}
          valueBold
          valueSize="xLarge"
          hide={isForEstimate}
        >
          <CurrencyAmount amount={figures.balance} prefix={currencyCode} />
        </SummaryRow>
      </Group>
      {isForEstimate || !upcomingPayments.length ? null : (
        <>
          <Group>
            <SummaryRow name="upcoming-payments" label={getLabel(labels.invoice.upcomingPayments)}>
              <UpcomingPaymentsBlock />
            </SummaryRow>
          </Group>
          <Group>
            <SummaryRow name="balance-remaining" label={getLabel(labels.invoice.balanceRemaining)}>
              <CurrencyAmount amount={figures.remaining} />
            </SummaryRow>
          </Group>
        </>
      )}
    </table>
  );
}
