/*
 * Draws the cancel and confirm buttons in the user's language and passes their presses on, without
 * any state.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { appMessages } from '../../i18n/messages';
import { Button } from '../buttons/Button';
import { LinkText } from '../text/texts';

interface Props {
  onCancel: () => void;
  /**
   * Gets no day: the calendar that renders the buttons holds the choice and supplies it in its own
   * callback.
   */
  onConfirm: () => void;
}

/** What stands under a calendar. */
export function DatePickerButtons({ onCancel, onConfirm }: Props) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.buttons}>
      <Button onPress={onCancel}>
        <LinkText>{formatMessage(appMessages.cancel)}</LinkText>
      </Button>
      <Button onPress={onConfirm}>
        <LinkText style={styles.confirm}>{formatMessage(appMessages.ok)}</LinkText>
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 16, paddingTop: 4 },
  confirm: { fontWeight: '700' },
});
