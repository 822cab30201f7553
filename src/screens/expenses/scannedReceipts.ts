import { when } from 'mobx';
import { receiptOCR } from '../../backend/endpoints';
import { asError, isNetworkError } from '../../backend/errors';
import { syncDespiteLostAnswer } from '../../backend/sync/engine';
import { ensureRealmPhotoIsInCorrectState } from '../../backend/sync/photoTransfers';
import { syncStore } from '../../backend/sync/syncStore';
import { ARRIVAL_CALL, withTimeout } from '../../backend/withTimeout';
import { appMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { type RExpense, type RPhoto, realm } from '../../models/database';
import {
  defaultExpense,
  getAllExpenses,
  getExpenseByRemoteId,
  getExpensesBeingRead,
  saveExpense,
  saveExpenseToRealm,
} from '../../models/expenses';
import { getPhotoByRemoteId, storePhoto } from '../../models/photos';
import { authStore } from '../../stores/authStore';
import { trackExpense } from './expenseActions';
import { isBeingRead } from './receiptReading';

const SCAN_BUDGET = 30_000;
/** Far more than any device takes that is still at it. */
const PATIENCE = 2 * 60_000;

const beingRead = () => ({ status: 'processing', statusUpdatedAt: new Date() });

const newProcessingExpense = (photoRemoteId: string): RExpense => ({
  ...defaultExpense(),
  // A stand-in, until the receipt tells its own day.
  purchaseDate: new Date().toISOString().slice(0, 10),
  merchantName: `${staticIntl.formatMessage(appMessages.expenseTitle)} ${getAllExpenses().length + 1}`,
  photoRemoteId,
  ocr: beingRead(),
});

/** The attempt that is under way for an expense; a newer one takes its place. */
const attempts = new Map<string, object>();

const getIfBeingRead = (remoteId: string) => {
  const expense = getExpenseByRemoteId(remoteId);
  return expense && !expense.deleted && isBeingRead(expense) ? expense : undefined;
};

/** Whatever became of the receipt meanwhile stays. */
async function convertToFailedExpense(remoteId: string, errorMessage?: string): Promise<void> {
  const expense = getIfBeingRead(remoteId);
  if (!expense) return;
  const now = new Date();
  const ocr = { errorMessage, status: 'failed', statusUpdatedAt: now };
  await saveExpense({ ...expense, ocr, updated: now });
}

/** Brings a stored receipt to the backend and has it read there. Ends well or with the expense marked as failed. */
async function readReceipt(
  { remoteId, photoRemoteId }: RExpense,
  track: (expense: RExpense) => void,
  budget?: number,
): Promise<void> {
  const attempt = {};
  attempts.set(remoteId, attempt);
  const { generation } = realm();
  const getIfWanted = () =>
    realm().generation === generation && attempts.get(remoteId) === attempt
      ? getIfBeingRead(remoteId)
      : undefined;
  let isAccepted = false;

  const steps = [
    async () => {
      const photo = getPhotoByRemoteId(photoRemoteId);
      if (!photo) return;
      // On the move, the second attempt often goes through.
      await ensureRealmPhotoIsInCorrectState(photo).catch(() =>
        ensureRealmPhotoIsInCorrectState(photo),
      );
    },
    () => syncDespiteLostAnswer(syncStore),
    async (expense: RExpense) => {
      track(expense);
      await receiptOCR(remoteId, photoRemoteId ?? '', authStore.sessionToken);
      isAccepted = true;
    },
    () => syncDespiteLostAnswer(syncStore),
  ];
  const takeSteps = async () => {
    for (const step of steps) {
      // Deleted, tried anew, given up or signed out meanwhile: nothing of it may go on.
      const expense = getIfWanted();
      if (!expense) return;
      await step(expense);
    }
  };
  try {
    await withTimeout(takeSteps(), budget);
  } catch (error) {
    // Perhaps only the answer got lost, and the sync brings what was read.
    if (!isAccepted && isNetworkError(error)) {
      await withTimeout(syncStore.sync(), ARRIVAL_CALL).catch(() => undefined);
    }
    // Once the backend reads it, any later sync brings the result.
    if (!isAccepted && getIfWanted()) {
      await convertToFailedExpense(remoteId, asError(error).message);
    }
  } finally {
    if (attempts.get(remoteId) === attempt) attempts.delete(remoteId);
  }
}

/** Makes an expense of the photographed receipt at once, and fills it in when the backend has read it. */
export async function scanReceipt(photo: RPhoto): Promise<void> {
  // No sync is asked for: it would race the upload that follows.
  const { remoteId } = storePhoto(photo);
  const expense = await saveExpenseToRealm(newProcessingExpense(remoteId));
  // The name is only a stand-in, and no merchant's.
  const track = (scanned: RExpense) =>
    trackExpense({ ...scanned, merchantName: null }, 'new', 'scan receipt');
  await readReceipt(expense, track, SCAN_BUDGET);
}

export async function retryReading(remoteId: string): Promise<void> {
  const expense = getExpenseByRemoteId(remoteId);
  if (!expense || !getPhotoByRemoteId(expense.photoRemoteId)) return;
  await saveExpenseToRealm({ ...expense, ocr: beingRead(), updated: new Date() });
  await readReceipt(expense, retried => trackExpense(retried, 'retry', 'expense-list'));
}

/**
 * A receipt that was being read when the app was stopped or the user signed out would wait for ever. It has failed,
 * unless the backend, or another device that is at it, says otherwise.
 */
export async function failForgottenReadings(): Promise<void> {
  const { generation } = realm();
  const startedAt = Date.now();
  if (getExpensesBeingRead().length > 0) syncStore.syncFireAndForget();
  // After a login, this is also what brings the expenses.
  await when(() => syncStore.lastPullTimestamp >= startedAt);
  const forgotten = getExpensesBeingRead().filter(({ remoteId }) => !attempts.has(remoteId));
  if (forgotten.length === 0 || realm().generation !== generation) return;

  const ages = forgotten.map(({ ocr }) => startedAt - (ocr?.statusUpdatedAt.getTime() ?? 0));
  const youngest = Math.max(0, Math.min(...ages));
  if (youngest < PATIENCE) {
    await new Promise(resolve => setTimeout(resolve, PATIENCE - youngest));
    await syncStore.sync();
  }
  for (const { remoteId, ocr } of forgotten) {
    const since = getIfBeingRead(remoteId)?.ocr?.statusUpdatedAt.getTime();
    if (since === ocr?.statusUpdatedAt.getTime()) await convertToFailedExpense(remoteId);
  }
}
