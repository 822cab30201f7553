import { observer } from 'mobx-react-lite';
import { useCallback, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { Spinner } from '../../components/banners';
import { FabFooterSpacer } from '../../components/containers';
import { ListHeader, LongList, useScrollToTop } from '../../components/lists';
import { Row } from '../../components/rows';
import { SecondaryText, Text } from '../../components/text';
import { GridUnit, useTheme } from '../../components/theme';
import { stringToDate } from '../../domain/dateTexts';
import { formatCurrency, formatDate } from '../../i18n/formatting';
import { localeStore } from '../../i18n/localeStore';
import { appMessages, invoiceMessages } from '../../i18n/messages';
import type { RExpense } from '../../models/database';
import { type ExpenseListEntry, isHeader } from './expenseListData';
import { getReadingFailure, isBeingRead, isUnreviewed } from './receiptReading';

interface Handlers {
  onPress: (expense: RExpense) => void;
  onLongPress: (expense: RExpense) => void;
}

interface ExpenseListProps extends Handlers {
  expenseListData: ExpenseListEntry[];
}

const EXPENSE_ROW_HEIGHT = GridUnit(7);

const keyOf = (entry: ExpenseListEntry) =>
  isHeader(entry) ? `year ${entry.title}` : entry.remoteId;

export function ExpenseList({ expenseListData, ...handlers }: ExpenseListProps) {
  const intl = useIntl();
  const headerHeight = useTheme().sectionCards.row.header.height;
  const keys = useMemo(() => expenseListData.map(keyOf), [expenseListData]);
  const rowHeight = useCallback(
    (index: number) => {
      const entry = expenseListData[index];
      return entry && isHeader(entry)
        ? headerHeight
        : EXPENSE_ROW_HEIGHT + StyleSheet.hairlineWidth;
    },
    [expenseListData, headerHeight],
  );
  return (
    <LongList
      ref={useScrollToTop(keys)}
      rows={expenseListData}
      rowHeight={rowHeight}
      keyOf={keyOf}
      renderRow={entry =>
        isHeader(entry) ? (
          <ListHeader
            left={entry.title || intl.formatMessage(invoiceMessages.noDate)}
            right={formatCurrency(entry.total)}
          />
        ) : (
          <ExpenseRow expense={entry} {...handlers} />
        )
      }
      footer={<FabFooterSpacer />}
    />
  );
}

const ExpenseRow = observer(function ExpenseRow({
  expense,
  onPress,
  onLongPress,
}: Handlers & { expense: RExpense }) {
  const intl = useIntl();
  const { merchantName, description, totalAmount, purchaseDate, ocr } = expense;
  const isReading = isBeingRead(expense);
  const failure = getReadingFailure(expense);
  const date = failure ? ocr?.statusUpdatedAt : stringToDate(purchaseDate);
  const name = merchantName || intl.formatMessage(appMessages.expenseTitle);
  const details = failure ? intl.formatMessage(failure) : description;
  return (
    <Row
      clickable
      separator
      accessibilityLabel={description || name}
      onPress={() => onPress(expense)}
      onLongPress={() => onLongPress(expense)}
      style={styles.row}
      left={
        <>
          <Text
            numberOfLines={1}
            ellipsizeMode="tail"
            style={[
              styles.line,
              isUnreviewed(expense) && styles.unreviewed,
              isReading && styles.reading,
            ]}
          >
            {name}
          </Text>
          {details && !isReading ? (
            <SecondaryText
              numberOfLines={2}
              ellipsizeMode="tail"
              style={[styles.line, styles.details, failure && styles.failure]}
            >
              {details}
            </SecondaryText>
          ) : null}
        </>
      }
      centerRight
      right={
        isReading ? (
          <Spinner color={styles.reading.color} testID="expense-processing-indicator" />
        ) : (
          <>
            {failure ? null : <Text>{formatCurrency(totalAmount)}</Text>}
            <SecondaryText>{formatDate(intl, localeStore.dateFormat, date)}</SecondaryText>
          </>
        )
      }
    />
  );
});

const styles = StyleSheet.create({
  row: { height: EXPENSE_ROW_HEIGHT, paddingVertical: 0 },
  line: { maxWidth: '100%' },
  details: { lineHeight: 16 },
  unreviewed: { fontWeight: 'bold' },
  reading: { color: '#757575' },
  failure: { color: '#DC2626' },
});
