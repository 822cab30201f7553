import { useIsFocused } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { alertError } from '../../components/alerts';
import { LoaderOverlay } from '../../components/banners';
import { HeaderButton } from '../../components/buttons';
import { WhiteBackground } from '../../components/containers';
import { logError } from '../../diagnostics/logError';
import { trackButtonTap } from '../../diagnostics/trackEvent';
import { appMessages, errorMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { RInvoice, realm, useResults } from '../../models/database';
import type { ScreenProps } from '../../navigation/routes';
import { getSettingsButton } from '../../navigation/settingsButton';
import { supportsWebviewHttpErrors } from '../../platform/platformHelpers';
import { authStore } from '../../stores/authStore';
import { syncStore } from '../../backend/sync/syncStore';
import { ReportPage } from './ReportPage';
import { reportAddress } from './reportAddress';

type Props = ScreenProps<'ReportsScreen'>;

/** Refused for want of a valid session. */
const FORBIDDEN = 403;
/** How an old Android names the same: it knows no status. */
const FORBIDDEN_ON_OLD_ANDROID = -11;

export const reportsNavigationOptions = ({ navigation, route }: Props) => ({
  title: staticIntl.formatMessage(appMessages.reports),
  headerLeft: () => getSettingsButton(navigation),
  headerRight: () => (
    <HeaderButton
      iconName="refresh"
      accessibilityLabel="Refresh reports button"
      onPress={() => {
        void trackButtonTap({ text: 'refresh-reports' });
        route.params?.refresh?.();
      }}
    />
  ),
});

/** When the server last changed one of the documents that this device knows. */
function useNewestOnServer(isWatching: boolean): number | undefined {
  useResults(realm().all(RInvoice), isWatching);
  return realm().greatest('RInvoice', 'updatedAt')?.getTime();
}

/** The account's figures, on a page that the backend makes. */
export const ReportsScreen = observer(function ReportsScreen({ navigation, route }: Props) {
  const intl = useIntl();
  const { sessionToken } = authStore;
  const { tab, refresh } = route.params ?? {};
  const [isLoading, setIsLoading] = useState(true);
  const [loads, setLoads] = useState(0);

  useEffect(() => {
    // Coming here for another report replaces the parameters, this one included.
    if (!refresh) navigation.setParams({ refresh: () => setLoads(count => count + 1) });
  }, [navigation, refresh]);

  // The figures are of the moment when they were fetched.
  const isFocused = useIsFocused();
  const newest = useNewestOnServer(isFocused);
  useEffect(() => {
    if (isFocused) setLoads(count => count + 1);
  }, [isFocused, newest]);

  // A session that has ended shows in the sync, which then has the user log in again.
  const checkSession = () => void syncStore.sync().catch(() => undefined);

  const handleError = (code?: number) => {
    if (!supportsWebviewHttpErrors() && code === FORBIDDEN_ON_OLD_ANDROID) {
      checkSession();
      return;
    }
    const error = new Error(intl.formatMessage(errorMessages.cannotFetchReports));
    void logError(error, 'reports');
    // Whoever has gone on to other work hears of it on returning, when the page is loaded anew.
    if (isFocused) alertError(error, intl);
  };

  return (
    <WhiteBackground>
      {sessionToken && loads > 0 ? (
        <ReportPage
          key={loads}
          uri={reportAddress(sessionToken, tab)}
          title={intl.formatMessage(appMessages.reports)}
          onLoadStart={() => setIsLoading(true)}
          onLoadEnd={() => setIsLoading(false)}
          onHttpError={status => {
            if (status === FORBIDDEN) checkSession();
          }}
          onError={handleError}
        />
      ) : null}
      {isLoading ? <LoaderOverlay /> : null}
    </WhiteBackground>
  );
});
