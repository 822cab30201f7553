import type { ComponentType } from 'react';
import type { RouteName, ScreenOptions, ScreenProps } from './routes';

export type RegisteredScreen<Name extends RouteName> = {
  screen: ComponentType<ScreenProps<Name>>;
  /** The header. `{ headerShown: false }` for none. */
  options?: ScreenOptions<Name>;
};

type Registry = { [Name in RouteName]?: RegisteredScreen<Name> };

const registry: Registry = {};

/**
 * Hands screens to the navigators, which know them by route name only. Each area calls this once for all
 * its screens; the start-up has them all do so before the first navigator is drawn.
 */
export function registerScreens(screens: Registry): void {
  Object.assign(registry, screens);
}

export const registeredScreen = <Name extends RouteName>(name: Name): Registry[Name] =>
  registry[name];
