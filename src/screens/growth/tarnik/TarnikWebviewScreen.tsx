import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { handleTarnikErrorAlerts } from '../../../backend/tarnikErrors';
import { ScreenSafeBackground } from '../../../components/containers';
import { TarnikBusy } from './TarnikBusy';
import { useGetTarnikEligibilityQuery } from './tarnikEligibility';
import { tarnikHeader } from './tarnikHeader';
import { TarnikWebView } from './TarnikWebView';
import { useTarnikAccess } from './useTarnikAccess';

export const tarnikWebviewScreenNavigationOptions = tarnikHeader('Tarnik webview back');

/** The rewards programme's own page. */
export function TarnikWebviewScreen() {
  const intl = useIntl();
  const latestIntl = useRef(intl);
  latestIntl.current = intl;
  const isFocused = useIsFocused();
  const hasAccess = useTarnikAccess();
  const { data, error } = useGetTarnikEligibilityQuery();
  useEffect(() => {
    if (error && isFocused) handleTarnikErrorAlerts(error, latestIntl.current);
  }, [error, isFocused]);

  if (error || !hasAccess) return null;
  return (
    <ScreenSafeBackground>
      {data?.url ? (
        <TarnikWebView url={data.url} script={data.script} />
      ) : (
        <TarnikBusy testID="tarnikWebviewScreenIndicator" />
      )}
    </ScreenSafeBackground>
  );
}
