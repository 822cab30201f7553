import { isFrontLoadOnboardingEnabled } from '../../diagnostics/flagIdentity';
import { getOnboardingLastPage } from '../onboarding/progress';

const PAYMENTS_SUFFIX = 'WithPayments';

const steps = [
  'BusinessDetails',
  'BusinessSize',
  'BusinessRevenue',
  'BusinessLogo',
  'Template',
  'Completed',
];

type WelcomeParams = {
  screen: 'OnboardingV2' | 'OnboardingV2WithPayments';
  params?: { screen: string };
};

/** Where in the welcome stack a stored onboarding page is found; the first step when it is unknown. */
export function onboardingRoute(page: string): WelcomeParams {
  const hasPayments = page.endsWith(PAYMENTS_SUFFIX) || page === 'Payments';
  const step = page.replace(PAYMENTS_SUFFIX, '');
  return {
    screen: hasPayments ? 'OnboardingV2WithPayments' : 'OnboardingV2',
    ...(steps.includes(step) && { params: { screen: page } }),
  };
}

/** Parameters of "WelcomeV2" for a user who still has to finish their onboarding. */
export async function getOnboardingToResume(): Promise<WelcomeParams> {
  const lastPage = await getOnboardingLastPage();
  if (lastPage) return onboardingRoute(lastPage);
  // Needs the network; without an answer the plain onboarding will do.
  const hasPayments = await isFrontLoadOnboardingEnabled().catch(() => false);
  return onboardingRoute(hasPayments ? 'OnboardingV2WithPayments' : 'OnboardingV2');
}
