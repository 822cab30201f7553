/*
 * Asks for a day through the native picker and reports it at local midnight. Android has an
 * imperative dialog, which is opened from an effect and draws nothing here, while other platforms
 * get an inline calendar in a dialog layer with its own buttons. Both depend on being mounted anew
 * for each opening.
 */
import PlatformDatePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { startOfDay } from 'date-fns/startOfDay';
import { useEffect, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useIntl } from 'react-intl';
import { DialogLayer } from '../dialogs/DialogLayer';
import { useTheme } from '../theme/theme';
import type { DatePickerProps } from './DatePicker.types';
import { DatePickerButtons } from './DatePickerButtons';

/** Lets the user choose a day, with the phone's own picker. */
export function DatePicker(props: DatePickerProps) {
  // Leaving the tree while hidden is what closes the Android dialog and forgets an unconfirmed
  // choice on iOS.
  if (!props.isVisible) return null;
  return Platform.OS === 'android' ? (
    <AndroidDatePicker {...props} />
  ) : (
    <IosDatePicker {...props} />
  );
}

function AndroidDatePicker(props: DatePickerProps) {
  const latest = useRef(props);
  // The effect below runs once per mount, so its callbacks read the props through this ref.
  // Otherwise they would keep calling the handlers of the first render.
  latest.current = props;
  useEffect(() => {
    const { date, minimumDate, maximumDate } = latest.current;
    DateTimePickerAndroid.open({
      mode: 'date',
      value: date ?? new Date(),
      minimumDate,
      maximumDate,
      onValueChange: (_event, chosen) => latest.current.onConfirm(startOfDay(chosen)),
      onDismiss: () => latest.current.onCancel(),
    });
    // Takes the dialog away when the parent hides or unmounts the picker. `void` drops the result,
    // since a cleanup returns nothing.
    return () => void DateTimePickerAndroid.dismiss('date');
  }, []);
  return null;
}

function IosDatePicker({ date, minimumDate, maximumDate, onConfirm, onCancel }: DatePickerProps) {
  const theme = useTheme();
  const intl = useIntl();
  // `date` is read on mount alone. Later changes by the user stay here until the confirm button
  // passes them on, so cancelling reports no day.
  const [chosen, setChosen] = useState(date ?? new Date());
  return (
    <DialogLayer onDismiss={onCancel}>
      <View style={[styles.card, { backgroundColor: theme.background.white }]}>
        <PlatformDatePicker
          mode="date"
          display="inline"
          value={chosen}
          minimumDate={minimumDate}
          maximumDate={maximumDate}
          locale={intl.locale}
          accentColor={theme.colorPrimary}
          themeVariant="light"
          onValueChange={(_event, next) => setChosen(next)}
        />
        <DatePickerButtons onCancel={onCancel} onConfirm={() => onConfirm(startOfDay(chosen))} />
      </View>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 380, borderRadius: 14, padding: 12 },
});
