import { registerScreens } from '../../../navigation/screenRegistry';
import { EstimatesListNavigator, InvoicesListNavigator } from './documentLists';

export const registerDocumentLists = (): void =>
  registerScreens({ InvoicesListNavigator, EstimatesListNavigator });
