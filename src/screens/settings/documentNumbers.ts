import type { IntlShape } from 'react-intl';
import { syncStore } from '../../backend/sync/syncStore';
import { invoiceNumberError, requiredError } from '../../components/validators';
import { logError } from '../../diagnostics/logError';
import { SettingKeys } from '../../domain/settingKeys';
import { invoiceMessages } from '../../i18n/messages';
import { getSetting, invoiceNumberRegex, SettingType, setSettings } from '../../models/settings';
import { networkingStore } from '../../stores/networkingStore';

/** The last numbers used; the next documents count on from them. */
export interface DocumentNumbers {
  invoiceNumber: string;
  estimateNumber: string;
}

const keys = {
  invoiceNumber: SettingKeys.InvoiceLastNo,
  estimateNumber: SettingKeys.EstimateLastNo,
} as const;

export const storedNumbers = (): DocumentNumbers => ({
  invoiceNumber: getSetting<string>(keys.invoiceNumber) ?? '',
  estimateNumber: getSetting<string>(keys.estimateNumber) ?? '',
});

function errorOf(intl: IntlShape, typed: string, field: string): string | undefined {
  const number = typed.trim();
  if (!number) return requiredError(intl, field);
  return invoiceNumberRegex.test(number) ? undefined : invoiceNumberError(intl, field);
}

export const numberErrors = (
  intl: IntlShape,
  { invoiceNumber, estimateNumber }: DocumentNumbers,
) => ({
  invoiceNumber: errorOf(
    intl,
    invoiceNumber,
    intl.formatMessage(invoiceMessages.invoiceNumberLabel),
  ),
  estimateNumber: errorOf(
    intl,
    estimateNumber,
    intl.formatMessage(invoiceMessages.estimateNumberLabel),
  ),
});

async function outlast(runningSync: () => unknown): Promise<void> {
  const { syncId } = syncStore;
  try {
    await networkingStore.blockWhile(async () => runningSync());
  } catch (error) {
    void logError(error, 'sync', { syncId });
  }
}

/** Stores both numbers once no sync is running any more. */
export async function saveNumbers(
  typed: DocumentNumbers,
  opened: DocumentNumbers,
  runningSync: () => unknown = syncStore.waitForSyncProcess,
): Promise<void> {
  await outlast(runningSync);
  // Another device may have used higher numbers meanwhile. Only what was typed replaces them, or the next document
  // would get a number that is taken.
  const changed = (['invoiceNumber', 'estimateNumber'] as const).filter(
    field => typed[field] !== opened[field],
  );
  await setSettings(
    changed.map(field => ({
      name: keys[field],
      value: typed[field].trim(),
      type: SettingType.Str,
    })),
  );
}
