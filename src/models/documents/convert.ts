import type { IntlShape } from 'react-intl';
import { trackEvent } from '../../diagnostics/trackEvent';
import { DocTypes, SettingKeys } from '../../domain';
import { getPlatform } from '../../platform/platformHelpers';
import { uuid } from '../../platform/uuid';
import { requestSync } from '../../seams/sync';
import { RInvoice, realm } from '../database';
import { getSetting } from '../settings';
import { makeEstimateFromInvoice } from './makeEstimate';
import { makeInvoiceFromEstimate } from './makeInvoice';
import { writeNewInvoice } from './record';

/** What becomes of a document once it was converted: an accepted estimate is done with, but stays. */
const converted = ({ docType, setting }: RInvoice): Partial<RInvoice> =>
  docType === DocTypes.DOCTYPE_ESTIMATE
    ? { setting: { remoteId: uuid(), ...setting, fullyPaid: true } }
    : { deleted: true };

/**
 * Makes an invoice from a stored estimate, or an estimate from a stored invoice. The new document, its number and
 * the mark on the old one are stored together: half of it would look like work already billed, or billed twice.
 */
export async function convertDocument(source: RInvoice, intl: IntlShape): Promise<RInvoice> {
  const { generation } = realm();
  const make =
    source.docType === DocTypes.DOCTYPE_ESTIMATE
      ? makeInvoiceFromEstimate
      : makeEstimateFromInvoice;
  const made = await make(source, intl);
  if (realm().generation !== generation) throw new Error('The account has changed');
  const created = realm().write(writer => {
    const { remoteId } = source;
    // Its photos were copied meanwhile, and a sync may have changed it.
    const current = realm().get(RInvoice, remoteId) ?? source;
    writer.upsert(RInvoice, { remoteId, ...converted(current), updated: new Date() });
    return writeNewInvoice(made);
  });
  requestSync();
  void trackEvent({
    name: 'invoice-create',
    meta: {
      'doc-type': created.docType,
      platform: getPlatform(),
      template: getSetting(SettingKeys.ThemeTemplate) ?? 1,
      color: getSetting(SettingKeys.ThemeColor),
    },
  });
  return created;
}
