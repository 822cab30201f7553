import { createElement } from 'react';
import { LoaderOverlay } from '../../components/banners';
import { late } from '../../components/late';
import { registerScreens } from '../../navigation/screenRegistry';
import { onAccountLeft, onAccountRead } from '../../stores/accountEvents';
import { forgetTypedAnswers, readTypedAnswers } from './typedAnswers';
import { WelcomeScreen } from './WelcomeScreen';

const Waiting = () => createElement(LoaderOverlay);
const loadQuestions = () => import('./OnboardingScreen');
const OnboardingScreen = late(async () => (await loadQuestions()).OnboardingScreen, Waiting);
const OnboardingWithPaymentsScreen = late(
  async () => (await loadQuestions()).OnboardingWithPaymentsScreen,
  Waiting,
);

// Nobody swipes back out of the questions into the sign-up.
const options = { gestureEnabled: false };

export function registerOnboardingScreens(): void {
  onAccountRead(readTypedAnswers);
  onAccountLeft(forgetTypedAnswers);
  registerScreens({
    WelcomeV2: { screen: WelcomeScreen },
    OnboardingV2: { screen: OnboardingScreen, options },
    OnboardingV2WithPayments: { screen: OnboardingWithPaymentsScreen, options },
  });
}
