import { StatusBar } from 'expo-status-bar';
import { type ComponentType, lazy, Suspense, useEffect } from 'react';
import { KitHosts } from '../components/KitHosts';
import { onDatabaseTrouble } from '../models/database';
import { Env } from '../config/env';
import { DevTools } from '../screens/settings/debug/DevTools';
import { AppContainer } from './AppContainer';
import { GlobalDialogs } from './GlobalDialogs';
import { tellOfDatabaseTrouble } from './tellOfDatabaseTrouble';

/** In development these words after the address show every piece of an area instead of the app. */
const galleries: Partial<Record<string, () => Promise<ComponentType>>> = __DEV__
  ? {
      '#gallery': async () => (await import('../components/gallery/Gallery')).Gallery,
      '#payments-gallery': async () =>
        (await import('../screens/payments/gallery/PaymentsGallery')).PaymentsGallery,
    }
  : {};
const wanted = galleries[globalThis.location?.hash ?? ''];
const Gallery = wanted ? lazy(async () => ({ default: await wanted() })) : undefined;

export function RootContainer() {
  useEffect(() => onDatabaseTrouble(tellOfDatabaseTrouble), []);
  if (Gallery) {
    return (
      <Suspense fallback={null}>
        <Gallery />
      </Suspense>
    );
  }
  return (
    <>
      <StatusBar style="light" />
      <AppContainer />
      {Env.IS_STAGING ? <DevTools /> : null}
      <GlobalDialogs />
      <KitHosts />
    </>
  );
}
