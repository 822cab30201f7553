import '../screens/auth';
import '../screens/onboarding';
import { registerDocumentScreens } from '../screens/documents/register';
import { registerEditorScreens } from '../screens/editor/register';
import { registerSettingsScreens } from '../screens/settings/register';

// Importing an area, or calling what it exports, hands its screens to the navigators.
registerDocumentScreens();
registerEditorScreens();
registerSettingsScreens();
