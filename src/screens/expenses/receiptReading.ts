import { expenseMessages, type MessageDefinition } from '../../i18n/messages';
import type { RExpense } from '../../models/database';

const failures: Record<string, MessageDefinition> = {
  'Unable to connect to fm-api': expenseMessages.processingFailedNetworkError,
  'Too many requests': expenseMessages.processingFailedRateLimit,
};

export const isBeingRead = ({ ocr }: RExpense) => ocr?.status === 'processing';

/** Why the receipt could not be read; nothing when it could, or when there is none. */
export function getReadingFailure({ ocr }: RExpense): MessageDefinition | undefined {
  if (ocr?.status !== 'failed' && ocr?.status !== 'fatal') return undefined;
  return failures[ocr.errorMessage ?? ''] ?? expenseMessages.processingFailedError;
}

/** The reading waits for the user to look at it. */
export const isUnreviewed = ({ ocr }: RExpense) => ocr?.status === 'processed' && !ocr.reviewedAt;

/** States of a later version of the app are left alone. */
export const canBeEdited = ({ ocr }: RExpense) =>
  !ocr || ['processed', 'converted', 'edited'].includes(ocr.status);
