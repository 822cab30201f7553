import { registerAuthScreens } from '../screens/auth/register';
import { registerClientScreens } from '../screens/clients/register';
import { registerDeliveryScreens } from '../screens/delivery/register';
import { registerDesignScreens } from '../screens/designs/register';
import { registerDocumentScreens } from '../screens/documents/register';
import { registerEditorScreens } from '../screens/editor/register';
import { registerExpenseScreens } from '../screens/expenses/register';
import { registerGrowthScreens } from '../screens/growth/register';
import { registerItemScreens } from '../screens/items/register';
import { registerOnboardingScreens } from '../screens/onboarding/register';
import { registerPaymentScreens } from '../screens/payments/register';
import { registerReportScreens } from '../screens/reports/register';
import { registerSettingsScreens } from '../screens/settings/register';

/** Hands the screens of every area to the navigators. */
export function registerAllScreens(): void {
  registerAuthScreens();
  registerClientScreens();
  registerDeliveryScreens();
  registerDesignScreens();
  registerDocumentScreens();
  registerEditorScreens();
  registerExpenseScreens();
  registerGrowthScreens();
  registerItemScreens();
  registerOnboardingScreens();
  registerPaymentScreens();
  registerReportScreens();
  registerSettingsScreens();
}
