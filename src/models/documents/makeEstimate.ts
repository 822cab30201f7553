/*
 * Turns an invoice into a new estimate. A default estimate supplies the number, dates and key, the
 * invoice's copied contents go over it, and a merged setting goes on top. The totals are worked
 * out last, from the finished mixture. Payments aren't taken over.
 */
import type { IntlShape } from 'react-intl';
import { trackEvent } from '../../diagnostics/trackEvent';
import { DocTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { getOS } from '../../platform/platformHelpers';
import type { RInvoice, RInvoiceSetting } from '../database/records';
import { getSetting } from '../settings';
import { copyContents } from './duplicate';
import { parseComment } from './makeInvoice';
import { defaultInvoice, defaultInvoiceSetting } from './newDocument';
import { updateTotals } from './totals';

function estimateSetting(invoice: RInvoice, intl: IntlShape): RInvoiceSetting {
  // For these the estimate's defaults stand. Keeping the invoice's remoteId would make both
  // documents share one setting record.
  const ownToEachKind = [
    'remoteId',
    'termsDay',
    'estimateSignatureRequired',
    'estimateSignedText',
    'estimateSignedAt',
  ];
  const kept = Object.entries(invoice.setting ?? {}).filter(
    ([name]) => !ownToEachKind.includes(name),
  );
  // Later entries win: defaults, then the invoice's values, then the note, which would otherwise
  // be the invoice's unchanged.
  return {
    ...defaultInvoiceSetting(DocTypes.DOCTYPE_ESTIMATE, intl),
    ...Object.fromEntries(kept),
    comment: parseComment(
      invoice,
      getSetting<string>(SettingKeys.DefaultInvoiceNote),
      getSetting<string>(SettingKeys.DefaultEstimateNote),
    ),
  };
}

/** A new estimate that says what the invoice says. The caller saves it and stores its number as the last. */
export async function makeEstimateFromInvoice(
  invoice: RInvoice,
  intl: IntlShape,
): Promise<RInvoice> {
  const contents = await copyContents(invoice);
  const estimate: RInvoice = {
    ...defaultInvoice(DocTypes.DOCTYPE_ESTIMATE, intl),
    ...contents,
    setting: estimateSetting(invoice, intl),
  };
  // Not awaited, so the estimate doesn't wait for the report.
  void trackEvent({
    name: 'invoice-to-estimate',
    meta: {
      estimateRemoteId: estimate.remoteId,
      invoiceRemoteId: invoice.remoteId,
      platform: getOS(),
    },
  });
  return updateTotals(estimate);
}
