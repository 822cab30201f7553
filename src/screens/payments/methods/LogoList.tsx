/*
 * Loads logo pictures for a list of addresses and draws as many as fit in a row. The hook does the
 * loading and keeps the pictures; the component cuts them to the window's width and counts the
 * rest.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from '../../../components/text';
import { loadPaymentMethodsLogos } from '../../../payments/kit/methodLogos';

interface LogoListProps {
  /** Of one picture */
  size: { width: number; height: number };
  /** Addresses of SVG pictures */
  logos: readonly string[];
}

/** The pictures, once they are there. */
export function usePaymentMethodsLogos({
  logos,
  size: { width, height },
}: LogoListProps): ReactElement[] {
  const [drawn, setDrawn] = useState<ReactElement[]>([]);
  // One string as the dependency compares the addresses by content, so a new array with the same
  // entries loads nothing again.
  const addresses = logos.join('\n');
  useEffect(() => {
    let isCurrent = true;
    // Splitting an empty string would give one empty address, not an empty list.
    const wanted = addresses ? addresses.split('\n') : [];
    void loadPaymentMethodsLogos({ logos: wanted, size: { width, height } }).then(pictures => {
      // A slower answer for earlier addresses, or one after unmounting, is dropped. Until the new
      // pictures come, the former ones stay.
      if (isCurrent) setDrawn(pictures);
    });
    return () => {
      isCurrent = false;
    };
  }, [addresses, width, height]);
  return drawn;
}

const gap = 3;

/** As many logos as have room beside a switch or an arrow; a chip counts the others. */
export function LogoListComponent({ logos, size }: LogoListProps) {
  const { width } = useWindowDimensions();
  const drawn = usePaymentMethodsLogos({ logos, size });
  if (drawn.length === 0) return null;
  // At a width of 390 and logos 25 wide, 234 / 29 gives 8, so ten logos show eight and "+2".
  const fitting = Math.floor((0.6 * width) / (size.width + 4));
  return (
    <View testID="logo-list" style={[styles.row, { height: size.height }]}>
      {drawn.slice(0, fitting)}
      {logos.length > fitting ? (
        <View testID="more-logos" style={[styles.more, size]}>
          <Text style={styles.count}>+{logos.length - fitting}</Text>
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap },
  more: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#e5e7eb',
    borderRadius: 2,
  },
  count: { color: '#374151', fontSize: 12, lineHeight: 14 },
});
