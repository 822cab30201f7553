import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { FabFooterSpacer } from '../../components/containers';
import { LongList, useScrollToTop } from '../../components/lists';
import { Row } from '../../components/rows';
import { BoldText, SecondaryText, Text } from '../../components/text';
import { GridUnit } from '../../components/theme';
import { formatCurrency } from '../../i18n/formatting';
import { RItem, realm } from '../../models/database';

interface Handlers {
  onPress: (item: RItem) => void;
  onLongPress: (item: RItem) => void;
}

interface ItemListProps extends Handlers {
  /** The items' keys. A list of thousands then reads only those that it draws. */
  itemListData: string[];
}

const keyOf = (remoteId: string) => remoteId;

const rowHeight = GridUnit(7);

export function ItemList({ itemListData, ...handlers }: ItemListProps) {
  return (
    <LongList
      ref={useScrollToTop(itemListData)}
      rows={itemListData}
      rowHeight={rowHeight + StyleSheet.hairlineWidth}
      keyOf={keyOf}
      renderRow={remoteId => {
        // The store hands out the same record until it changes, so the row draws again only then.
        const item = realm().get(RItem, remoteId);
        return item && <ItemRow item={item} {...handlers} />;
      }}
      footer={<FabFooterSpacer />}
    />
  );
}

const ItemRow = observer(function ItemRow({
  item,
  onPress,
  onLongPress,
}: Handlers & { item: RItem }) {
  return (
    <Row
      clickable
      separator
      accessibilityLabel={item.code}
      onPress={() => onPress(item)}
      onLongPress={() => onLongPress(item)}
      style={styles.row}
      left={
        <>
          <BoldText numberOfLines={1} ellipsizeMode="tail" style={styles.line}>
            {item.code}
          </BoldText>
          {item.description ? (
            <SecondaryText numberOfLines={1} ellipsizeMode="tail" style={styles.line}>
              {item.description}
            </SecondaryText>
          ) : null}
        </>
      }
      centerRight
      right={<Text>{formatCurrency(item.rate, 3)}</Text>}
    />
  );
});

const styles = StyleSheet.create({
  row: { height: rowHeight, paddingVertical: 0 },
  line: { maxWidth: '100%' },
});
