import { ScreenBackgroundComponent } from './containers';

/** The root of a screen. */
export const ScreenBackground = ScreenBackgroundComponent;
