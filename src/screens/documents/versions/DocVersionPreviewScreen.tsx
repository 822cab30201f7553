import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { getDocVersion } from '../../../backend/versionHistory';
import { HeaderBackButton } from '../../../components/buttons';
import { LoadingBar, LoadingBarText, ScreenSafeBackground } from '../../../components/containers';
import { Html } from '../../../components/Html';
import { logError } from '../../../diagnostics/logError';
import type { DocTypes } from '../../../domain/docTypes';
import type { UniversalInvoice } from '../../../domain/universalInvoice';
import { dictionaries } from '../../../i18n/dictionaries';
import { loadLocaleData } from '../../../i18n/localeData';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import { getPaymentRecords } from '../../../models/documents/payments';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import type { ScreenProps } from '../../../navigation/routes';
import { Busy } from './Busy';
import { RestoreDocVersionButton } from './RestoreDocVersionButton';

type Props = ScreenProps<'DocVersionPreviewScreen'>;

export const docVersionScreenNavigationOptions = ({ navigation, route }: Props) => ({
  title: route.params.createdAt,
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel="DocVersion back"
      testID="DocVersion back"
      onPress={() => navigation.goBack()}
    />
  ),
});

async function drawPage(document: UniversalInvoice, invoiceRemoteId: string) {
  const { locale } = localeStore;
  await loadLocaleData(locale);
  const { universalInvoiceToHTML } = await import('../../../renderer');
  // Payments belong to the document, not to one of its versions: those inside it, and records.
  const { payments = document.payments } = getInvoiceByRemoteId(invoiceRemoteId) ?? {};
  return universalInvoiceToHTML({
    invoice: { ...document, payments },
    payments: getPaymentRecords(invoiceRemoteId),
    dictionary: dictionaries[locale],
  });
}

async function loadPage({ versionId, invoiceRemoteId }: Props['route']['params']) {
  // Without a network, or for a version that is gone, the service gives none. Only a page that can't be drawn is a fault.
  const { document } = await getDocVersion({ versionId, invoiceRemoteId });
  if (!document) return { html: '' };
  const html = await drawPage(document, invoiceRemoteId).catch((error: unknown) => {
    void logError(error, 'preview');
    throw error;
  });
  return { html, docType: document.docType as DocTypes, payments: document.payments ?? [] };
}

/** A stored version of a document as its client would have seen it. */
export function DocVersionPreviewScreen({ route: { params } }: Props) {
  const { formatMessage } = useIntl();
  const { versionId, invoiceRemoteId } = params;
  const [isLoading, setLoading] = useState(true);
  const [hasWebError, setWebError] = useState(false);
  const { data, isError, isFetching } = useQuery({
    queryKey: ['docVersion', `/${versionId}/${invoiceRemoteId}`],
    queryFn: () => loadPage(params),
    // Being offline is said at once, and what was paid meanwhile shows.
    retry: false,
    networkMode: 'always',
    gcTime: 0,
    refetchOnWindowFocus: false,
    refetchOnReconnect: query => query.state.status === 'error',
  });

  return (
    <ScreenSafeBackground accessibilityLabel="Doc version preview">
      <Html
        testID="docVersionPreviewWebView"
        accessibilityLabel={formatMessage(invoiceMessages.preview)}
        html={isFetching ? '' : (data?.html ?? '')}
        hasLinks
        onLoadEnd={() => setLoading(false)}
        onError={error => {
          void logError(error, 'preview');
          setWebError(true);
        }}
        style={styles.page}
      />
      {hasWebError || isError ? (
        <LoadingBar style={styles.untouchable}>
          <LoadingBarText testID="errorDisplay">
            {formatMessage(invoiceMessages.previewError)}
          </LoadingBarText>
        </LoadingBar>
      ) : null}
      {isFetching || (isLoading && !isError) ? <Busy /> : null}
      {typeof data?.docType === 'number' && !isFetching ? (
        <RestoreDocVersionButton
          docType={data.docType}
          versionPayments={data.payments}
          versionId={versionId}
          invoiceRemoteId={invoiceRemoteId}
        />
      ) : null}
    </ScreenSafeBackground>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, marginBottom: -1 },
  untouchable: { pointerEvents: 'none' },
});
