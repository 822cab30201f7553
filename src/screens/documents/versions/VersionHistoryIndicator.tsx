import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useFlags } from '../../../diagnostics/flags';
import { dialogsStore } from '../../../stores/dialogsStore';

/** A red dot until the user has been told of version history. */
export const VersionHistoryIndicator = observer(() => {
  const { version_history } = useFlags(['version_history']);
  return version_history.enabled && !dialogsStore.hasShownVersionHistoryModal ? (
    <View style={styles.dot} />
  ) : null;
});

const styles = StyleSheet.create({
  dot: { margin: 6, width: 11, height: 11, borderRadius: 100, backgroundColor: 'red' },
});
