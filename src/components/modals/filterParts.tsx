import { type ReactNode, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { formatDate } from '../../i18n/formatting';
import { localeStore } from '../../i18n/localeStore';
import { Touchable } from '../buttons/Touchable';
import { DatePicker } from '../datePicker';
import { Icon } from '../icons/Icon';
import { Text, TextSmall } from '../text/texts';
import { useTheme } from '../theme/theme';

/** One choice of a dialog that narrows something down: its name and its control. */
export const FilterRow = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.row}>
    <TextSmall accessibilityLabel={`Client statements filter : ${title}`}>{title}</TextSmall>
    {children}
  </View>
);

interface DateFieldProps {
  label: string;
  value: Date;
  setValue: (value: Date) => void;
  minimumDate?: Date;
  maximumDate?: Date;
}

/** Shows a day; a press lets another be picked. */
export function DateField({ label, value, setValue, ...bounds }: DateFieldProps) {
  const { border } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const shown = formatDate(useIntl(), localeStore.dateFormat, value);
  return (
    <>
      <Touchable
        role="button"
        accessibilityLabel={`${label} ${shown}`}
        onPress={() => setOpen(true)}
        style={[styles.date, { borderColor: border }]}
      >
        <Icon name="calendar" />
        <Text>{shown}</Text>
      </Touchable>
      <DatePicker
        {...bounds}
        isVisible={isOpen}
        date={value}
        onCancel={() => setOpen(false)}
        onConfirm={day => {
          setOpen(false);
          setValue(day);
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    alignSelf: 'stretch',
    // On a page at twice its size the control goes below its name.
    flexWrap: 'wrap',
    minHeight: 44,
  },
  date: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderWidth: 1,
    borderRadius: 6,
    paddingHorizontal: 12,
    paddingVertical: 10,
  },
});
