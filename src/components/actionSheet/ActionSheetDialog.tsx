import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { DialogLayer } from '../dialogs/DialogLayer';
import { SecondaryText, Text } from '../text/texts';
import { useTheme } from '../theme/theme';
import type { ActionSheetOptions } from './actionSheet';

interface ActionSheetDialogProps {
  sheet: ActionSheetOptions;
  onAnswer: (index: number | undefined) => void;
}

/** Rises from the bottom of a phone and stands in the middle of a wide screen. */
export function ActionSheetDialog({ sheet, onAnswer }: ActionSheetDialogProps) {
  const theme = useTheme();
  const isWide = useWindowDimensions().width >= 600;
  const { options, title, message, cancelButtonIndex } = sheet;
  const destructive = [sheet.destructiveButtonIndex ?? []].flat();
  const first = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => first.current?.focus(), []);

  const choice = (index: number) => (
    <Touchable
      key={`${index}-${options[index]}`}
      ref={index === 0 ? first : undefined}
      onPress={() => onAnswer(index)}
      style={[styles.choice, { borderColor: theme.divider }]}
    >
      <Text
        style={[
          styles.label,
          { color: destructive.includes(index) ? theme.text.error : theme.text.link },
          index === cancelButtonIndex && styles.cancel,
        ]}
      >
        {options[index]}
      </Text>
    </Touchable>
  );
  const group = [styles.group, { backgroundColor: theme.background.white }];

  return (
    <DialogLayer
      label={title ?? message}
      onDismiss={() => onAnswer(cancelButtonIndex)}
      placement={isWide ? undefined : { justifyContent: 'flex-end', padding: 8 }}
    >
      <View style={[styles.sheet, isWide && styles.wide]}>
        <View style={[group, styles.choices]}>
          {title || message ? (
            <View style={styles.heading}>
              {title ? <Text style={styles.title}>{title}</Text> : null}
              {message ? <SecondaryText style={styles.centered}>{message}</SecondaryText> : null}
            </View>
          ) : null}
          <ScrollView style={styles.scroll}>
            {options.map((_, index) => (index === cancelButtonIndex ? null : choice(index)))}
          </ScrollView>
        </View>
        {cancelButtonIndex !== undefined && options[cancelButtonIndex] !== undefined ? (
          <View style={group}>{choice(cancelButtonIndex)}</View>
        ) : null}
      </View>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  sheet: { width: '100%', maxWidth: 520, maxHeight: '92%', gap: 8 },
  wide: { maxWidth: 380, maxHeight: '80%' },
  group: { borderRadius: 14, overflow: 'hidden' },
  choices: { flexShrink: 1 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  heading: { padding: 14, gap: 4 },
  title: { textAlign: 'center', fontWeight: '600' },
  centered: { textAlign: 'center' },
  choice: {
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  label: { fontSize: 17, textAlign: 'center' },
  cancel: { fontWeight: '600' },
});
