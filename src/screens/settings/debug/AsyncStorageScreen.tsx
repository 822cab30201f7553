import { useEffect, useState } from 'react';
import { maskedEntry } from '../../../backend/dumps';
import { showAlert } from '../../../components/alerts';
import { ScreenBackground, ScreenScrollView } from '../../../components/containers';
import { Row, Section } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { keyValueStore } from '../../../platform/keyValue';
import { DebugSearch } from './DebugSearch';
import { debugHeader } from './debugHeader';

export const AsyncStorageNavigationOptions = debugHeader({
  title: 'Async Storage',
  backLabel: 'Async storage back',
});

async function loadStorageValues() {
  return (await keyValueStore.multiGet(await keyValueStore.getAllKeys())).map(maskedEntry);
}

/** Every entry of the key-value store. Secrets show enough to be told apart, and no more. */
export function AsyncStorageScreen() {
  const [entries, setEntries] = useState<Awaited<ReturnType<typeof loadStorageValues>>>([]);
  const [filter, setFilter] = useState('');
  useEffect(() => {
    loadStorageValues().then(setEntries, (error: unknown) =>
      console.error('Error loading AsyncStorage:', error),
    );
  }, []);

  const remove = async (key: string) => {
    await keyValueStore.removeItem(key);
    setEntries(known => known.filter(entry => entry.key !== key));
  };
  const askToRemove = (key: string) =>
    showAlert({
      title: 'Remove Value',
      message: 'Are You Sure?',
      buttons: [
        { text: 'Cancel', style: 'cancel' },
        { text: 'OK', onPress: () => void remove(key) },
      ],
    });

  const shown = entries.filter(({ key }) => key.toLowerCase().includes(filter.toLowerCase()));
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <DebugSearch
          placeholder="Search Async Storage..."
          value={filter}
          onChangeText={setFilter}
        />
        <Section>
          {shown.map(({ key, value }, index) => (
            <Row
              key={key}
              clickable
              accessibilityLabel={`${key}:${value ?? 'null'}`}
              separator={index < shown.length - 1}
              onPress={() => askToRemove(key)}
              left={
                <>
                  <Text>{key}</Text>
                  <SecondaryText selectable style={{ maxWidth: '100%' }}>
                    {value ?? 'null'}
                  </SecondaryText>
                </>
              }
            />
          ))}
        </Section>
      </ScreenScrollView>
    </ScreenBackground>
  );
}
