/*
 * Shows one document as a list row: client name and number on the left, amount and a status badge
 * on the right. The row works out the amount once per record and leaves the badge to an observer
 * of its own, which chooses between a due label and a signing date. Presses hand the whole record
 * back to the caller.
 */
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { DocTypes } from '../../domain/docTypes';
import { formatCurrency, formatDate } from '../../i18n/formatting';
import { localeStore } from '../../i18n/localeStore';
import { invoiceMessages } from '../../i18n/messages';
import type { RInvoice } from '../../models/database';
import { isInvoicePaid } from '../../models/documents/paidStatus';
import { getPaidSum } from '../../models/documents/totals';
import { Spacer } from '../containers/containers';
import { Row } from '../rows/Row';
import { BadgeText } from '../text/BadgeText';
import { SecondaryText, Text, TextSmall } from '../text/texts';
import { Colors } from '../../assets/theme/palettes';
import { useTheme } from '../theme/theme';
import { getInvoiceDueInLabel, TermsContext } from './dueLabel';

export interface InvoiceRowProps {
  invoice: RInvoice;
  onPress?: (invoice: RInvoice) => void;
  onLongPress?: (invoice: RInvoice) => void;
}

/** Stored figures and plain sums only: working out a document's totals is much for a row. */
const shownAmount = (invoice: RInvoice) =>
  isInvoicePaid(invoice) ? getPaidSum(invoice) : invoice.balanceDue || (invoice.total ?? 0);

/** The row of one document in a list. The store hands out the same record until it changes. */
export const InvoiceRow = observer(function InvoiceRow({
  invoice,
  onPress,
  onLongPress,
}: InvoiceRowProps) {
  const intl = useIntl();
  const { height } = useTheme().sectionCards.row.invoice;
  // A paid invoice shows the sum paid. Otherwise the balance due is shown, or the total if the
  // balance is zero or missing: total 620 with balance 200 gives 200, without a balance 620.
  // Changing a record in place would not refresh the memo.
  const amount = useMemo(() => shownAmount(invoice), [invoice]);
  // An empty number becomes undefined, so the row gets no blank label or test ID.
  const number = invoice.invoiceNo || undefined;

  // Handlers are wrapped only if given, so `Row` receives undefined otherwise. With a theme height
  // of 60 and a hairline of 0.5 the row itself is 59.5.
  return (
    <Row
      clickable
      separator
      accessibilityLabel={number}
      testID={number}
      onPress={onPress && (() => onPress(invoice))}
      onLongPress={onLongPress && (() => onLongPress(invoice))}
      // With its separator it is exactly as high as lists reckon.
      style={{
        height: height - StyleSheet.hairlineWidth,
        paddingVertical: 0,
        justifyContent: 'center',
      }}
      left={
        <>
          <Text numberOfLines={1} ellipsizeMode="tail">
            {invoice.client?.name?.trim() || intl.formatMessage(invoiceMessages.noClient)}
          </Text>
          <SecondaryText numberOfLines={1}>{invoice.invoiceNo}</SecondaryText>
        </>
      }
      right={
        <>
          <TextSmall>{formatCurrency(amount)}</TextSmall>
          <Spacer size={0.5} />
          <DocumentBadge invoice={invoice} />
        </>
      }
    />
  );
});

/**
 * Invoices and other document types take separate branches, and either may end without a badge.
 */
const DocumentBadge = observer(function DocumentBadge({ invoice }: { invoice: RInvoice }) {
  const intl = useIntl();
  if (invoice.docType === DocTypes.DOCTYPE_INVOICE) {
    const label = getInvoiceDueInLabel(invoice, TermsContext.LIST);
    return label?.text ? (
      <BadgeText outline color={label.color}>
        {label.text}
      </BadgeText>
    ) : null;
  }
  // Reached only by documents that are not invoices; without a signing time there is nothing to
  // show.
  const signedAt = invoice.setting?.estimateSignedAt;
  if (!signedAt) return null;
  return (
    <BadgeText outline color={Colors.green._700}>
      {`${intl.formatMessage(invoiceMessages.signed)} ${formatDate(intl, localeStore.dateFormat, signedAt)}`}
    </BadgeText>
  );
});
