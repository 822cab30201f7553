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
import { isEstimate } from '../headerFields';
import { PercentText, useItemTaxLabel } from '../items/values';
import { CompletedPaymentsBlock, UpcomingPaymentsBlock } from './paymentLists';
import { SummaryRow } from './SummaryRow';
import type { SummaryGroup, SummaryLook } from './summaryLook';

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

type GroupProps = {
  look: SummaryLook;
  name: SummaryGroup;
  /** May go on on the next page, between its rows. */
  isLong?: boolean;
  /** Says little without the group above, so it never begins a page. */
  isKeptWithAbove?: boolean;
  children?: ReactNode;
};

const Group = ({ look, name, isLong, isKeptWithAbove, children }: GroupProps) => (
  <tbody
    className={useStyleSheet().classFor(look.group(name))}
    style={{
      breakInside: isLong ? undefined : 'avoid',
      breakBefore: isKeptWithAbove ? 'avoid' : undefined,
    }}
  >
    {children}
  </tbody>
);

function FiguresGroup({ look }: { look: SummaryLook }) {
  const figures = useFigures();
  const { isInclusive, ...shown } = useShownFigures();
  const { inc } = useDictionary();
  const { getLabel, labels } = useLabels();
  const rows = [
    {
      name: 'invoice-subtotal',
      label: getLabel(labels.invoice.subtotal),
      isShown: shown.subtotal,
      value: <CurrencyAmount amount={figures.subtotal} />,
    },
    {
      name: 'invoice-taxable-subtotal',
      label: getLabel(labels.invoice.taxable),
      isShown: shown.taxable,
      value: <CurrencyAmount amount={figures.taxable} />,
    },
    {
      name: 'invoice-discount',
      label: <DiscountRowLabel />,
      isShown: shown.discount,
      value: <CurrencyAmount negative amount={figures.discount} />,
    },
    {
      name: 'invoice-tax',
      label: <TaxRowLabel />,
      isShown: shown.tax,
      value: <CurrencyAmount amount={figures.tax} prefix={isInclusive ? inc : undefined} />,
    },
    {
      name: 'invoice-surcharge',
      label: getLabel(labels.invoice.surcharge),
      isShown: shown.surcharge,
      value: <CurrencyAmount amount={figures.paidSurcharge} />,
    },
    {
      name: 'invoice-shipping-total',
      label: getLabel(labels.invoice.shippingTotal),
      isShown: shown.shipping,
      value: <CurrencyAmount amount={figures.shipping} />,
    },
  ].filter(({ isShown }) => isShown);
  if (!rows.length) return null;
  return (
    <Group look={look} name="figures">
      {rows.map(({ name, label, value }) => (
        <SummaryRow look={look} name={name} label={label} key={name}>
          {value}
        </SummaryRow>
      ))}
    </Group>
  );
}

const isLongList = (payments: readonly unknown[]) => payments.length > 3;

/** The totals under the items. An estimate ends with its total; payments concern invoices only. */
export function TotalsSummary({ look }: { look: SummaryLook }) {
  const isForEstimate = isEstimate(useInvoice());
  const figures = useFigures();
  const currencyCode = useCurrencyCode();
  const { completedPayments, upcomingPayments } = usePayments();
  const balanceLabel = useBalanceLabel();
  const { getLabel, labels } = useLabels();
  const tableClass = useStyleSheet().classFor(look.table);
  const [isPaidLong, isUpcomingLong] = [completedPayments, upcomingPayments].map(isLongList);
  return (
    // The groups' own rules matter where a long list makes it break. Without this one, Chromium parts the balance
    // from a table that lacks room for its border alone.
    <table
      className={tableClass}
      style={{ breakInside: isPaidLong || isUpcomingLong ? undefined : 'avoid' }}
    >
      <FiguresGroup look={look} />
      <Group look={look} name="total" isKeptWithAbove isLong={isPaidLong}>
        <SummaryRow
          look={look}
          name="invoice-total"
          label={getLabel(labels.invoice.total)}
          valueBold={isForEstimate}
          valueSize={isForEstimate ? look.mainSize : look.totalSize}
        >
          <CurrencyAmount
            amount={figures.totalWithPaidSurcharge}
            prefix={isForEstimate ? currencyCode : undefined}
          />
        </SummaryRow>
        {isForEstimate || !completedPayments.length ? null : (
          <SummaryRow look={look} name="invoice-payment">
            <CompletedPaymentsBlock leftPadding={look.isInset} />
          </SummaryRow>
        )}
      </Group>
      <Group look={look} name="balance" isKeptWithAbove>
        {isForEstimate ? null : (
          <SummaryRow
            look={look}
            name="invoice-balance"
            label={balanceLabel}
            valueBold
            valueSize={look.mainSize}
          >
            <CurrencyAmount amount={figures.balance} prefix={currencyCode} />
          </SummaryRow>
        )}
      </Group>
      {isForEstimate || !upcomingPayments.length ? null : (
        <>
          <Group look={look} name="upcoming" isLong={isUpcomingLong}>
            <SummaryRow
              look={look}
              name="upcoming-payments"
              label={getLabel(labels.invoice.upcomingPayments)}
            >
              <UpcomingPaymentsBlock />
            </SummaryRow>
          </Group>
          <Group look={look} name="remaining" isKeptWithAbove>
            <SummaryRow
              look={look}
              name={look.remainingName ?? 'balance-remaining'}
              label={getLabel(labels.invoice.balanceRemaining)}
            >
              <CurrencyAmount amount={figures.remaining} />
            </SummaryRow>
          </Group>
        </>
      )}
    </table>
  );
}
