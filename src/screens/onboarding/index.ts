import { registerScreens } from '../../navigation/screenRegistry';
import { provideEditorSections } from '../editor/lateSections';
import { InvoiceOnboarding } from './guide/InvoiceOnboarding';
import { OnboardingScreen, OnboardingWithPaymentsScreen } from './OnboardingScreen';
import { WelcomeScreen } from './WelcomeScreen';

// Nobody swipes back out of the questions into the sign-up.
const options = { gestureEnabled: false };

registerScreens({
  WelcomeV2: { screen: WelcomeScreen },
  OnboardingV2: { screen: OnboardingScreen, options },
  OnboardingV2WithPayments: { screen: OnboardingWithPaymentsScreen, options },
});
provideEditorSections({ InvoiceOnboarding });
