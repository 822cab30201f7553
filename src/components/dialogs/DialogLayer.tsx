/*
 * Shows its children in a transparent native modal, centred unless a placement is given. A
 * pressable fills the layer behind them, so a press beside the content dismisses and one on the
 * content doesn't.
 */
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '../theme/theme';
import type { DialogLayerProps } from './DialogLayer.types';

/** Lays a dialog over everything else. */
export function DialogLayer({
  children,
  onDismiss,
  label,
  placement,
  isDimmed = true,
  testID,
}: DialogLayerProps) {
  const { background } = useTheme();
  // `visible` is constant, so the layer goes away when its parent stops rendering it; `onDismiss`
  // merely asks for that.
  return (
    <Modal
      visible
      transparent
      animationType="fade"
      statusBarTranslucent
      onRequestClose={() => onDismiss?.()}
    >
      <View
        accessibilityViewIsModal
        accessibilityLabel={label}
        testID={testID}
        style={[styles.layer, placement, isDimmed && { backgroundColor: background.overlay }]}
      >
        <Pressable accessible={false} onPress={onDismiss} style={StyleSheet.absoluteFill} />
        {children}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
});
