import {
  readScannerCredentials,
  requestEncryptedCredentials,
} from '../../backend/encryptedCredentials';
import { copyLocalPhotoToPhotoDirectory, getPhotoPath } from '../../backend/photoFiles';
import { alertError } from '../../components/alerts';
import { optimizeAndSavePhoto, pickPicture } from '../../components/photos/photoCapture';
import { Env } from '../../config/env';
import { logError } from '../../diagnostics/logError';
import { PhotoTypes } from '../../domain/docTypes';
import { staticIntl } from '../../i18n/staticIntl';
import { type RPhoto, realm } from '../../models/database';
import { defaultPhoto } from '../../models/photos';
import { files } from '../../platform/files';
import {
  PICTURE_TAKEN,
  pictureScanner,
  type ReceiptScanner,
  receiptScannerSdk,
  type ScannerEvent,
  type ScannerSubscription,
} from '../../platform/receiptScanner';

export const VERYFI_ERRORS = {
  GENERIC: 'Could not initiate the camera. Please try again later.',
  NOT_AVAILABLE_OFFLINE:
    'Receipt scanning is not available offline. Please establish a connection and retry.',
  PROCESSING: 'There was a problem processing the photo. Please try again later.',
} as const;

const settings = {
  autoDocDetectionAndCropIsOn: true,
  autoLightDetectionIsOn: false,
  backupDocsToGallery: false,
  blurDetectionIsOn: true,
  // The backend reads the receipt.
  dataExtractionEngine: 'none',
  documentTypes: ['long_receipt', 'receipt'],
  moreMenuIsOn: false,
  moreSettingsMenuIsOn: false,
  multipleDocumentsIsOn: false,
  showDocumentTypes: true,
  stitchIsOn: false,
  stitchedPDFPixelDensityMultiplier: 2,
  originalImageMaxSize: 2,
};

async function getCredentials() {
  const stored = await readScannerCredentials();
  if (stored) return stored;
  try {
    await requestEncryptedCredentials();
  } catch {
    throw new Error(VERYFI_ERRORS.NOT_AVAILABLE_OFFLINE);
  }
  const fetched = await readScannerCredentials();
  if (!fetched) throw new Error(VERYFI_ERRORS.GENERIC);
  return fetched;
}

/** Makes the outside scanner ready. Its failures are told to the user as they are. */
export async function initVeryfiLens(): Promise<void> {
  const { clientId, username, apiKey } = await getCredentials();
  const credentials = { url: Env.VERYFI_URL, clientId, userName: username, apiKey };
  const isReady = await new Promise<boolean>(resolve =>
    receiptScannerSdk.current.configureWithCredentials(credentials, settings, resolve),
  );
  if (!isReady) throw new Error(VERYFI_ERRORS.GENERIC);
}

type LensHandler = (event: ScannerEvent) => void;

export const addLensEventListeners = (emitter: ReceiptScanner, handler: LensHandler) => ({
  verifyLensUpdateSubscription: emitter.addListener('onVeryfiLensUpdate', handler),
  verifyLensErrorSubscription: emitter.addListener('onVeryfiLensError', handler),
});

export const addLensCloseListener = (emitter: ReceiptScanner, handler: () => void) =>
  emitter.addListener('onVeryfiLensClose', handler);

export const removeLensEventListeners = (subscriptions: readonly ScannerSubscription[]) => {
  for (const subscription of subscriptions) subscription.remove();
};

const ownScanner = pictureScanner(pickPicture);

let isOpen = false;
let listening: ScannerSubscription[] = [];

/**
 * Opens the scanner, unless it is open. Whoever opened it last hears of its pictures, also of one that is ready only
 * after the scanner has closed and the user has gone on to another screen.
 */
export async function openVeryfiLens(onEvent: LensHandler, onClose?: () => void): Promise<void> {
  if (isOpen) return;
  isOpen = true;
  try {
    const isConnected = receiptScannerSdk.connected;
    const scanner = isConnected ? receiptScannerSdk.current : ownScanner;
    if (isConnected) await initVeryfiLens();
    removeLensEventListeners(listening);
    listening = [
      ...Object.values(addLensEventListeners(scanner, onEvent)),
      addLensCloseListener(scanner, () => {
        isOpen = false;
        onClose?.();
      }),
    ];
    scanner.showCamera();
  } catch (error) {
    isOpen = false;
    onClose?.();
    alertError(error, staticIntl);
  }
}

const alertProcessing = () => alertError(new Error(VERYFI_ERRORS.PROCESSING), staticIntl);

export function handleLensError(event: ScannerEvent): void {
  const { package_id, status, msg, data, document_type, error, exception } = event;
  if (!error && !exception) return;
  const meta = { package_id, status, msg, data, document_type, error };
  void logError(new Error(exception ?? String(error)), 'veryfi-lens', meta);
  alertProcessing();
}

/** Keeps the picture in a file of the app's own. The record isn't stored; the caller does that. */
async function getPhoto({ data: path = '', width, height }: ScannerEvent): Promise<RPhoto> {
  if (width !== undefined && height !== undefined) {
    return optimizeAndSavePhoto(null, { path, width, height }, PhotoTypes.EXPENSE);
  }
  const fileName = await copyLocalPhotoToPhotoDirectory(path);
  const md5 = await files.md5(getPhotoPath(fileName));
  return { ...defaultPhoto(), fileName, md5, type: PhotoTypes.EXPENSE };
}

/** Listens to the scanner for a screen: hands on the pictures, and tells the user of what fails. */
export function onPictureTaken(keep: (photo: RPhoto) => Promise<unknown>): LensHandler {
  const { generation } = realm();
  const handle = async (event: ScannerEvent) => {
    if (event.status === 'error') return handleLensError(event);
    if (event.msg !== PICTURE_TAKEN || !event.data) return undefined;
    try {
      const photo = await getPhoto(event);
      // After a log-out the records are another account's.
      if (realm().generation === generation) await keep(photo);
    } catch (error) {
      void logError(error, 'veryfi-lens');
      alertProcessing();
    }
    return undefined;
  };
  return event => void handle(event);
}
