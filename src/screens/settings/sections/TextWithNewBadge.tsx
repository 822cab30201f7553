import { StyleSheet, View } from 'react-native';
import { useIntl } from 'react-intl';
import { Badge } from '../../../components/banners';
import { Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { modalMessages } from '../../../i18n/messages';

/** The label of a row that is always marked as new. */
export function TextWithNewBadge({ prefix }: { prefix: string }) {
  const { colorPrimary } = useTheme();
  return (
    <View style={styles.line}>
      <Text>{prefix}</Text>
      <Badge
        value={useIntl().formatMessage(modalMessages.reactivationNew)}
        style={{ backgroundColor: colorPrimary }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
