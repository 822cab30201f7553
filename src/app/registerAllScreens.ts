import '../screens/auth';
import '../screens/onboarding';
import { registerClientScreens } from '../screens/clients/register';
import { registerDeliveryScreens } from '../screens/delivery/register';
import { registerDocumentScreens } from '../screens/documents/register';
import { registerEditorScreens } from '../screens/editor/register';
import { registerExpenseScreens } from '../screens/expenses/register';
import { registerItemScreens } from '../screens/items/register';
import { registerReportScreens } from '../screens/reports/register';
import { registerSettingsScreens } from '../screens/settings/register';

// Importing an area, or calling what it exports, hands its screens to the navigators.
registerClientScreens();
registerDeliveryScreens();
registerDocumentScreens();
registerEditorScreens();
registerExpenseScreens();
registerItemScreens();
registerReportScreens();
registerSettingsScreens();
