import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { Platform } from 'react-native';
import { Icon } from '../../../components/icons';
import { Row } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { ItemDiscountTypes } from '../../../domain/docTypes';
import {
  formatCurrency,
  formatNumber,
  multiplicationSign,
  parseNumber,
  formatPercentage,
} from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoiceItem } from '../../../models/database';
import { calcItemDiscount, calcItemSubtotal } from '../../../models/documents/totals';

interface InvoiceItemProps {
  item: RInvoiceItem;
  onPress: (item: RInvoiceItem) => void;
  onLongPress: (item: RInvoiceItem) => void;
}

const ItemTexts = ({ item: { code, description } }: { item: RInvoiceItem }) => (
  <>
    <Text numberOfLines={3} ellipsizeMode="tail">
      {code}
    </Text>
    {description ? (
      <SecondaryText numberOfLines={3} ellipsizeMode="tail">
        {description}
      </SecondaryText>
    ) : null}
  </>
);

/** A browser works out the layout of hundreds of lines at once, unless it may leave out those off screen. */
const laidOutWhenSeen = Platform.select<object>({
  web: { contentVisibility: 'auto', containIntrinsicSize: 'auto 50px' },
});

/** One line of the document. It draws again only when the line itself changes. */
export const InvoiceItemComponent = observer(({ item, onPress, onLongPress }: InvoiceItemProps) => {
  const intl = useIntl();
  const quantity = formatNumber(intl, parseNumber(item.quantity ?? 1, 3), 3, true);
  return (
    <Row
      clickable
      separator
      accessibilityLabel={item.code ?? undefined}
      onPress={() => onPress(item)}
      onLongPress={() => onLongPress(item)}
      style={laidOutWhenSeen}
      left={<ItemTexts item={item} />}
      right={
        <>
          <Text>{`${quantity} ${multiplicationSign} ${formatCurrency(item.rate, 3)}`}</Text>
          <Text>{formatCurrency(calcItemSubtotal(item))}</Text>
        </>
      }
      footer={item.discountRate ? <ItemDiscount item={item} /> : null}
    />
  );
});

const ItemDiscount = observer(({ item }: { item: RInvoiceItem }) => {
  const intl = useIntl();
  const label = intl.formatMessage(invoiceMessages.discountLabel);
  const isPercentage = item.discountType === ItemDiscountTypes.DISCOUNT_PERCENTAGE;
  if (!isPercentage && item.discountType !== ItemDiscountTypes.DISCOUNT_FLAT) return null;
  return (
    <>
      <SecondaryText>
        {isPercentage ? `${label} (${formatPercentage(intl, item.discountRate)})` : label}
      </SecondaryText>
      <SecondaryText>{formatCurrency(calcItemDiscount(item).neg())}</SecondaryText>
    </>
  );
});

export const DraggableInvoiceItem = ({
  item,
  isDragged,
}: {
  item: RInvoiceItem;
  isDragged: boolean;
}) => (
  <Row
    centerRight
    separator={!isDragged}
    style={laidOutWhenSeen}
    left={<ItemTexts item={item} />}
    right={<Icon name="drag-handle" size={35} type="placeholder" />}
  />
);
