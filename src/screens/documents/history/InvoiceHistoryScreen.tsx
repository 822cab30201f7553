import { useIsFocused } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { FlatList, StyleSheet } from 'react-native';
import { Container, ScreenBackground } from '../../../components/containers';
import { AlternateEmptyListContent } from '../../../components/lists';
import { HorizontalSeparator, LeftItem, Row } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { useFlags } from '../../../diagnostics/flags';
import { DocTypes } from '../../../domain/docTypes';
import { dateToTimeString } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import { type RMsg, useResults } from '../../../models/database';
import { getMsgsByInvoiceRemoteId, MsgStatusTypes } from '../../../models/messages';
import type { DocumentScreenProps } from '../../editor/screenProps';
import { getSentStatusString, historyEntries, statusOf } from './historyEntries';
import { StatusIcon } from './StatusIcon';

const emptyTexts = {
  invoice: {
    heading: invoiceMessages.emptyHistoryList,
    subheading: invoiceMessages.emptyHistoryListSubheading,
  },
  estimate: {
    heading: invoiceMessages.estimateEmptyHistoryList,
    subheading: invoiceMessages.estimateEmptyHistoryListSubheading,
  },
};

const MessageRow = observer(({ msg, docType }: { msg: RMsg; docType: DocTypes }) => {
  const intl = useIntl();
  const { dateFormat } = localeStore;
  const { eventType, eventTime, desc } = statusOf(msg);
  return (
    <Row>
      <StatusIcon status={eventType} />
      <LeftItem>
        <Text
          testID="msgTo"
          numberOfLines={1}
          ellipsizeMode="tail"
          style={eventType === MsgStatusTypes.SIGNED && styles.signed}
        >
          {getSentStatusString(intl, msg, eventType, docType, dateFormat)}
        </Text>
        <SecondaryText testID="History item date">
          {dateToTimeString(intl, dateFormat, eventTime)}
        </SecondaryText>
        {desc ? <SecondaryText>{desc}</SecondaryText> : null}
      </LeftItem>
    </Row>
  );
});

/** The History tab: what became of every e-mail about the document. */
export const InvoiceHistoryScreen = observer(({ invoice, docType }: DocumentScreenProps) => {
  const intl = useIntl();
  const { version_history } = useFlags(['version_history']);
  const query = useMemo(() => getMsgsByInvoiceRemoteId(invoice.remoteId), [invoice.remoteId]);
  const messages = useResults(query, useIsFocused());
  const entries = historyEntries(messages, invoice, version_history.enabled);
  const { heading, subheading } =
    emptyTexts[docType === DocTypes.DOCTYPE_INVOICE ? 'invoice' : 'estimate'];

  return (
    <ScreenBackground testID="invoiceHistoryComponent">
      <Container>
        {entries.length === 0 ? (
          <AlternateEmptyListContent
            accessibilityLabel="Empty history list"
            iconName="clock2"
            iconScale={0.07}
            heading={intl.formatMessage(heading)}
            subheading={intl.formatMessage(subheading)}
          />
        ) : (
          <FlatList
            testID="historyList"
            data={entries}
            keyExtractor={({ remoteId }) => remoteId}
            renderItem={({ item }) => <MessageRow msg={item} docType={docType} />}
            ItemSeparatorComponent={HorizontalSeparator}
            contentInsetAdjustmentBehavior="automatic"
            contentContainerStyle={styles.list}
          />
        )}
      </Container>
    </ScreenBackground>
  );
});

const styles = StyleSheet.create({
  list: { paddingBottom: 100 },
  signed: { color: '#15803D' },
});
