import { type ComponentType, createElement, lazy, Suspense, useState } from 'react';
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

type Late<Props> = ComponentType<Props> & {
  /** Fetches the code before it is needed. */
  prepare(): void;
};

/**
 * A component whose code a browser fetches when it is first shown, so that the app starts sooner; phones carry it.
 * Meanwhile `Meanwhile` stands in its place, with the same props.
 */
export function late<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile: ComponentType<Props> = () => null,
): Late<Props> {
  let loaded: ComponentType<Props> | undefined;
  let loading: Promise<{ default: ComponentType<Props> }> | undefined;
  const loadOnce = () => {
    loading ??= patiently(load).then(component => ({ default: (loaded = component) }));
    return loading;
  };
  const Waiting = lazy(loadOnce) as ComponentType<Props>;

  function LateComponent(props: Props) {
    // React keeps a place that had to wait empty for some tenths of a second, so nothing waits that is here. What did
    // wait stays as it is, with all that it holds.
    const [Here] = useState(() => loaded);
    if (Here) return <Here {...props} />;
    return (
      <Suspense fallback={createElement(Meanwhile, props)}>
        {createElement(Waiting, props)}
      </Suspense>
    );
  }
  return Object.assign(LateComponent, {
    prepare: () => void loadOnce().catch(() => undefined),
  });
}
