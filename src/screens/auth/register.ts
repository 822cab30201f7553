import { registerScreens } from '../../navigation/screenRegistry';
import { LoadingScreen } from './LoadingScreen';
import { LoginV2Screen } from './LoginV2Screen';
import { MigrationScreen } from './MigrationScreen';
import { ResetPasswordScreen } from './ResetPasswordScreen';
import { SignUpV2Screen } from './SignUpV2Screen';

const options = { headerShown: false };

export const registerAuthScreens = (): void =>
  registerScreens({
    Migration: { screen: MigrationScreen },
    Loading: { screen: LoadingScreen },
    LoginV2: { screen: LoginV2Screen, options },
    WelcomeLoginV2: { screen: LoginV2Screen, options },
    ResetPassword: { screen: ResetPasswordScreen, options },
    SignUpV2Screen: { screen: SignUpV2Screen, options },
    WelcomeSignUpV2: { screen: SignUpV2Screen, options },
  });
