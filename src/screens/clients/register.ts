import { registerScreens } from '../../navigation/screenRegistry';
import { ClientListScreen, clientListNavigationOptions } from './ClientListScreen';
import { ClientScreen, clientNavigationOptions } from './ClientScreen';
import { ClientSelectionScreen, clientSelectionNavigationOptions } from './ClientSelectionScreen';
import {
  ClientStatementScreen,
  clientStatementNavigationOptions,
} from './statement/ClientStatementScreen';

export const registerClientScreens = (): void =>
  registerScreens({
    ClientListScreen: { screen: ClientListScreen, options: clientListNavigationOptions },
    ClientScreen: { screen: ClientScreen, options: clientNavigationOptions },
    ClientSelectionScreen: {
      screen: ClientSelectionScreen,
      options: clientSelectionNavigationOptions,
    },
    ClientStatementScreen: {
      screen: ClientStatementScreen,
      options: clientStatementNavigationOptions,
    },
  });
