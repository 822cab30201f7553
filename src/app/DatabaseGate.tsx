import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { logError } from '../diagnostics/logError';
import { storageMessages } from '../i18n/messages/storageMessages';
import { staticIntl } from '../i18n/staticIntl';
import { prepareDatabase } from '../models/database';
import { files } from '../platform/files';
import { hideStartPicture } from '../platform/startPicture';

type State = 'opening' | 'open' | 'failed';

interface Props {
  onReady(): Promise<void>;
  children: ReactNode;
}

/** Screens read records as they draw, so nothing is drawn before the records can be read. */
export function DatabaseGate({ onReady, children }: Props) {
  const [state, setState] = useState<State>('opening');

  useEffect(() => {
    Promise.all([prepareDatabase(), files.prepare()])
      .then(onReady)
      .then(() => setState('open'))
      .catch(error => {
        void logError(error, 'realm');
        setState('failed');
      });
  }, [onReady]);

  useEffect(() => {
    if (state !== 'opening') hideStartPicture();
  }, [state]);

  if (state === 'open') return children;
  if (state === 'opening') return null;
  return (
    <View style={styles.page}>
      <Text accessibilityRole="alert" style={styles.text}>
        {staticIntl.formatMessage(storageMessages.unavailable)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  text: { fontSize: 17, textAlign: 'center' },
});
