import { outsideSdk } from './outsideSdk';
import type { PickedImage } from './photoPicker';

export interface ScannerCredentials {
  url: string;
  clientId: string;
  userName: string;
  apiKey: string;
}

/** What the scanner reports. Each kind of event brings only some of these. */
export interface ScannerEvent {
  status?: string;
  msg?: string;
  /** Where the picture lies, when that is what it reports. */
  data?: string;
  exception?: string;
  error?: unknown;
  package_id?: string;
  document_type?: string;
  /** Told only where the picture is still as large as the camera made it. */
  width?: number;
  height?: number;
}

export type ScannerEventName = 'onVeryfiLensUpdate' | 'onVeryfiLensError' | 'onVeryfiLensClose';

export interface ScannerSubscription {
  /** Does nothing the second time. */
  remove(): void;
}

/** The camera screen of an outside kit, which finds the receipt in the picture and cuts it out. */
export interface ReceiptScanner {
  configureWithCredentials(
    credentials: ScannerCredentials,
    settings: Record<string, unknown>,
    callback: (isReady: boolean) => void,
  ): void;
  showCamera(): void;
  addListener(name: ScannerEventName, handler: (event: ScannerEvent) => void): ScannerSubscription;
}

export const PICTURE_TAKEN = 'img_original_path';

/** Does without the kit: receipts come from the phone's own camera or its pictures. */
export function pictureScanner(pick: () => Promise<PickedImage | undefined>): ReceiptScanner {
  const handlers = new Map<object, [ScannerEventName, (event: ScannerEvent) => void]>();
  const tell = (name: ScannerEventName, event: ScannerEvent = {}) => {
    for (const [wanted, handler] of handlers.values()) if (wanted === name) handler(event);
  };
  const pickAndTell = async () => {
    try {
      const picked = await pick();
      if (!picked) return;
      const { path, width, height } = picked;
      tell('onVeryfiLensUpdate', { msg: PICTURE_TAKEN, data: path, width, height });
    } catch (error) {
      tell('onVeryfiLensError', { status: 'error', exception: String(error) });
    } finally {
      tell('onVeryfiLensClose');
    }
  };
  return {
    configureWithCredentials: (_credentials, _settings, callback) => callback(true),
    showCamera: () => void pickAndTell(),
    addListener(name, handler) {
      const key = {};
      handlers.set(key, [name, handler]);
      return { remove: () => void handlers.delete(key) };
    },
  };
}

const missing = () => {
  throw new Error('No receipt scanner in this build');
};

export const receiptScannerSdk = outsideSdk<ReceiptScanner>({
  configureWithCredentials: missing,
  showCamera: missing,
  addListener: missing,
});
