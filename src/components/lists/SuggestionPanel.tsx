import type { ReactNode } from 'react';
import { Platform, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { keepsFieldFocused } from '../keepsFieldFocused';
import { useTheme } from '../theme/theme';

interface SuggestionPanelProps {
  /** Below the field, within the section that holds it. */
  top: number;
  /** Reaches down to the section's end and scrolls; otherwise as tall as its rows. */
  isFull: boolean;
  /** A press beside the panel. */
  onClose: () => void;
  children: ReactNode;
}

/** What may be meant by the text typed so far, over the fields below. */
export function SuggestionPanel({ top, isFull, onClose, children }: SuggestionPanelProps) {
  const { border, background } = useTheme();
  return (
    <>
      {/* In browsers a press beside it reaches the field there, and the panel closes as its own field loses the focus. */}
      {Platform.OS === 'web' ? null : (
        <Pressable accessible={false} onPress={onClose} style={styles.layer} />
      )}
      <View
        {...keepsFieldFocused}
        style={[
          styles.panel,
          { top, borderColor: border, backgroundColor: background.white },
          isFull && styles.full,
        ]}
      >
        <ScrollView keyboardShouldPersistTaps="always" nestedScrollEnabled>
          {children}
        </ScrollView>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, zIndex: 1 },
  panel: {
    position: 'absolute',
    left: 5,
    right: 5,
    zIndex: 2,
    borderWidth: StyleSheet.hairlineWidth,
    borderBottomLeftRadius: 4,
    borderBottomRightRadius: 4,
    overflow: 'hidden',
    boxShadow: '0 3px 6px rgba(0, 0, 0, 0.25)',
  },
  full: { bottom: 5 },
});
