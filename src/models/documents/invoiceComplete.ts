import { SettingKeys } from '../../domain';
import type { RInvoice } from '../database';
import { invoiceHasItemAndClient } from './record';
import { getSetting, setSetting, setSettings } from '../settings';
import { getOS } from '../../platform/platformHelpers';
import { trackEvent } from '../../diagnostics/trackEvent';

/**
 * Reports the account's first and second complete document. The markers are synced settings, so
 * each event is sent once per account. Nothing is awaited between reading and writing them:
 * quick edits would send the event twice.
 */
export async function tryLoggingInvoiceComplete(document: RInvoice): Promise<void> {
  if (!invoiceHasItemAndClient(document)) return;
  const report = (name: string) =>
    void trackEvent({ name, meta: { 'doc-type': document.docType, platform: getOS() } });

  if (!getSetting(SettingKeys.InvoiceCompleteLogged)) {
    report('invoice-complete');
    await setSettings([
      { name: SettingKeys.InvoiceCompleteLogged, value: true },
      { name: SettingKeys.CompletedInvoiceNumber, value: document.invoiceNo ?? '' },
    ]);
    return;
  }

  const isReported = getSetting(SettingKeys.InvoiceComplete2Logged);
  const firstNumber = getSetting(SettingKeys.CompletedInvoiceNumber);
  if (isReported || firstNumber === document.invoiceNo) return;
  report('invoice-complete2');
  await setSetting(SettingKeys.InvoiceComplete2Logged, true);
}
