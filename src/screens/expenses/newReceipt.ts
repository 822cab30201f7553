import { AsyncStorageKeys } from '../../config/keys';
import { logError } from '../../diagnostics/logError';
import { keyValueStore } from '../../platform/keyValue';
import { getLostPicture } from '../../platform/photoPicker';
import { PICTURE_TAKEN } from '../../platform/receiptScanner';
import { onPictureTaken, openVeryfiLens } from './lens';
import { scanReceipt } from './scannedReceipts';

const { RECEIPT_BEING_TAKEN } = AsyncStorageKeys;
const ignored = () => undefined;

/** Makes an expense of the receipt that the user takes a picture of. */
export function scanNewReceipt(): void {
  keyValueStore.setItem(RECEIPT_BEING_TAKEN, 'true').catch(ignored);
  const forget = () => void keyValueStore.removeItem(RECEIPT_BEING_TAKEN).catch(ignored);
  void openVeryfiLens(onPictureTaken(scanReceipt), forget);
}

/** Android may end the app behind the camera for want of memory. The picture then waits for the next start. */
export async function scanLostReceipt(): Promise<void> {
  try {
    if (!(await keyValueStore.getItem(RECEIPT_BEING_TAKEN))) return;
    await keyValueStore.removeItem(RECEIPT_BEING_TAKEN);
    const lost = await getLostPicture();
    if (!lost) return;
    const { path, width, height } = lost;
    onPictureTaken(scanReceipt)({ msg: PICTURE_TAKEN, data: path, width, height });
  } catch (error) {
    void logError(error, 'photo');
  }
}
