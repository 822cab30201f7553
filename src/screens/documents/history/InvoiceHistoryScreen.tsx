import { useIsFocused } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { FlatList, StyleSheet } from 'react-native';
import { Button } from '../../../components/buttons';
import { Container, ScreenBackground } from '../../../components/containers';
import { VersionAutoSaveIcon } from '../../../components/icons';
import { AlternateEmptyListContent } from '../../../components/lists';
import { HorizontalSeparator, LeftItem, RightItem, Row } from '../../../components/rows';
import { SecondaryText, shrinkToFit, Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { useFlags } from '../../../diagnostics/flags';
import { DocTypes } from '../../../domain/docTypes';
import { dateToTimeString } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import { type RMsg, useResults } from '../../../models/database';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { getMsgsByInvoiceRemoteId, MsgStatusTypes } from '../../../models/messages';
import { navigate } from '../../../navigation/navigationService';
import { dialogsStore } from '../../../stores/dialogsStore';
import { sendAgain } from '../../delivery/sendInvoice';
import type { DocumentScreenProps } from '../../editor/screenProps';
import { versionSavedText, versionTitle } from '../versions/versionTexts';
import { getSentStatusString, historyEntries, statusOf } from './historyEntries';
import { StatusIcon } from './StatusIcon';

const busyWith: readonly MsgStatusTypes[] = [MsgStatusTypes.SENDING, MsgStatusTypes.FAILED_TO_SEND];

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

interface RowProps {
  msg: RMsg;
  docType: DocTypes;
  invoiceRemoteId: string;
}

function ButtonViewVersionHistory({ msg, invoiceRemoteId }: Omit<RowProps, 'docType'>) {
  const intl = useIntl();
  const { versionId, createdAt } = msg.docVersion ?? {};
  if (!versionId) return null;
  return (
    <RightItem>
      <Button
        onPress={() =>
          navigate('DocVersionPreviewScreen', {
            versionId,
            invoiceRemoteId,
            createdAt: versionTitle(intl, createdAt),
          })
        }
      >
        <Text style={styles.view}>{intl.formatMessage(invoiceMessages.view)}</Text>
      </Button>
    </RightItem>
  );
}

/** The version that was stored along with an event, such as the document as it was sent. */
const VersionAutoSaveRow = observer(({ msg, docType, invoiceRemoteId }: RowProps) => {
  const intl = useIntl();
  const { text } = useTheme();
  const createdAt = msg.docVersion?.createdAt;
  if (!createdAt || msg.status?.eventType === MsgStatusTypes.VERSION_SAVED_MANUAL) return null;
  return (
    <Row testID="VersionAutoSaveRow" style={styles.versionRow}>
      <VersionAutoSaveIcon width={18} height={18} color={text.secondary} style={styles.icon} />
      <LeftItem>
        <Text numberOfLines={1} ref={shrinkToFit} adjustsFontSizeToFit ellipsizeMode="tail">
          {versionSavedText(intl, docType)}
        </Text>
        <SecondaryText>{dateToTimeString(intl, localeStore.dateFormat, createdAt)}</SecondaryText>
      </LeftItem>
      <ButtonViewVersionHistory msg={msg} invoiceRemoteId={invoiceRemoteId} />
    </Row>
  );
});

const MessageRow = observer(({ msg, docType, invoiceRemoteId }: RowProps) => {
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
          // A status is short enough to be shown whole; a list of recipients would become too small to read.
          {...(msg.to ? {} : { ref: shrinkToFit, adjustsFontSizeToFit: true })}
          ellipsizeMode="tail"
          style={eventType === MsgStatusTypes.SIGNED && styles.signed}
        >
          {getSentStatusString(intl, msg, eventType, docType, dateFormat)}
        </Text>
        <SecondaryText testID="History item date">
          {dateToTimeString(intl, dateFormat, eventTime)}
        </SecondaryText>
        {desc ? <SecondaryText>{desc}</SecondaryText> : null}
        {eventType === MsgStatusTypes.FAILED_TO_SEND ? (
          <Button
            compact
            onPress={() => {
              const document = getInvoiceByRemoteId(invoiceRemoteId);
              if (document) void sendAgain(document, msg);
            }}
          >
            <Text style={styles.view}>{intl.formatMessage(appMessages.retry)}</Text>
          </Button>
        ) : null}
      </LeftItem>
      {eventType === MsgStatusTypes.VERSION_SAVED_MANUAL ? (
        <ButtonViewVersionHistory msg={msg} invoiceRemoteId={invoiceRemoteId} />
      ) : null}
    </Row>
  );
});

/** The History tab: what became of every e-mail about the document, and its stored versions. */
export const InvoiceHistoryScreen = observer(({ invoice, docType }: DocumentScreenProps) => {
  const intl = useIntl();
  const { version_history } = useFlags(['version_history']);
  const query = useMemo(() => getMsgsByInvoiceRemoteId(invoice.remoteId), [invoice.remoteId]);
  const isFocused = useIsFocused();
  const messages = useResults(query, isFocused);
  const entries = historyEntries(messages, invoice, version_history.enabled);
  useEffect(() => {
    if (!isFocused || !version_history.enabled || dialogsStore.hasShownVersionHistoryModal) return;
    // Who has just sent something waits for what becomes of it, or has to send it again.
    const isBusy = query
      .toArray()
      .some(msg => busyWith.includes(statusOf(msg).eventType as MsgStatusTypes));
    if (isBusy) return;
    void dialogsStore.setShouldShowVersionHistoryModal(true);
  }, [isFocused, query, version_history.enabled]);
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
            renderItem={({ item }) => {
              const row = { msg: item, docType, invoiceRemoteId: invoice.remoteId };
              return (
                <>
                  <MessageRow {...row} />
                  {version_history.enabled ? <VersionAutoSaveRow {...row} /> : null}
                </>
              );
            }}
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
  view: { fontWeight: '500', paddingRight: 5, color: '#2563EB' },
  versionRow: { paddingTop: 0 },
  icon: { alignSelf: 'flex-start', marginRight: 8, marginLeft: 26, marginBottom: 4 },
  signed: { color: '#15803D' },
});
