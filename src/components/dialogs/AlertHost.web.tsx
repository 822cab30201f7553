/*
 * Draws the alert at the head of the queue as a dialog of its own. A press on a button, or a
 * dismissal where the alert allows it, calls the queue's `answer`, which removes the alert and
 * then runs its callback. The queue's change draws the host again with the next alert, or with
 * nothing.
 */
import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { AlertButton } from '../../seams/alerts';
import { Touchable } from '../buttons/Touchable';
import { Text } from '../text/texts';
import { useTheme } from '../theme/theme';
import { type Alert, alertQueue } from './alertQueue';
import { DialogLayer } from './DialogLayer';

/** Shows the waiting alerts one by one. */
export function AlertHost() {
  const current = alertQueue.useCurrent();
  if (!current) return null;
  // The key makes a new dialog for each alert. Without it, a following alert would reuse the old
  // one, and the effect that sets the focus would not run again.
  return <AlertDialog key={current.id} alert={current.request} onAnswer={current.answer} />;
}

interface AlertDialogProps {
  /**
   * The buttons are required here because `showAlert` puts in an OK button when the request has
   * none.
   */
  alert: Alert & { buttons: AlertButton[] };
  /**
   * Gets `undefined` when the alert closes without a button.
   */
  onAnswer: (button: AlertButton | undefined) => void;
}

function AlertDialog({ alert, onAnswer }: AlertDialogProps) {
  const theme = useTheme();
  const { buttons } = alert;
  // Both searches give -1 when nothing fits. For Cancel and a destructive Delete, neither marked
  // as preferred, they give -1 and 0, so Cancel gets the focus and the bold label. If both give
  // -1, no button takes the ref and the focus call does nothing.
  const preferred = Math.max(
    buttons.findIndex(button => button.isPreferred),
    buttons.findLastIndex(button => button.style !== 'destructive'),
  );
  // The dialog layer opens in a layout effect, which runs before the plain effect below. The focus
  // therefore goes to a button in a dialog that is already open, and replaces the browser's own
  // pick.
  const first = useRef<ComponentRef<typeof View>>(null);
  // Enter then gives the harmless answer, never the destructive one.
  useEffect(() => first.current?.focus(), []);
  // Two buttons share a row if neither label is longer than 14 characters. A third button, or a
  // label of 15, puts them all in a column.
  const isStacked = buttons.length > 2 || buttons.some(({ text }) => text.length > 14);

  // The message names the dialog when the title is empty. Button keys include the index, since two
  // buttons may have the same text.
  return (
    <DialogLayer
      role="alertdialog"
      label={alert.title || alert.message}
      onDismiss={alert.isDismissable ? () => onAnswer(undefined) : undefined}
    >
      <View style={[styles.card, { backgroundColor: theme.background.white }]}>
        <ScrollView style={styles.texts} contentContainerStyle={styles.textsContent}>
          {alert.title ? (
            <Text role="heading" aria-level={2} style={styles.title}>
              {alert.title}
            </Text>
          ) : null}
          {alert.message ? <Text style={styles.message}>{alert.message}</Text> : null}
        </ScrollView>
        <View style={[styles.buttons, isStacked && styles.stacked]}>
          {buttons.map((button, index) => (
            <Touchable
              key={`${index}-${button.text}`}
              ref={index === preferred ? first : undefined}
              onPress={() => onAnswer(button)}
              style={[
                styles.button,
                !isStacked && styles.sharing,
                { borderColor: theme.divider },
                !isStacked && index > 0 && styles.beside,
              ]}
            >
              <Text
                style={[
                  styles.label,
                  { color: button.style === 'destructive' ? theme.text.error : theme.text.link },
                  (index === preferred || button.isPreferred) && styles.strong,
                ]}
              >
                {button.text}
              </Text>
            </Touchable>
          ))}
        </View>
      </View>
    </DialogLayer>
  );
}

/**
 * The card takes at most 90% of the height and the texts may shrink, so a long message scrolls
 * while the buttons stay in sight.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 360,
    maxHeight: '90%',
    borderRadius: 14,
    overflow: 'hidden',
    boxShadow: '0 12px 40px rgba(15, 23, 42, 0.28)',
  },
  texts: { flexGrow: 0, flexShrink: 1 },
  textsContent: { padding: 22, gap: 8 },
  title: { fontSize: 18, fontWeight: '700', textAlign: 'center' },
  message: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  buttons: { flexDirection: 'row' },
  stacked: { flexDirection: 'column' },
  button: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderTopWidth: 1,
  },
  sharing: { flex: 1 },
  beside: { borderLeftWidth: 1 },
  label: { fontSize: 16, textAlign: 'center' },
  strong: { fontWeight: '700' },
});
