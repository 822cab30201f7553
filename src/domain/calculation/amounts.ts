import { Big, bigAmount, ONE_HUNDRED, ZERO } from '../decimal';
import { DiscountTypes, ItemDiscountTypes, TaxTypes } from '../docTypes';
import type {
  CalculationDocument,
  CalculationItem,
  CalculationSetting,
  Maybe,
} from '../universalInvoice';

/*
 * How an invoice adds up.
 *
 * - Every figure that a page shows is rounded to cents where it arises, and
 *   later figures are made from the rounded ones. So a client who adds up the
 *   printed lines gets the printed total.
 * - A line is quantity x rate, less the line's own discount. The subtotal is
 *   the sum of the lines.
 * - The document's discount is taken off the subtotal and lowers what is
 *   taxed in proportion. A flat one may exceed the subtotal: the document
 *   then credits the client.
 * - Tax that prices include is base x rate / (100 + rate) and isn't added
 *   again. Deducted tax is a positive figure that is subtracted; it never
 *   counts as included.
 * - Shipping comes last, untaxed.
 * - Divide once and straight to cents (`centsOf`): a division keeps only five
 *   places, and rounding those again can be a cent off.
 */

/** Numbers enter through their text: 1.005 is meant, not the double next to it. */
export function decimal(value: Maybe<number | Big>): Big {
  if (value === null || value === undefined) return ZERO;
  if (typeof value === 'number' && !Number.isFinite(value)) return ZERO;
  return new Big(value);
}

export const sum = (values: readonly Big[]) =>
  values.reduce((total, value) => total.plus(value), ZERO);

const Cents = Big();
Cents.DP = 2;
Cents.RM = Big.roundHalfUp;

/** The quotient, rounded to cents once. */
export const centsOf = (dividend: Big, divisor: Big): Big =>
  new Big(new Cents(dividend).div(divisor));

const percentOf = (base: Big, rate: Big) => centsOf(base.times(rate), ONE_HUNDRED);

const lineGross = (item: CalculationItem) =>
  bigAmount(decimal(item.quantity ?? 1).times(decimal(item.rate)));

export function getItemDiscount(item: CalculationItem): Big {
  const gross = lineGross(item);
  const discount = decimal(item.discountRate);
  if (discount.eq(ZERO)) return ZERO;
  return bigAmount(
    item.discountType === ItemDiscountTypes.DISCOUNT_FLAT ? discount : percentOf(gross, discount),
  );
}

export const getItemTotal = (item: CalculationItem): Big =>
  lineGross(item).minus(getItemDiscount(item));

function taxOn(base: Big, rate: Big, inclusive: boolean): Big {
  const divisor = inclusive ? ONE_HUNDRED.plus(rate) : ONE_HUNDRED;
  return divisor.eq(ZERO) ? ZERO : centsOf(base.times(rate), divisor);
}

export function getItemTax(item: CalculationItem, taxInclusive?: Maybe<boolean>): Big {
  return item.taxable
    ? taxOn(getItemTotal(item), decimal(item.taxRate), Boolean(taxInclusive))
    : ZERO;
}

const linesOf = (document: CalculationDocument) => document.items ?? [];

function discountOf(setting: CalculationSetting, subtotal: Big): Big {
  const { discountType, discountRate, discountAmount } = setting;
  if (discountType === DiscountTypes.DISCOUNT_PERCENTAGE) {
    return percentOf(subtotal, decimal(discountRate));
  }
  if (discountType === DiscountTypes.DISCOUNT_FLAT_AMOUNT) {
    return bigAmount(decimal(discountAmount));
  }
  return ZERO;
}

/** Whether the document's prices contain its tax. */
function includesTax({ taxType, taxInclusive }: CalculationSetting): boolean {
  return Boolean(taxInclusive) && taxType !== TaxTypes.TAX_DEDUCTED;
}

interface Figures {
  subtotal: Big;
  discount: Big;
  tax: Big;
  taxable: Big;
  shipping: Big;
  total: Big;
}

