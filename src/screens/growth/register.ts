import { refetchReferralHistorySeam } from '../../backend/sync/syncStore';
import { referAndEarnSeam } from '../../navigation/navigationService';
import { registerScreens } from '../../navigation/screenRegistry';
import { onAccountLeft } from '../../stores/accountEvents';
import { handleReferAndEarnNavigation } from './referral/referralProgramme';
import { defaultReferralNavigationOptions, ReferralScreen } from './referral/ReferralScreen';
import {
  clearInMemoryReferralLink,
  refetchReferralHistoryWithCache,
  removeCachedReferralHistory,
} from './referral/referralService';
import {
  TarnikLandingScreen,
  tarnikLandingScreenNavigationOptions,
} from './tarnik/TarnikLandingScreen';
import {
  TarnikWebviewScreen,
  tarnikWebviewScreenNavigationOptions,
} from './tarnik/TarnikWebviewScreen';

export function registerGrowthScreens(): void {
  registerScreens({
    ReferralScreen: { screen: ReferralScreen, options: defaultReferralNavigationOptions },
    TarnikLandingScreen: {
      screen: TarnikLandingScreen,
      options: tarnikLandingScreenNavigationOptions,
    },
    TarnikWebviewScreen: {
      screen: TarnikWebviewScreen,
      options: tarnikWebviewScreenNavigationOptions,
    },
  });
  referAndEarnSeam.bind(handleReferAndEarnNavigation);
  refetchReferralHistorySeam.bind(refetchReferralHistoryWithCache);
  onAccountLeft(removeCachedReferralHistory);
  onAccountLeft(clearInMemoryReferralLink);
}
