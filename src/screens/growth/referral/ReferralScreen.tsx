/*
 * Asks on mount whether the user may take part, shows a loader until that is known, then draws the
 * link and the history with the result. A refusal and a failed check end alike: an alert comes up
 * whose button leads to the settings, and both sections are drawn as for an ineligible user.
 */
import { useEffect, useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { alertMessage } from '../../../components/alerts';
import { LoaderOverlay } from '../../../components/banners';
import { HeaderBackButton } from '../../../components/buttons';
import { ScreenBackground, ScreenScrollView, Spacer } from '../../../components/containers';
import { logError } from '../../../diagnostics/logError';
import { alertMessages, settingsMessages } from '../../../i18n/messages';
import { staticIntl } from '../../../i18n/staticIntl';
import { navigateToSettings } from '../../../navigation/navigationService';
import type { ScreenOptions, ScreenProps } from '../../../navigation/routes';
import { trackAdvocateAction, trackReferEarnSettingClick } from './advocateEvents';
import { ReferralHistory } from './ReferralHistory';
import { fetchReferralEligibility } from './referralService';
import { ReferralShare } from './ReferralShare';

type Props = ScreenProps<'ReferralScreen'>;

/**
 * Runs outside any component, where hooks can't be used, so the title comes from `staticIntl`. The
 * built-in back button is hidden because `headerLeft` draws its own.
 */
export const defaultReferralNavigationOptions: ScreenOptions<'ReferralScreen'> = ({
  navigation,
}: Props) => ({
  title: staticIntl.formatMessage(settingsMessages.referAndEarn),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton accessibilityLabel="Refer & Earn back" onPress={() => navigation.goBack()} />
  ),
});

const alertIneligible = (intl: IntlShape) =>
  alertMessage({
    intl,
    title: intl.formatMessage(alertMessages.referralIneligibleTitle),
    message: intl.formatMessage(alertMessages.referralIneligibleBody),
    onPress: () => {
      void trackAdvocateAction('ineligible-dismiss');
      navigateToSettings();
    },
  });

/** Asks once whether the user may take part. Undefined until that is known. */
function useReferralEligibility(source: string | undefined): boolean | undefined {
  const intl = useIntl();
  const [isEligible, setEligible] = useState<boolean>();
  useEffect(() => {
    let isOpen = true;
    const check = async () => {
      // Stays false unless the service answers with exactly true, so an error or a missing field
      // counts as ineligible.
      let eligible = false;
      try {
        eligible = (await fetchReferralEligibility()).eligible === true;
        // Stands after the fetch within the `try`, so a failed check posts no event.
        if (isOpen && source === 'settings') void trackReferEarnSettingClick(eligible);
      } catch (error) {
        void logError(error, 'client');
      }
      // Who has gone on to other work must not be called back from it.
      if (!isOpen) return;
      if (!eligible) alertIneligible(intl);
      // Set for an ineligible user too, as this is what takes the loader away behind the alert.
      setEligible(eligible);
    };
    void check();
    return () => {
      isOpen = false;
    };
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return isEligible;
}

/** The user's referral link, and what it has earned. */
export function ReferralScreen({ route }: Props) {
  // The params may be absent, as when `AdvocateConsentModal` navigates here without any.
  const eligible = useReferralEligibility(route.params?.source);
  // Compared with undefined, because false is an answer too and must get past the loader. The
  // sections mount only after this, which `ReferralShare` relies on: it looks at `eligible` for
  // its request only once, on mount.
  if (eligible === undefined) return <LoaderOverlay />;
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <ReferralShare eligible={eligible} />
        <Spacer size={2} />
        <ReferralHistory eligible={eligible} />
      </ScreenScrollView>
    </ScreenBackground>
  );
}
