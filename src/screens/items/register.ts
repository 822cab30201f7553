import { registerScreens } from '../../navigation/screenRegistry';
import { ItemListScreen, itemListNavigationOptions } from './ItemListScreen';
import { ItemScreen, itemNavigationOptions } from './ItemScreen';

export const registerItemScreens = (): void =>
  registerScreens({
    ItemListScreen: { screen: ItemListScreen, options: itemListNavigationOptions },
    ItemScreen: { screen: ItemScreen, options: itemNavigationOptions },
  });
