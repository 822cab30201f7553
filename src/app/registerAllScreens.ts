import '../screens/auth';
import '../screens/onboarding';
import { registerDocumentScreens } from '../screens/documents/register';

// Importing an area, or calling what it exports, hands its screens to the navigators.
registerDocumentScreens();
