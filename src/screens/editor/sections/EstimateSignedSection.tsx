import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../../components/icons';
import { Row, Section } from '../../../components/rows';
import { PlaceholderText } from '../../../components/text';
import { Colors } from '../../../components/theme';
import { formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import { OutlinedBox } from './OutlinedBox';

interface EstimateSignedProps {
  estimateSignedAt: Date;
  onPress: () => void;
}

export const EstimateSignedSection = observer(
  ({ estimateSignedAt, onPress }: EstimateSignedProps) => {
    const intl = useIntl();
    const day = formatDate(intl, localeStore.dateFormat, estimateSignedAt);
    const green = Colors.green._700;
    return (
      <Section>
        <Row
          clickable
          centerRight
          accessibilityLabel="Estimate signed section"
          onPress={onPress}
          left={
            <View style={styles.label}>
              <Icon name="solid-check-circle" size={20} color={green} />
              <PlaceholderText color={green} style={styles.bold}>
                {`${intl.formatMessage(invoiceMessages.signed)} ${day}`}
              </PlaceholderText>
            </View>
          }
          right={
            <OutlinedBox>{intl.formatMessage(invoiceMessages.estimateMakeInvoice)}</OutlinedBox>
          }
        />
      </Section>
    );
  },
);

const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 'auto' },
  bold: { fontWeight: 'bold' },
});
