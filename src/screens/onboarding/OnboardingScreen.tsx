import { getFocusedRouteNameFromRoute, useNavigationState } from '@react-navigation/native';
import { type ReactNode, useEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard, StyleSheet, View } from 'react-native';
import { LoaderOverlay } from '../../components/banners';
import { WhiteScreenBackground } from '../../components/containers';
import { unwatched, useForm } from '../../components/form';
import { localeStore } from '../../i18n/localeStore';
import type { ScreenProps } from '../../navigation/routes';
import { createTopTabBarNavigator } from '../../navigation/topTabs';
import { DOUBLE_TAP } from '../../platform/doubleTap';
import { app } from '../../stores/appStore';
import { debounceWhileAwaiting } from './debounceWhileAwaiting';
import { handleOnboardingFinish } from './handleOnboardingFinish';
import { OnboardingFooter } from './OnboardingFooter';
import {
  getInitialValues,
  getValidationSchema,
  isRequiredInputGiven,
  type OnboardingForm,
  type OnboardingValues,
} from './onboardingForm';
import {
  appendWithPayments,
  ONBOARDING_PAYMENTS_SCREEN_ORDER,
  ONBOARDING_SCREEN_ORDER,
  type OnboardingV2RouteName,
  shouldHideFooterButton,
  withoutSuffix,
} from './onboardingSteps';
import { setOnboardingLastPage } from './progress';
import { saveScreenSettings } from './saveScreenSettings';
import { BusinessDetailsScreen } from './steps/BusinessDetailsScreen';
import { BusinessRevenueScreen } from './steps/BusinessRevenueScreen';
import { BusinessSizeScreen } from './steps/BusinessSizeScreen';
import { CompleteScreen } from './steps/CompleteScreen';
import { LogoScreen } from './steps/LogoScreen';
import { PaymentsStep } from './steps/PaymentsStep';
import type { StepProps } from './steps/stepProps';
import { TemplateScreen } from './steps/TemplateScreen';
import { keepTypedAnswers } from './typedAnswers';

/** A step without a screen is left out of the series. */
const stepScreens: Partial<Record<OnboardingV2RouteName, (props: StepProps) => ReactNode>> = {
  BusinessDetails: BusinessDetailsScreen,
  BusinessSize: BusinessSizeScreen,
  BusinessRevenue: BusinessRevenueScreen,
  BusinessLogo: LogoScreen,
  Template: TemplateScreen,
  Payments: PaymentsStep,
  Completed: CompleteScreen,
};

interface StepFooterProps {
  form: OnboardingForm;
  steps: readonly string[];
  step: string;
  onContinue: () => void;
}

/** Draws again when the step's answers become complete, not with every letter. */
function StepFooter({ form, steps, step, onContinue }: StepFooterProps) {
  const isReady = useSyncExternalStore(form.subscribe, () => isRequiredInputGiven(form, step));
  return (
    <OnboardingFooter
      routeLength={steps.length - 1}
      currentRouteIndex={steps.indexOf(step)}
      continueDisabled={!isReady}
      shouldHideContinueButton={shouldHideFooterButton(step)}
      onContinue={onContinue}
    />
  );
}

function useOnboardingForm(): OnboardingForm {
  const intl = useIntl();
  const [initialValues] = useState(() => getInitialValues(localeStore.countryCode));
  const schema = useMemo(() => getValidationSchema(intl), [intl]);
  const form = unwatched(
    useForm<OnboardingValues>({ initialValues, schema, onSubmit: () => undefined }),
  );
  useEffect(() => {
    // Asked at sign-up, and not again here: the finish reports the answer once more.
    void app.getSignUpConsent().then(isGiven => form.setFieldValue('accountConsent', isGiven));
    return form.subscribe(() => keepTypedAnswers(form));
  }, [form]);
  return form;
}

type HostRoute = 'OnboardingV2' | 'OnboardingV2WithPayments';

/** The screen that leads through a series of steps, one page each, which all fill one form. */
function createHost<Name extends HostRoute>(
  order: readonly OnboardingV2RouteName[],
  withPayments: boolean,
) {
  const steps = order.filter(step => stepScreens[step]);
  const routeOf = (step: string) => (withPayments ? appendWithPayments(step) : step);
  const StepPager = createTopTabBarNavigator<StepProps>(
    Object.fromEntries(steps.map(step => [routeOf(step), stepScreens[step]!])),
    { tabBarComponent: () => null, swipeEnabled: false, lazyPlaceholder: () => <LoaderOverlay /> },
  );

  return function OnboardingHost({ navigation, route }: ScreenProps<Name>) {
    const intl = useIntl();
    const form = useOnboardingForm();
    const shownRoute = useNavigationState(({ routes }) => {
      const own = routes.find(({ key }) => key === route.key);
      return own && getFocusedRouteNameFromRoute(own);
    });
    const step = withoutSuffix(shownRoute ?? routeOf(steps[0]!));

    const latest = useRef({ step, intl, app });
    latest.current = { step, intl, app };

    const [screenProps] = useState((): StepProps => {
      const goOn = async () => {
        Keyboard.dismiss();
        // Read before anything is waited for: a second tap must lead to the same step as the first.
        const { step: current } = latest.current;
        const next = steps[steps.indexOf(current as OnboardingV2RouteName) + 1];
        await setOnboardingLastPage(current, withPayments);
        await saveScreenSettings(form, current);
        // The pager follows its parent's parameters.
        if (next) navigation.setParams({ screen: routeOf(next) } as never);
      };
      let lastTap = 0;
      const tapContinue = () => {
        const now = Date.now();
        const isDoubleTap = now - lastTap < DOUBLE_TAP;
        lastTap = now;
        // The next step may be there already, with answers from an earlier visit and its button in the same place.
        if (!isDoubleTap) void goOn();
      };
      const finish = debounceWhileAwaiting((destination: string) =>
        handleOnboardingFinish({ navigation, ...latest.current }, form, destination),
      );
      return {
        form,
        onContinue: tapContinue,
        onFinished: destination => void finish(destination),
      };
    });

    useEffect(() => {
      // The browser's back button would lead to the sign-up of an account that exists by now.
      navigation.setParams({ onBack: () => undefined } as never);
    }, [navigation]);

    return (
      <WhiteScreenBackground edges={[]}>
        <View style={styles.pager}>
          <StepPager screenProps={screenProps} />
        </View>
        {step === steps.at(-1) ? null : (
          <StepFooter form={form} steps={steps} step={step} onContinue={screenProps.onContinue} />
        )}
      </WhiteScreenBackground>
    );
  };
}

export const OnboardingScreen = createHost<'OnboardingV2'>(ONBOARDING_SCREEN_ORDER, false);
export const OnboardingWithPaymentsScreen = createHost<'OnboardingV2WithPayments'>(
  ONBOARDING_PAYMENTS_SCREEN_ORDER,
  true,
);

const styles = StyleSheet.create({ pager: { flex: 1 } });
