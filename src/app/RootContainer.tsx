import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { KitHosts } from '../components/KitHosts';
import { onDatabaseTrouble } from '../models/database';
import { AppContainer } from './AppContainer';
import { GlobalDialogs } from './GlobalDialogs';
import { tellOfDatabaseTrouble } from './tellOfDatabaseTrouble';

export function RootContainer() {
  useEffect(() => onDatabaseTrouble(tellOfDatabaseTrouble), []);
  return (
    <>
      <StatusBar style="light" />
      <AppContainer />
      <GlobalDialogs />
      <KitHosts />
    </>
  );
}
