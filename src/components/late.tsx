import { type ComponentType, createElement, lazy, Suspense } from 'react';
import { Platform } from 'react-native';

const pause = (milliseconds: number) =>
  new Promise<void>(resolve => setTimeout(resolve, milliseconds));

/** Without a network a browser may not have the code yet: better late than never. */
export async function patiently<Result>(load: () => Promise<Result>): Promise<Result> {
  for (;;) {
    try {
      return await load();
    } catch (error) {
      if (Platform.OS !== 'web') throw error;
      await pause(2000);
    }
  }
}

/**
 * A component whose code a browser fetches when it is first shown, so that the app starts sooner; phones carry it.
 * Meanwhile `Meanwhile` stands in its place, with the same props.
 */
export function late<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile: ComponentType<Props> = () => null,
): ComponentType<Props> {
  const Late = lazy(async () => ({ default: await patiently(load) })) as ComponentType<Props>;
  return props => (
    <Suspense fallback={createElement(Meanwhile, props)}>{createElement(Late, props)}</Suspense>
  );
}
