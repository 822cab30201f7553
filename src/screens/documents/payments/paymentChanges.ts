import { trackEvent } from '../../../diagnostics/trackEvent';
import { DepositTypes } from '../../../domain/docTypes';
import type { RInvoice, RInvoicePayment, RInvoiceSetting } from '../../../models/database';
import { layChanges } from '../../../models/merging/merge';
import { type ChangeContext, mergeSetting, recomputeAndSave } from '../../editor/changes/context';

export type Deposit = Pick<RInvoiceSetting, 'depositType' | 'depositRate' | 'depositAmount'>;

/** The payments that the open document holds, and the deposit that it asks for. */
export function paymentChanges(context: ChangeContext) {
  const { editor } = context;

  function onChangeDeposit({ depositType, depositRate, depositAmount }: Partial<Deposit>): void {
    const before = editor.invoice.setting;
    mergeSetting(editor, {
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
    onChangePayments,
  };
}
