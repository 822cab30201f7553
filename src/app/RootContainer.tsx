import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { KitHosts } from '../components/KitHosts';
import { alertMessage } from '../components/alerts';
import { storageMessages } from '../i18n/messages/storageMessages';
import { staticIntl } from '../i18n/staticIntl';
import { type DatabaseTrouble, onDatabaseTrouble } from '../models/database';
import { AppContainer } from './AppContainer';
import { GlobalDialogs } from './GlobalDialogs';

const tellOfTrouble = (trouble: DatabaseTrouble) =>
  alertMessage({ message: staticIntl.formatMessage(storageMessages[trouble]), intl: staticIntl });

export function RootContainer() {
  useEffect(() => onDatabaseTrouble(tellOfTrouble), []);
  return (
    <>
      <StatusBar style="light" />
      <AppContainer />
      <GlobalDialogs />
      <KitHosts />
    </>
  );
}
