/*
 * Gives screens a themed scroll view with common keyboard, inset and bounce settings, and two
 * variants with their own colours. The variants set a content style and a frame style and hand
 * everything else to the base, which does the actual rendering.
 */
import type { ComponentRef, Ref } from 'react';
import { ScrollView, type ScrollViewProps as PlatformProps, StyleSheet } from 'react-native';
import { useTheme } from '../theme/theme';
import { readableColumn } from './readableColumn';

type ScrollViewProps = PlatformProps & { ref?: Ref<ComponentRef<typeof ScrollView>> };

/** The scroll view of a screen: its fields stay clear of the keyboard, and taps reach their target. */
export function ScreenScrollView({ style, contentContainerStyle, ...props }: ScrollViewProps) {
  const theme = useTheme();
  const ground = { backgroundColor: theme.background.screen };
  // Props are spread after the defaults, so a caller may override those. A given
  // `contentContainerStyle` replaces the whole default list, including the readable column and the
  // vertical padding, whereas `style` is merged on top of the defaults.
  return (
    <ScrollView
      keyboardShouldPersistTaps="always"
      showsVerticalScrollIndicator={false}
      alwaysBounceVertical={false}
      contentInsetAdjustmentBehavior="automatic"
      automaticallyAdjustKeyboardInsets
      {...props}
      contentContainerStyle={
        contentContainerStyle ?? [
          styles.content,
          readableColumn,
          ground,
          { paddingVertical: theme.screen.paddingVertical },
        ]
      }
      style={[styles.fill, ground, style]}
    />
  );
}

export function DisableScreenScrollView({ style, ...props }: ScrollViewProps) {
  // The caller's props follow the black content style and may replace it; the frame colour stays
  // unless `style` itself changes it.
  return (
    <ScreenScrollView
      contentContainerStyle={styles.blackContent}
      {...props}
      style={[styles.black, style]}
    />
  );
}

export function OrangeScrollView({ style, ...props }: ScrollViewProps) {
  const ground = { backgroundColor: useTheme().brandOrange };
  return (
    <ScreenScrollView
      contentContainerStyle={[styles.centered, ground]}
      {...props}
      style={[ground, style]}
    />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1 },
  centered: { alignItems: 'center' },
  black: { backgroundColor: '#000000' },
  blackContent: { paddingVertical: 4, backgroundColor: '#000000' },
});
