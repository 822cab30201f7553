import { registerClientScreens } from '../screens/clients/register';
import { registerDeliveryScreens } from '../screens/delivery/register';
import { registerDesignScreens } from '../screens/designs/register';
import { registerDocumentScreens } from '../screens/documents/register';
import { registerEditorScreens } from '../screens/editor/register';
import { registerExpenseScreens } from '../screens/expenses/register';
import { registerGrowthScreens } from '../screens/growth/register';
import { registerItemScreens } from '../screens/items/register';
import { registerPaymentScreens } from '../screens/payments/register';
import { registerReportScreens } from '../screens/reports/register';
import { registerSettingsScreens } from '../screens/settings/register';

/** The screens that nobody sees before a tap. */
export function registerLaterScreens(): void {
  registerClientScreens();
  registerDeliveryScreens();
  registerDesignScreens();
  registerDocumentScreens();
  registerEditorScreens();
  registerExpenseScreens();
  registerGrowthScreens();
  registerItemScreens();
  registerPaymentScreens();
  registerReportScreens();
  registerSettingsScreens();
}
