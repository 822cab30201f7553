import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { ScreenSafeBackground, ScreenScrollView } from '../../../components/containers';
import { Row, Section } from '../../../components/rows';
import { FieldLabel, Text } from '../../../components/text';
import { formatCurrency, formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import { recordedMethodLabel } from './paymentMethods';

interface Received {
  amount?: number | null;
  method?: string | null;
  date?: Date | null;
  notes?: string | null;
}

/** Money that has arrived, to be looked at only: what a client paid online is no matter of opinion. */
export const ReceivedPayment = observer(({ amount, method, date, notes }: Received) => {
  const intl = useIntl();
  const rows = [
    [invoiceMessages.paymentAmount, formatCurrency(amount ?? 0)],
    [invoiceMessages.paymentMethodLabelNew, intl.formatMessage(recordedMethodLabel(method))],
    [invoiceMessages.dateLabel, date ? formatDate(intl, localeStore.dateFormat, date) : ''],
  ] as const;
  return (
    <ScreenSafeBackground>
      <ScreenScrollView testID="receivedPayment">
        <Section>
          {rows.map(([label, value]) => (
            <Row
              key={label.id}
              left={<FieldLabel>{intl.formatMessage(label)}</FieldLabel>}
              right={<Text>{value}</Text>}
            />
          ))}
          {notes ? <Row left={<Text>{notes}</Text>} /> : null}
        </Section>
      </ScreenScrollView>
    </ScreenSafeBackground>
  );
});
