/** The part of the navigation kit's state records that is read here; nested ones may be partial. */
export type StateRecord = {
  readonly index?: number;
  readonly key?: string;
  readonly type?: string;
  readonly routeNames?: readonly string[];
  readonly routes: readonly RouteRecord[];
};

export type RouteRecord = {
  readonly key?: string;
  readonly name: string;
  readonly params?: object;
  readonly state?: StateRecord;
};

export const focusedRoute = (state: StateRecord): RouteRecord | undefined =>
  state.routes[state.index ?? 0];

/** The screen that shows. */
export function deepestRoute(state: StateRecord | undefined): RouteRecord | undefined {
  const route = state?.routes && focusedRoute(state);
  return (route?.state?.routes.length ? deepestRoute(route.state) : undefined) ?? route;
}

export const getRouteNameFromNavigationState = (state: StateRecord | undefined): string | null =>
  deepestRoute(state)?.name ?? null;

/** The route before the focused one in the navigator's order. */
export function getParentRoute(state: StateRecord): string | null {
  return state.routeNames?.[(state.index ?? 0) - 1] ?? null;
}

export function analyzeNavigationState(state: StateRecord): void {
  console.info('Current Navigation Depth:', (state.index ?? 0) + 1);
  console.info('Active Routes:', state.routeNames?.length ?? 0);
  console.info('Current Route:', getRouteNameFromNavigationState(state));
  console.info('Parent Route:', getParentRoute(state));
}
