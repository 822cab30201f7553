/*
 * Builds an estimate from an invoice and returns it unsaved. It starts from the defaults of a new
 * estimate and lays copies of the invoice's parts over them, each client, company and item under a
 * new remote id, so that the two documents share no part. Photos and signature are duplicated
 * first because that is asynchronous, and the totals are worked out last.
 */
import type { IntlShape } from 'react-intl';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { DocTypes } from '../../../i18n/constants/docTypes';
import { SettingKeys } from '../../../i18n/constants/settingKeys';
import type { RInvoice, RInvoiceSetting } from '../../../models/database';
import {
  copyWithNewRemoteId,
  duplicateInvoicePhotos,
  duplicateInvoiceSignature,
} from '../../../models/documents/duplicate';
import { parseComment } from '../../../models/documents/makeInvoice';
import { defaultInvoice, defaultInvoiceSetting } from '../../../models/documents/newDocument';
import { updateTotals } from '../../../models/documents/totals';
import { getSetting } from '../../../models/settings';
import { getOS } from '../../../platform/platformHelpers';

function estimateSetting(invoice: RInvoice, intl: IntlShape): RInvoiceSetting {
  // Names that are not taken from the invoice; the estimate keeps its own defaults for them.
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
  // Later spreads win: a `taxRate` of 10 on the invoice replaces the default, while a `termsDay`
  // of 30 was filtered out above. The comment comes last, or the invoice's own would stand.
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
  const photos = await duplicateInvoicePhotos(invoice.photos);
  const signature = await duplicateInvoiceSignature(invoice.signature);
  // Fields not listed here, such as the due date and the payments, stay as `defaultInvoice` sets
  // them.
  const estimate: RInvoice = {
    ...defaultInvoice(DocTypes.DOCTYPE_ESTIMATE, intl),
    poNumber: invoice.poNumber,
    signDate: invoice.signDate,
    signature,
    client: invoice.client ? copyWithNewRemoteId(invoice.client) : null,
    company: invoice.company ? copyWithNewRemoteId(invoice.company) : null,
    items: invoice.items.map(copyWithNewRemoteId),
    photos,
    setting: estimateSetting(invoice, intl),
  };
  void trackEvent({
    name: 'invoice-to-estimate',
    meta: {
      estimateRemoteId: estimate.remoteId,
      invoiceRemoteId: invoice.remoteId,
      platform: getOS(),
    },
  });
  // Needs the copied items and settings in place, so it comes last.
  return updateTotals(estimate);
}
