/*
 * Turns an estimate into a new invoice and holds the note swapping that the opposite direction
 * uses too. A default invoice is overlaid with the copied contents, the payments and a merged
 * setting that points back to the estimate. The totals come last, because they depend on all of
 * these.
 */
import type { IntlShape } from 'react-intl';
import { trackEvent } from '../../diagnostics/trackEvent';
import { DocTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { getOS } from '../../platform/platformHelpers';
import type { RInvoice, RInvoiceSetting } from '../database/records';
import { getSetting } from '../settings';
import { copyContents } from './duplicate';
import { defaultInvoice, defaultInvoiceSetting } from './newDocument';
import { updateTotals } from './totals';

/** The document's note with one default note swapped for another, or with the other one added below. */
export function parseComment(
  document: { setting?: Pick<RInvoiceSetting, 'comment'> | null },
  noteToFind = '',
  noteToPutIn = '',
): string {
  const note = document.setting?.comment ?? '';
  // Every string contains the empty one, so without the first check the new note would land in
  // front of the text.
  if (noteToFind && note.includes(noteToFind)) {
    // A function, because "$&" in a user's note would otherwise mean something.
    return note.replace(noteToFind, () => noteToPutIn);
  }
  // Dropping empty parts avoids stray blank lines when either note is missing.
  return [note, noteToPutIn].filter(Boolean).join('\n\n');
}

/**
 * A null setting has to become undefined, because parseComment's default of '' only steps in for
 * undefined.
 */
const noteSetting = (key: string) => (getSetting(key) as string | undefined) ?? undefined;

function invoiceSetting(estimate: RInvoice, intl: IntlShape): RInvoiceSetting {
  // Taken out so that the invoice's defaults apply to them. The estimate's signature thus doesn't
  // count as one on the invoice, but its deposit fields stay in kept.
  const {
    remoteId: _,
    termsDay: __,
    estimateSignatureRequired: ___,
    estimateSignedText: ____,
    estimateSignedAt: _____,
    ...kept
  } = estimate.setting ?? ({} as RInvoiceSetting);
  return {
    ...defaultInvoiceSetting(DocTypes.DOCTYPE_INVOICE, intl),
    ...kept,
    comment: parseComment(
      estimate,
      noteSetting(SettingKeys.DefaultEstimateNote),
      noteSetting(SettingKeys.DefaultInvoiceNote),
    ),
    fullyPaid: false,
    estimateId: estimate.remoteId,
  };
}

/**
 * A signature date counts only while a signature is required; otherwise the state is 'off'.
 */
function signatureState({ setting }: RInvoice): 'off' | 'signed' | 'unsigned' {
  if (!setting?.estimateSignatureRequired) return 'off';
  return setting.estimateSignedAt ? 'signed' : 'unsigned';
}

/** A new invoice from an accepted estimate. The caller saves it and stores its number as the last. */
export async function makeInvoiceFromEstimate(
  estimate: RInvoice,
  intl: IntlShape,
): Promise<RInvoice> {
  const contents = await copyContents(estimate);
  // Each payment is copied, so editing one on the invoice leaves the estimate's alone. A deposit
  // of 10 already paid on a total of 115 leaves 105 due.
  const invoice: RInvoice = {
    ...defaultInvoice(DocTypes.DOCTYPE_INVOICE, intl),
    updated: new Date(),
    ...contents,
    payments: (estimate.payments ?? []).map(payment => ({ ...payment })),
    setting: invoiceSetting(estimate, intl),
  };
  void trackEvent({
    name: 'estimate-to-invoice',
    meta: {
      estimateRemoteId: estimate.remoteId,
      invoiceRemoteId: invoice.remoteId,
      platform: getOS(),
      'client-signature': signatureState(estimate),
    },
  });
  return updateTotals(invoice);
}
