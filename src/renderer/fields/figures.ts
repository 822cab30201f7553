import { TaxTypes } from '../../domain/docTypes';
import { type Big, ZERO } from '../../domain/decimal';
import {
  getDiscount,
  getInvoiceBalance,
  getInvoicePaidSurchargeSum,
  getInvoiceTax,
  getInvoiceTaxableSubtotal,
  getInvoiceTotal,
  getInvoiceTotalShipping,
  getInvoiceTotalWithPaidSurcharge,
  getNonTaxableItems,
  getRemainingBalance,
  getSubtotal,
} from '../../domain/calculation';
import { type Drawing, useDrawing } from '../drawing';

/** The document's figures. Each section is drawn three times, so each figure is computed once and kept. */
class Figures {
  private readonly known = new Map<string, Big | boolean>();

  constructor(private readonly drawing: Pick<Drawing, 'invoice' | 'payments'>) {}

  private once<Value extends Big | boolean>(name: string, compute: () => Value): Value {
    let value = this.known.get(name) as Value | undefined;
    if (value === undefined) {
      value = compute();
      this.known.set(name, value);
    }
    return value;
  }

  get subtotal() {
    return this.once('subtotal', () => getSubtotal(this.drawing.invoice));
  }
  get taxable() {
    return this.once('taxable', () => getInvoiceTaxableSubtotal(this.drawing.invoice));
  }
  get discount() {
    return this.once('discount', () => getDiscount(this.drawing.invoice));
  }
  get tax() {
    return this.once('tax', () => getInvoiceTax(this.drawing.invoice));
  }
  get paidSurcharge() {
    const { invoice, payments } = this.drawing;
    // Of the same payments as in the total: an old version of a document doesn't know what was paid since.
    const holder = payments?.length ? { payments } : invoice;
    return this.once('paidSurcharge', () => getInvoicePaidSurchargeSum(holder));
  }
  get shipping() {
    return this.once('shipping', () => getInvoiceTotalShipping(this.drawing.invoice));
  }
  get total() {
    return this.once('total', () => getInvoiceTotal(this.drawing.invoice));
  }
  get totalWithPaidSurcharge() {
    const { invoice, payments } = this.drawing;
    return this.once('totalWithPaidSurcharge', () =>
      getInvoiceTotalWithPaidSurcharge(invoice, payments),
    );
  }
  get balance() {
    const { invoice, payments } = this.drawing;
    return this.once('balance', () => getInvoiceBalance(invoice, payments));
  }
  get remaining() {
    const { invoice, payments } = this.drawing;
    return this.once('remaining', () => getRemainingBalance(invoice, payments));
  }
  /** Whether untaxed items are marked, and the mark explained: only where others are taxed. */
  get marksUntaxedItems() {
    const { invoice } = this.drawing;
    return this.once(
      'marksUntaxedItems',
      () =>
        invoice.setting.taxType !== TaxTypes.TAX_NONE &&
        !this.tax.eq(ZERO) &&
        getNonTaxableItems(invoice).length > 0,
    );
  }
}

const figuresOf = new WeakMap<object, Figures>();

export function useFigures(): Figures {
  const drawing = useDrawing();
  let figures = figuresOf.get(drawing.invoice);
  if (!figures) {
    figures = new Figures(drawing);
    figuresOf.set(drawing.invoice, figures);
  }
  return figures;
}
