/** The questions after a sign-up, each by its route name in the plain onboarding. */
export const OnboardingV2RouteName = {
  BUSINESS_DETAILS: 'BusinessDetails',
  BUSINESS_SIZE: 'BusinessSize',
  BUSINESS_REVENUE: 'BusinessRevenue',
  BUSINESS_LOGO: 'BusinessLogo',
  TEMPLATE: 'Template',
  PAYMENTS: 'Payments',
  COMPLETED: 'Completed',
} as const;
export type OnboardingV2RouteName =
  (typeof OnboardingV2RouteName)[keyof typeof OnboardingV2RouteName];

export const ONBOARDING_SCREEN_ORDER: readonly OnboardingV2RouteName[] = [
  'BusinessDetails',
  'BusinessSize',
  'BusinessRevenue',
  'BusinessLogo',
  'Template',
  'Completed',
];

export const ONBOARDING_PAYMENTS_SCREEN_ORDER: readonly OnboardingV2RouteName[] = [
  'BusinessDetails',
  'BusinessSize',
  'BusinessRevenue',
  'BusinessLogo',
  'Template',
  'Payments',
  'Completed',
];

/** Marks the same steps in the onboarding that offers online payments too. */
export const PAYMENTS_SUFFIX = 'WithPayments';

export const appendWithPayments = (step: string): string => `${step}${PAYMENTS_SUFFIX}`;
export const withoutSuffix = (routeName: string): string => routeName.replace(PAYMENTS_SUFFIX, '');

/** These steps bring a Continue button of their own. */
const withOwnButton: readonly string[] = ['BusinessLogo', 'Payments', 'Template', 'Completed'];
export const shouldHideFooterButton = (step: string): boolean => withOwnButton.includes(step);

export const OnboardingVersion = { V2: 'v2' } as const;
export type OnboardingVersion = (typeof OnboardingVersion)[keyof typeof OnboardingVersion];
export const getOnboardingVersion = (): OnboardingVersion => OnboardingVersion.V2;

/** "Welcome" and "v2" give "WelcomeV2". */
export const getVersionSpecificRoute = <Base extends string, Version extends OnboardingVersion>(
  base: Base,
  version: Version,
) => `${base}${version.toUpperCase()}` as `${Base}${Uppercase<Version>}`;

export const addRequiredLabel = (label: string): string => `${label}*`;
