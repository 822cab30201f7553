import { withTimeout } from '../../backend/withTimeout';
import { isFrontLoadOnboardingEnabled } from '../../stores/flagIdentity';
import {
  ONBOARDING_SCREEN_ORDER,
  PAYMENTS_SUFFIX,
  withoutSuffix,
} from '../onboarding/onboardingSteps';
import { getOnboardingLastPage } from '../onboarding/progress';

const NETWORK_PATIENCE = 3000;

type WelcomeParams = {
  screen: 'OnboardingV2' | 'OnboardingV2WithPayments';
  params?: { screen: string };
};

/** Where in the welcome stack a stored onboarding page is found; the first step when it is unknown. */
export function onboardingRoute(page: string): WelcomeParams {
  const hasPayments = page.endsWith(PAYMENTS_SUFFIX) || page === 'Payments';
  const isKnown = ONBOARDING_SCREEN_ORDER.some(step => step === withoutSuffix(page));
  return {
    screen: hasPayments ? 'OnboardingV2WithPayments' : 'OnboardingV2',
    ...(isKnown && { params: { screen: page } }),
  };
}

/** The onboarding from its first step. Which one needs the network; without an answer the plain one will do. */
export async function getNewOnboarding(): Promise<WelcomeParams> {
  const hasPayments = await withTimeout(isFrontLoadOnboardingEnabled(), NETWORK_PATIENCE).catch(
    () => false,
  );
  return { screen: hasPayments ? 'OnboardingV2WithPayments' : 'OnboardingV2' };
}

/** Parameters of "WelcomeV2" for a user who still has to finish their onboarding. */
export async function getOnboardingToResume(): Promise<WelcomeParams> {
  const lastPage = await getOnboardingLastPage();
  return lastPage ? onboardingRoute(lastPage) : getNewOnboarding();
}
