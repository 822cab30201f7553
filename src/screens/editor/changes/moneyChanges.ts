import { trackButtonTap, trackEvent } from '../../../diagnostics/trackEvent';
import { DepositTypes, PassingFeesType } from '../../../domain/docTypes';
import type { FeeSchedule } from '../../../domain/universalInvoice';
import { localeStore } from '../../../i18n/localeStore';
import { getInvoiceNonZeroItemsCount, ratesWithPaymentFees } from '../../../domain/calculation';
import type { RInvoice, RInvoicePayment, RInvoiceSetting } from '../../../models/database';
import {
  calculate,
  invoiceItemToCommonInvoiceItem,
  invoiceToUniversalInvoice,
} from '../../../models/documents/totals';
import { layChanges } from '../../../models/layChanges';
import { uuid } from '../../../platform/uuid';
import { markedUpPrices } from '../../../stores/markedUpPrices';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import {
  isPaypalEligibleForPassingFees,
  isStripeEligibleForPassingFees,
} from '../../../payments/kit/eligibility';
import { type PlacedPayment, withPayment } from '../../documents/payments/paymentForm';
import { coverTransactionFeesFeature } from '../../payments/surchargeFeatures';
import type { ChangeContext } from './context';
import { recomputeAndSave, save } from './context';

export type Discount = Pick<RInvoiceSetting, 'discountAmount' | 'discountType' | 'discountRate'>;
export type Taxes = Pick<RInvoiceSetting, 'taxInclusive' | 'taxLabel' | 'taxRate' | 'taxType'>;
export type Deposit = Pick<RInvoiceSetting, 'depositType' | 'depositRate' | 'depositAmount'>;

/** The fees of the provider through which the document can be paid. */
function feesForMarkup(invoice: RInvoice): FeeSchedule | null {
  const { paypalStore, stripeStore } = paymentsStore;
  const isPaidBy = {
    paypal: isPaypalEligibleForPassingFees({ paypalStore, invoice }),
    stripe: isStripeEligibleForPassingFees({ stripeStore, invoice }),
  };
  return (
    (isPaidBy.paypal ? paypalStore.paypalFees : null) ??
    (isPaidBy.stripe ? stripeStore.stripeFees : null)
  );
}

export function moneyChanges(context: ChangeContext) {
  const { editor } = context;

  /** Nothing given for a field clears it. */
  function mergeSetting(fields: Partial<RInvoiceSetting>): void {
    const given = Object.entries(fields).map(([name, value]) => [name, value ?? null]);
    const setting = editor.invoice.setting ?? { remoteId: uuid() };
    editor.update({ setting: { ...setting, ...Object.fromEntries(given) } });
  }

  function onChangeDeposit({ depositType, depositRate, depositAmount }: Partial<Deposit>): void {
    const before = editor.invoice.setting;
    mergeSetting({
      depositType: depositType || null,
      depositRate: (depositType === DepositTypes.PERCENT && depositRate) || null,
      depositAmount: (depositType === DepositTypes.FLAT && depositAmount) || null,
    });
    const after = editor.invoice.setting;
    void trackEvent({
      name: 'payments-depositRate-updated',
      meta: {
        invoiceId: editor.invoice.remoteId,
        originalRate: before?.depositRate || undefined,
        updatedRate: after?.depositRate || undefined,
        originalAmount: before?.depositAmount || undefined,
        updatedAmount: after?.depositAmount || undefined,
      },
    });
    recomputeAndSave(context);
  }

  /** `known` is the list that was changed; payments that came in since stay. */
  async function onChangePayments(
    changed: RInvoicePayment[],
    known: readonly RInvoicePayment[] = editor.invoice.payments,
  ): Promise<RInvoice> {
    const { payments } = layChanges<{ payments: readonly RInvoicePayment[] }>(
      { payments: known },
      { payments: changed },
      { payments: editor.invoice.payments },
    );
    editor.update({ payments: [...payments] });
    recomputeAndSave(context);
    // A save brings in what clients paid online meanwhile; the next change must not drop that.
    await editor.settled();
    return editor.invoice;
  }

  return {
    onChangeDeposit,
    resetDeposit: () => onChangeDeposit({ depositType: DepositTypes.NONE }),

    onChangeDiscount({ discountAmount, discountType, discountRate }: Partial<Discount>): void {
      mergeSetting({ discountAmount, discountType, discountRate });
      recomputeAndSave(context);
    },

    onChangeTax({ taxInclusive, taxLabel, taxRate, taxType }: Partial<Taxes>): void {
      mergeSetting({ taxInclusive, taxLabel, taxRate, taxType });
      recomputeAndSave(context);
    },

    onChangePayments,
    onPutPayment: (payment: PlacedPayment) =>
      onChangePayments(withPayment(editor.invoice.payments, payment)),

    /** Raises every rate so that the lines carry the payment fees, once each, however often it is pressed. */
    onAddingMarkupFees(): void {
      const { items, remoteId } = editor.invoice;
      const paymentFees = feesForMarkup(editor.invoice);
      if (items.length === 0 || !paymentFees) return;
      const lines = items.map(line => ({ ...line, rate: markedUpPrices.priceWithoutFees(line) }));
      const invoice = invoiceToUniversalInvoice({ ...editor.invoice, items: lines });
      const invoiceTotal = calculate(editor.invoice).total.toNumber();
      const rateOf = ratesWithPaymentFees(invoice, paymentFees);
      const raised = lines.map(line => ({
        ...line,
        rate: rateOf(invoiceItemToCommonInvoiceItem(line)).toNumber(),
      }));
      if (raised.every(({ rate }, place) => rate === items[place]?.rate)) return;
      markedUpPrices.remember(
        raised.map(({ remoteId: lineId, rate: after }, place) => [
          lineId,
          { before: lines[place]?.rate ?? 0, after },
        ]),
      );
      editor.update({ items: raised });
      recomputeAndSave(context);
      void trackEvent({
        name: 'paypal-invoicePassingFees-pressed',
        meta: {
          invoiceRemoteId: remoteId,
          invoiceNumItems: getInvoiceNonZeroItemsCount(invoice),
          currencyCode: localeStore.currency,
          invoiceTotal,
          invoiceTotalMutated: calculate(editor.invoice).total.toNumber(),
        },
      });
    },

    setInvoiceFeesType(feesType: PassingFeesType, fromPrompt = false): void {
      if (fromPrompt) {
        void trackButtonTap({
          text: 'Turn on Surcharges',
          invoiceRemoteId: editor.invoice.remoteId,
          feature: coverTransactionFeesFeature,
          value: true,
        });
      }
      // Looking at a new document must not store it; its first real save carries the choice.
      if (editor.updateSetting({ feesType }) && !editor.isNew) save(context);
    },
  };
}
