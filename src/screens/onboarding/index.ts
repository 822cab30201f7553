import { registerScreens } from '../../navigation/screenRegistry';
import { WelcomeScreen } from './WelcomeScreen';

registerScreens({ WelcomeV2: { screen: WelcomeScreen } });
