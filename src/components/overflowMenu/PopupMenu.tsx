import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, type View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { DialogLayer } from '../dialogs/DialogLayer';
import { Text } from '../text/texts';
import { useTheme } from '../theme/theme';

/** Where in the window the menu hangs from. */
export interface Anchor {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface PopupMenuProps {
  anchor: Anchor;
  titles: string[];
  /** Without an index the menu was only closed. */
  onAnswer: (index?: number) => void;
}

const EDGE = 8;

/** A short menu over what opened it, its end in line with the anchor's. */
export function PopupMenu({ anchor, titles, onAnswer }: PopupMenuProps) {
  const theme = useTheme();
  const window = useWindowDimensions();
  const first = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => first.current?.focus(), []);

  const place = {
    top: anchor.y,
    right: Math.max(EDGE, window.width - anchor.x - anchor.width),
    // A turned phone has less room than the menu needs.
    maxHeight: window.height - anchor.y - EDGE,
  };
  return (
    <DialogLayer isDimmed={false} onDismiss={() => onAnswer()}>
      <ScrollView
        style={[styles.menu, place, { backgroundColor: theme.background.white }]}
        contentContainerStyle={styles.entries}
      >
        {titles.map((title, index) => (
          <Touchable
            key={title}
            ref={index === 0 ? first : undefined}
            onPress={() => onAnswer(index)}
            style={styles.entry}
          >
            <Text>{title}</Text>
          </Touchable>
        ))}
      </ScrollView>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    minWidth: 180,
    maxWidth: 320,
    flexGrow: 0,
    borderRadius: 4,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.3)',
  },
  entries: { paddingVertical: 8 },
  entry: { minHeight: 48, paddingHorizontal: 16, justifyContent: 'center' },
});
