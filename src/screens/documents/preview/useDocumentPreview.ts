import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';
import { syncStore } from '../../../backend/sync/syncStore';
import { loadLocaleData } from '../../../i18n/localeData';
import { localeStore } from '../../../i18n/localeStore';
import { useResults } from '../../../models/database';
import { getPaymentsByInvoiceRemoteId } from '../../../models/documents/payments';
import { arePhotosSynced } from '../../../backend/sync/arePhotosSynced';
import { getAllSettings, getSettingsRealmResults } from '../../../models/settings';
import { onNetworkState } from '../../../platform/networkState';
import type { DocumentEditor } from '../../editor/document/DocumentEditor';
import { DocumentPreview } from './DocumentPreview';
import { documentToHTML, getPaymentOptions, getPreviewHTML } from './getPreviewHTML';

async function draw(editor: DocumentEditor): Promise<string> {
  const { invoice } = editor;
  const { locale } = localeStore;
  await loadLocaleData(locale);
  const options = { locale, ...getPaymentOptions(invoice) };
  // Looking at a new document stores nothing and uses up no number.
  return (await getPreviewHTML(invoice.remoteId, options)) ?? documentToHTML(invoice, options);
}

const previewOf = (editor: DocumentEditor) =>
  new DocumentPreview({
    settled: editor.settled,
    contents: () => JSON.stringify([editor.invoice, getAllSettings()]),
    arePhotosSynced: () => arePhotosSynced(editor.invoice),
    sync: () => syncStore.sync(),
    draw: () => draw(editor),
  });

/** The page of the open document. While another tab shows, it rests: typing there mustn't wait for it. */
export function useDocumentPreview(editor: DocumentEditor) {
  const isFocused = useIsFocused();
  const [preview] = useState(() => previewOf(editor));
  const state = useSyncExternalStore(preview.subscribe, preview.getState, preview.getState);

  const { invoice } = editor;
  const settings = useResults(getSettingsRealmResults(), isFocused);
  useEffect(() => {
    if (isFocused) void preview.maybeReload();
  }, [preview, isFocused, invoice, settings]);

  const payments = useResults(getPaymentsByInvoiceRemoteId(invoice.remoteId), isFocused);
  const drawnPayments = useRef(payments);
  useEffect(() => {
    if (drawnPayments.current === payments) return;
    drawnPayments.current = payments;
    preview.handlePaymentsChange();
  }, [preview, payments]);

  useEffect(() => {
    const stopListening = onNetworkState(isConnected => isConnected && preview.tryAgain());
    const subscription = AppState.addEventListener(
      'change',
      state => state === 'active' && preview.tryAgain(),
    );
    return () => {
      stopListening();
      subscription.remove();
    };
  }, [preview]);
  return { preview, ...state };
}
