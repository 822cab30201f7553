import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { ReminderBadge } from '../../../components/banners';
import { Row, Section } from '../../../components/rows';
import { PlaceholderText } from '../../../components/text';
import { DocTypes } from '../../../domain/docTypes';
import { localeStore } from '../../../i18n/localeStore';
import type { RInvoice } from '../../../models/database';
import { getInvoiceDueInLabel, TermsContext } from '../../../components/lists/dueLabel';
import type { DocumentAmounts } from '../../../models/documents/totals';
import { OutlinedBox } from './OutlinedBox';

/** The reminder e-mail is written in English only. */
export const canBeReminded = (
  { docType, deleted, dueDate }: RInvoice,
  { balance }: Pick<DocumentAmounts, 'balance'>,
): boolean =>
  localeStore.locale.includes('en') &&
  docType === DocTypes.DOCTYPE_INVOICE &&
  !deleted &&
  Boolean(dueDate) &&
  balance.gt(0);

interface InvoicePaymentReminderProps {
  invoice: RInvoice;
  sendLabel: string;
  onPress: () => void;
}

export const InvoicePaymentReminder = observer(
  ({ invoice, sendLabel, onPress }: InvoicePaymentReminderProps) => {
    const label = getInvoiceDueInLabel(invoice, TermsContext.SCREEN);
    if (!label?.text) return null;
    return (
      <Section>
        <Row
          clickable
          centerRight
          accessibilityLabel="Invoice payment reminder"
          onPress={onPress}
          left={
            <View style={styles.label}>
              <ReminderBadge />
              <PlaceholderText>{label.text}</PlaceholderText>
            </View>
          }
          right={<OutlinedBox>{sendLabel}</OutlinedBox>}
        />
      </Section>
    );
  },
);

const styles = StyleSheet.create({
  label: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 'auto' },
});
