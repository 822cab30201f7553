import { trackButtonTap, trackEvent } from '../../../diagnostics/trackEvent';
import { PassingFeesType } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import type { FeeSchedule } from '../../../domain/universalInvoice';
import { localeStore } from '../../../i18n/localeStore';
import { getInvoiceNonZeroItemsCount, ratesWithPaymentFees } from '../../../domain/calculation';
import type { RInvoice, RInvoiceSetting } from '../../../models/database';
import {
  calculate,
  invoiceItemToCommonInvoiceItem,
  invoiceToUniversalInvoice,
  updateTotals,
} from '../../../models/documents/totals';
import { getSetting } from '../../../models/settings';
import { markedUpPrices } from '../../../stores/markedUpPrices';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import {
  isPaypalEligibleForPassingFees,
  isStripeEligibleForPassingFees,
} from '../../../payments/kit/eligibility';
import { coverTransactionFeesFeature } from '../../payments/surchargeFeatures';
import type { ChangeContext } from './context';
import { mergeSetting, recomputeAndSave, save } from './context';

export type Discount = Pick<RInvoiceSetting, 'discountAmount' | 'discountType' | 'discountRate'>;
export type Taxes = Pick<RInvoiceSetting, 'taxInclusive' | 'taxLabel' | 'taxRate' | 'taxType'>;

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

  /** Somebody has said for this very document whether it takes a surcharge. */
  let isFeesTypeChosen = false;

  function storeFeesType(feesType: PassingFeesType): void {
    // Looking at a new document must not store it; its first real save carries the choice.
    if (editor.updateSetting({ feesType }) && !editor.isNew) save(context);
  }

  /** Clients carry the fees in the prices or on top of them, not both. */
  function takeFeesOutOfPrices(): void {
    const { invoice } = editor;
    if (!markedUpPrices.isOnSome(invoice.items)) return;
    const items = invoice.items.map(line => ({
      ...line,
      rate: markedUpPrices.priceWithoutFees(line),
    }));
    // Whoever has paid the higher prices hasn't paid too much.
    if ((updateTotals({ ...invoice, items }).balanceDue ?? 0) < 0) return;
    editor.update({ items });
    editor.handleCalculateTotals();
  }

  return {
    onChangeDiscount({ discountAmount, discountType, discountRate }: Partial<Discount>): void {
      mergeSetting(editor, { discountAmount, discountType, discountRate });
      recomputeAndSave(context);
    },

    onChangeTax({ taxInclusive, taxLabel, taxRate, taxType }: Partial<Taxes>): void {
      mergeSetting(editor, { taxInclusive, taxLabel, taxRate, taxType });
      recomputeAndSave(context);
    },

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
      if (editor.invoice.setting?.feesType === PassingFeesType.SURCHARGE) {
        editor.updateSetting({ feesType: PassingFeesType.MARKUP });
      }
      isFeesTypeChosen = true;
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
      isFeesTypeChosen = true;
      if (feesType === PassingFeesType.SURCHARGE) takeFeesOutOfPrices();
      storeFeesType(feesType);
    },

    /** A new document takes a surcharge as the account always does, unless it was decided for the document itself. */
    async followAccountFeesType(): Promise<void> {
      await markedUpPrices.load();
      if (isFeesTypeChosen) return;
      const isSurcharged =
        getSetting<boolean>(SettingKeys.PaymentAlwaysAddSurcharge) === true &&
        !markedUpPrices.isOnSome(editor.invoice.items);
      storeFeesType(isSurcharged ? PassingFeesType.SURCHARGE : PassingFeesType.MARKUP);
    },
  };
}
