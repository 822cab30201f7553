import { useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useCallback, useState } from 'react';
import { useIntl } from 'react-intl';
import { Platform, StyleSheet, View } from 'react-native';
import { BorderButton } from '../../../components/buttons';
import { Icon } from '../../../components/icons';
import { Row, Section, StrongRowText } from '../../../components/rows';
import { PlaceholderText, TextSmall } from '../../../components/text';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { formatCurrency, formatNumber, multiplicationSign } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoice, RInvoiceItem } from '../../../models/database';
import { defaultInvoiceItem } from '../../../models/documents/record';
import type { DocumentAmounts } from '../../../models/documents/totals';
import { getPlatform } from '../../../platform/platformHelpers';
import { DraggableInvoiceItem, InvoiceItemComponent } from './InvoiceItemComponent';
import { SortableList } from './SortableList';
import { useFirstThenAll } from './useFirstThenAll';
import { invoiceTourStyle, type OnboardSteps } from './tour';

interface InvoiceItemSectionProps {
  invoice: RInvoice;
  amounts: Pick<DocumentAmounts, 'subtotal'>;
  onboardStep?: OnboardSteps;
  onItemPress: (item: RInvoiceItem) => void;
  onItemDelete: (item: RInvoiceItem) => void;
  onSaveItemOrder: (items: RInvoiceItem[]) => void;
}

export function InvoiceItemSection({
  invoice: { items },
  amounts,
  onboardStep,
  onItemPress,
  onItemDelete,
  onSaveItemOrder,
}: InvoiceItemSectionProps) {
  // Holds for the number of lines it was switched on with: another line ends it.
  const [reorderedCount, setReorderedCount] = useState<number>();
  const isReordering = reorderedCount === items.length;
  useFocusEffect(useCallback(() => setReorderedCount(undefined), []));

  const shown = useFirstThenAll(items);
  const { formatMessage } = useIntl();
  // Phones tell by themselves how a row is moved.
  const byKeys =
    Platform.OS === 'web' ? `, ${formatMessage(invoiceMessages.reorderItemsByKeys)}` : '';

  return (
    <Section style={invoiceTourStyle(onboardStep, ['tour-item-list'])}>
      {items.length > 1 ? (
        <ReorderRow
          isReordering={isReordering}
          onPress={() => setReorderedCount(isReordering ? undefined : items.length)}
        />
      ) : null}
      {isReordering ? (
        <SortableList
          entries={items}
          labelOf={item => `${item.code ?? ''}${byKeys}`}
          renderEntry={(item, isDragged) => (
            <DraggableInvoiceItem item={item} isDragged={isDragged} />
          )}
          onReorder={onSaveItemOrder}
        />
      ) : (
        shown.map(item => (
          <InvoiceItemComponent
            key={item.remoteId}
            item={item}
            onPress={onItemPress}
            onLongPress={onItemDelete}
          />
        ))
      )}
      <InvoiceAddItem onPress={() => onItemPress(defaultInvoiceItem())} />
      <InvoiceSubtotalComponent subtotal={amounts.subtotal} />
    </Section>
  );
}

function ReorderRow({ isReordering, onPress }: { isReordering: boolean; onPress: () => void }) {
  const intl = useIntl();
  const toggle = () => {
    const button = isReordering ? 'doneButtonClicked' : 'reorderButtonClicked';
    void trackEvent({ name: `reorder-items-${button}`, meta: { platform: getPlatform() } });
    onPress();
  };
  return (
    <View style={styles.reorder}>
      <BorderButton paddingVertical={4} onPress={toggle}>
        {isReordering ? <Icon name="all-done" size={14} type="link" /> : null}
        <TextSmall>
          {isReordering
            ? ` ${intl.formatMessage(invoiceMessages.reorderItemsDone)}`
            : intl.formatMessage(invoiceMessages.reorderItems)}
        </TextSmall>
      </BorderButton>
    </View>
  );
}

export const InvoiceAddItem = observer(({ onPress }: { onPress: () => void }) => {
  const intl = useIntl();
  return (
    <Row
      clickable
      accessibilityLabel="Invoice add item"
      onPress={onPress}
      left={
        <>
          <PlaceholderText>{intl.formatMessage(invoiceMessages.addItemLabel)}</PlaceholderText>
          <PlaceholderText> </PlaceholderText>
        </>
      }
      right={
        <>
          <PlaceholderText>
            {`${formatNumber(intl, 0)} ${multiplicationSign} ${formatCurrency(0)}`}
          </PlaceholderText>
          <PlaceholderText>{formatCurrency(0)}</PlaceholderText>
        </>
      }
    />
  );
});

export const InvoiceSubtotalComponent = observer(
  ({ subtotal }: Partial<Pick<DocumentAmounts, 'subtotal'>>) => (
    <Row
      strong
      separator="top"
      left={<StrongRowText>{useIntl().formatMessage(invoiceMessages.subtotalLabel)}</StrongRowText>}
      right={
        <StrongRowText testID="invoiceSubtotal">{formatCurrency(subtotal ?? 0)}</StrongRowText>
      }
    />
  ),
);

const styles = StyleSheet.create({
  reorder: { alignItems: 'flex-end', padding: 8 },
});
