import { StyleSheet, View } from 'react-native';
import { Touchable } from '../../../components/buttons';
import { Spacer } from '../../../components/containers';
import { Text } from '../../../components/text';
import { Colors } from '../../../components/theme';

export interface RadioOption {
  label: string;
  value: string;
}

interface Props {
  options: readonly RadioOption[];
  value: string;
  onChange: (value: string) => void;
  accessibilityLabel?: string;
}

/** Rows of which one is chosen. It scrolls with its page. */
export const RadioGroup = ({ options, value: chosen, onChange, accessibilityLabel }: Props) => (
  <View role="radiogroup" accessibilityLabel={accessibilityLabel}>
    {options.map(({ label, value }, index) => {
      const isChosen = value === chosen;
      const isLast = index === options.length - 1;
      return (
        <Touchable
          key={value}
          role="radio"
          aria-checked={isChosen}
          accessibilityLabel={label}
          onPress={() => onChange(value)}
          style={[
            styles.row,
            index === 0 && styles.first,
            isLast && styles.last,
            // Neighbours share one line.
            !isLast && !isChosen && styles.open,
            isChosen && styles.chosen,
          ]}
        >
          <View style={[styles.mark, isChosen && styles.chosenMark]}>
            {isChosen ? <View style={styles.dot} /> : null}
          </View>
          <Spacer horizontal size={1.5} />
          <Text style={styles.label}>{label}</Text>
        </Touchable>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 17,
    borderWidth: 1,
    borderColor: '#E5E7EB',
    backgroundColor: '#ffffff',
  },
  first: { borderTopLeftRadius: 5, borderTopRightRadius: 5 },
  last: { borderBottomLeftRadius: 5, borderBottomRightRadius: 5 },
  open: { borderBottomWidth: 0 },
  chosen: { borderColor: '#FF5721', backgroundColor: '#FFF7ED' },
  mark: {
    width: 16,
    height: 16,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: '#D1D5DB',
    backgroundColor: '#ffffff',
    alignItems: 'center',
    justifyContent: 'center',
  },
  chosenMark: { borderColor: Colors.fm_orange, backgroundColor: Colors.fm_orange },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#ffffff' },
  label: { fontWeight: '400', color: '#111827' },
});
