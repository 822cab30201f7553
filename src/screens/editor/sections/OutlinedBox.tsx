import { StyleSheet, View } from 'react-native';
import { OutlineButtonText } from '../../../components/text';
import { useTheme } from '../../../components/theme';

/** Looks like a small button; the row that it stands in takes the press. */
export function OutlinedBox({ children }: { children: string }) {
  const theme = useTheme();
  return (
    <View style={[styles.box, { borderColor: theme.colorPrimary }]}>
      <OutlineButtonText style={{ fontSize: theme.text.size.small }}>{children}</OutlineButtonText>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderRadius: 4, paddingVertical: 4, paddingHorizontal: 10 },
});
