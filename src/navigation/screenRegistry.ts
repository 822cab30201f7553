import { type ComponentType, useSyncExternalStore } from 'react';
import type { RouteName, ScreenOptions, ScreenProps } from './routes';

export type RegisteredScreen<Name extends RouteName> = {
  screen: ComponentType<ScreenProps<Name>>;
  /** The header. `{ headerShown: false }` for none. */
  options?: ScreenOptions<Name>;
};

type Registry = { [Name in RouteName]?: RegisteredScreen<Name> };

const registry: Registry = {};

let version = 0;
const listeners = new Set<() => void>();

/**
 * Hands screens to the navigators, which know them by route name only. Each area calls this once for all
 * its screens; those that come after the first navigator was drawn take their places in it.
 */
export function registerScreens(screens: Registry): void {
  Object.assign(registry, screens);
  version += 1;
  for (const listener of listeners) listener();
}

let documentForms: readonly RouteName[] = [];

/** Hands over the forms of a document, and gives them their places in its stacks. */
export function registerDocumentForms(forms: Registry): void {
  documentForms = Object.keys(forms) as RouteName[];
  registerScreens(forms);
}

export const registeredDocumentForms = (): readonly RouteName[] => documentForms;

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Draws a navigator again when more screens have come. */
export const useRegisteredScreens = (): number => useSyncExternalStore(subscribe, () => version);

export const registeredScreen = <Name extends RouteName>(name: Name): Registry[Name] =>
  registry[name];