function addUp(document: CalculationDocument): Figures {
  const setting = document.setting ?? {};
  const lines = linesOf(document).map(item => ({ item, amount: getItemTotal(item) }));
  const subtotal = sum(lines.map(line => line.amount));
  const discount = discountOf(setting, subtotal);
  const discounted = (amount: Big) =>
    discount.eq(ZERO) || subtotal.eq(ZERO)
      ? amount
      : centsOf(amount.times(subtotal.minus(discount)), subtotal);

  const { taxType, taxRate } = setting;
  const inclusive = includesTax(setting);
  const taxedLines = taxType ? lines.filter(line => line.item.taxable) : [];
  const taxable = discounted(sum(taxedLines.map(line => line.amount)));

  let tax = ZERO;
  if (taxType === TaxTypes.TAX_ITEM) {
    // Line by line, because the page shows each line's tax beside it.
    tax = sum(
      taxedLines.map(line => taxOn(discounted(line.amount), decimal(line.item.taxRate), inclusive)),
    );
  } else if (taxType) {
    tax = taxOn(taxable, decimal(taxRate), inclusive);
  }

  const shipping = bigAmount(decimal(document.client?.shipAmount));
  const beforeTax = subtotal.minus(discount).plus(shipping);
  const total =
    taxType === TaxTypes.TAX_DEDUCTED
      ? beforeTax.minus(tax)
      : beforeTax.plus(inclusive ? ZERO : tax);
  return { subtotal, discount, tax, taxable, shipping, total };
}

/** Every value that the figures are made from. */
function inputsOf(document: CalculationDocument): unknown[] {
  const setting = document.setting ?? {};
  const inputs: unknown[] = [
    document.client?.shipAmount,
    setting.taxType,
    setting.taxRate,
    setting.taxInclusive,
    setting.discountType,
    setting.discountRate,
    setting.discountAmount,
  ];
  for (const item of linesOf(document)) {
    const { quantity, rate, taxable, taxRate, discountRate, discountType } = item;
    inputs.push(quantity, rate, taxable, taxRate, discountRate, discountType);
  }
  return inputs;
}

const remembered = new WeakMap<CalculationDocument, { inputs: unknown[]; figures: Figures }>();

/**
 * A page asks for the same figures hundreds of times, once or more for each
 * line. Documents may be edited in place, so what was remembered only counts
 * while every value is still the same.
 */
function figuresOf(document: CalculationDocument): Figures {
  const inputs = inputsOf(document);
  const known = remembered.get(document);
  if (
    known?.inputs.length === inputs.length &&
    known.inputs.every((value, index) => Object.is(value, inputs[index]))
  ) {
    return known.figures;
  }
  const figures = addUp(document);
  remembered.set(document, { inputs, figures });
  return figures;
}

export const getSubtotal = (document: CalculationDocument): Big => figuresOf(document).subtotal;

export const getDiscount = (document: CalculationDocument): Big => figuresOf(document).discount;

/** Positive for deducted tax too. */
export const getInvoiceTax = (document: CalculationDocument): Big => figuresOf(document).tax;

export const getInvoiceTotalShipping = (document: CalculationDocument): Big =>
  figuresOf(document).shipping;

export const getInvoiceTotal = (document: CalculationDocument): Big => figuresOf(document).total;

/** What the taxed lines come to after the document's discount, with the tax that prices include. */
export const getTaxableAmount = (document: CalculationDocument): Big => figuresOf(document).taxable;

/** The same without the tax that prices include. */
export function getInvoiceTaxableSubtotal(document: CalculationDocument): Big {
  const { taxable, tax } = figuresOf(document);
  return includesTax(document.setting ?? {}) ? taxable.minus(tax) : taxable;
}

export const getInvoiceNonZeroItemsCount = (document: CalculationDocument): number =>
  linesOf(document).filter(item => !getItemTotal(item).eq(ZERO)).length;

export const getNonTaxableItems = (document: CalculationDocument): CalculationItem[] =>
  linesOf(document).filter(item => !item.taxable);
