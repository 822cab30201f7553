import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { alertMessage, type AlertMessageOptions } from '../../../components/alerts';
import { useFlags } from '../../../diagnostics/flags';
import { appMessages, errorMessages } from '../../../i18n/messages';
import { navigateToSettings } from '../../../navigation/navigationService';

/** An app that has just started reads its flags a moment after the first screen. */
const FLAGS_COME_MS = 1000;

export const getBaseAlert = (intl: IntlShape): AlertMessageOptions => ({
  intl,
  title: intl.formatMessage(errorMessages.accessRestricted),
  message: intl.formatMessage(errorMessages.ineligibleForFeature),
  okMessage: intl.formatMessage(appMessages.continue),
  onPress: navigateToSettings,
});

/** Whether the programme is on. Says so, once, while it isn't and the user is looking. */
export function useTarnikAccess(): boolean {
  const intl = useIntl();
  const { enabled } = useFlags(['tarnik']).tarnik;
  const isFocused = useIsFocused();
  const latestIntl = useRef(intl);
  latestIntl.current = intl;
  useEffect(() => {
    if (enabled || !isFocused) return;
    const timer = setTimeout(() => alertMessage(getBaseAlert(latestIntl.current)), FLAGS_COME_MS);
    return () => clearTimeout(timer);
  }, [enabled, isFocused]);
  return enabled;
}
