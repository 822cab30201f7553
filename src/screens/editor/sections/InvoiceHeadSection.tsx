import { parseISO } from 'date-fns/parseISO';
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { Platform, StyleSheet } from 'react-native';
import { Button } from '../../../components/buttons';
import { Row, Section } from '../../../components/rows';
import { BadgeText, LargeText, PlaceholderText, Text } from '../../../components/text';
import { useMobileVisualRefresh, useTheme } from '../../../components/theme';
import { DocTypes } from '../../../domain/docTypes';
import { formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { onboardingMessages } from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';
import {
  type DueLabel,
  getInvoiceDueInLabel,
  TermsContext,
} from '../../../components/lists/dueLabel';

interface InvoiceHeadSectionProps {
  invoice: RInvoice;
  onPressInvoiceInfo: () => void;
  onPressBusinessInfo: () => void;
}

/** Number, due date, business details and date of the document. */
export const InvoiceHeadSection = observer(
  ({ invoice, onPressInvoiceInfo, onPressBusinessInfo }: InvoiceHeadSectionProps) => {
    const intl = useIntl();
    const dueLabel =
      invoice.docType === DocTypes.DOCTYPE_INVOICE
        ? getInvoiceDueInLabel(invoice, TermsContext.SCREEN)
        : undefined;
    return (
      <Section>
        <Row
          clickable
          centerRight
          separator
          accessibilityLabel="Invoice info"
          onPress={onPressInvoiceInfo}
          left={<DocumentNumber number={invoice.invoiceNo} />}
          right={dueLabel?.text ? <Due label={dueLabel} /> : null}
        />
        <Row
          centerRight
          left={
            <Button
              compact
              accessibilityLabel="Invoice business info"
              onPress={onPressBusinessInfo}
            >
              <PlaceholderText>
                {intl.formatMessage(onboardingMessages.detailsTitle)}
              </PlaceholderText>
            </Button>
          }
          right={
            invoice.invoiceDate ? (
              <Text style={styles.date} onPress={onPressInvoiceInfo}>
                {formatDate(intl, localeStore.dateFormat, parseISO(invoice.invoiceDate))}
              </Text>
            ) : null
          }
        />
      </Section>
    );
  },
);

function DocumentNumber({ number }: { number?: string | null }) {
  const theme = useTheme();
  const isRefreshed = useMobileVisualRefresh();
  const look = isRefreshed && [styles.strongNumber, { fontSize: theme.text.size.large }];
  if (!number) return <PlaceholderText style={look}>INV0000</PlaceholderText>;
  return <LargeText style={look}>{number}</LargeText>;
}

function Due({ label }: { label: DueLabel }) {
  if (useMobileVisualRefresh()) {
    return (
      <Text color={label.color} style={{ textAlign: 'right' }}>
        {label.text}
      </Text>
    );
  }
  return (
    <BadgeText outline color={label.color}>
      {label.text}
    </BadgeText>
  );
}

const styles = StyleSheet.create({
  date: {
    textDecorationLine: 'none',
    textAlign: 'right',
    // As large as a thumb needs, without making the row higher.
    padding: 13,
    margin: -13,
  },
  strongNumber: { fontWeight: Platform.OS === 'ios' ? '700' : 'bold' },
});
