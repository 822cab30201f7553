import { StatusBar } from 'expo-status-bar';
import { lazy, Suspense, useEffect } from 'react';
import { KitHosts } from '../components/KitHosts';
import { onDatabaseTrouble } from '../models/database';
import { AppContainer } from './AppContainer';
import { GlobalDialogs } from './GlobalDialogs';
import { tellOfDatabaseTrouble } from './tellOfDatabaseTrouble';

/** In development "#gallery" after the address shows every piece of the UI kit instead of the app. */
const Gallery =
  __DEV__ && globalThis.location?.hash === '#gallery'
    ? lazy(async () => ({ default: (await import('../components/gallery/Gallery')).Gallery }))
    : undefined;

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
      <GlobalDialogs />
      <KitHosts />
    </>
  );
}
