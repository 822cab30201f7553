import { useEffect, useRef } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { alertMessage, type AlertMessageOptions } from '../../../components/alerts';
import { useFlags } from '../../../diagnostics/flags';
import { appMessages, errorMessages } from '../../../i18n/messages';
import { navigateToSettings } from '../../../navigation/navigationService';

export const getBaseAlert = (intl: IntlShape): AlertMessageOptions => ({
  intl,
  title: intl.formatMessage(errorMessages.accessRestricted),
  message: intl.formatMessage(errorMessages.ineligibleForFeature),
  okMessage: intl.formatMessage(appMessages.continue),
  onPress: navigateToSettings,
});

/** Whether the programme is on. Says so, once, while it isn't. */
export function useTarnikAccess(): boolean {
  const intl = useIntl();
  const { enabled } = useFlags(['tarnik']).tarnik;
  const latestIntl = useRef(intl);
  latestIntl.current = intl;
  useEffect(() => {
    if (!enabled) alertMessage(getBaseAlert(latestIntl.current));
  }, [enabled]);
  return enabled;
}
