import { registerScreens } from '../../navigation/screenRegistry';
import { ReportsScreen, reportsNavigationOptions } from './ReportsScreen';

export const registerReportScreens = (): void =>
  registerScreens({
    ReportsScreen: { screen: ReportsScreen, options: reportsNavigationOptions },
  });
