import { useIntl } from 'react-intl';
import { HeaderButton } from '../../components/buttons';
import { ScreenScrollView } from '../../components/containers';
import {
  MultilineFieldLarge,
  MultilineFieldSmall,
  NumericField,
  SwitchField,
  TextField,
} from '../../components/form';
import { HorizontalSeparator, Section } from '../../components/rows';
import { formatCurrency } from '../../i18n/formatting';
import { invoiceMessages, itemMessages } from '../../i18n/messages';
import { RItem } from '../../models/database';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useRecordForm } from '../../navigation/useRecordForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import { type EditedItem, type ItemValues, itemErrors, itemFrom, itemValues } from './itemForm';

type Props = ScreenProps<'ItemScreen'>;

export const itemNavigationOptions = ({ route }: Pick<Props, 'route'>) => {
  const { item, newItem, onDelete } = route.params;
  return subScreenHeader({
    title: invoiceMessages.itemTitle,
    backLabel: 'Item back',
    route,
    right: newItem
      ? undefined
      : () => (
          <HeaderButton
            iconName="delete"
            accessibilityLabel="Delete item button"
            onPress={() => void onDelete?.(item.remoteId, true)}
          />
        ),
  });
};

/** Edits one item of the catalogue. The list that opened it does the storing. */
export function ItemScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const { form } = useRecordForm<RItem, EditedItem, ItemValues>({
    navigation,
    type: RItem,
    opened: params.item,
    toValues: item => itemValues(item, intl),
    deletionQuestion: itemMessages.deleteItemMessageGeneric,
    validate: values => itemErrors(values, intl),
    save: values => params.onSubmit(itemFrom(values), params.newItem ? 'CREATE' : 'EDIT'),
  });
  useUnfinishedForm(form, { list: 'ItemListScreen', remoteId: params.item.remoteId });

  return (
    <ScreenScrollView>
      <Section>
        <MultilineFieldSmall
          form={form}
          name="code"
          placeholder={text(invoiceMessages.descriptionLabel)}
          accessibilityLabel="Item description field"
          autoFocus={!params.item.updatedAt}
        />
        <HorizontalSeparator />
        <NumericField
          form={form}
          name="rateString"
          label={text(invoiceMessages.rateLabel)}
          placeholder={formatCurrency(0)}
          accessibilityLabel="Item rate field"
        />
        <HorizontalSeparator />
        <TextField
          form={form}
          name="unit"
          label={text(invoiceMessages.unitLabel)}
          placeholder={text(invoiceMessages.unitLabelPlaceholders)}
          accessibilityLabel="Item unit type field"
        />
        <HorizontalSeparator />
        <SwitchField
          form={form}
          name="taxable"
          clickable
          label={text(invoiceMessages.taxableLabel)}
          accessibilityLabel="Item taxable field"
        />
      </Section>
      <Section>
        <MultilineFieldLarge
          form={form}
          name="description"
          placeholder={text(invoiceMessages.itemAdditionalDetailsPlaceholder)}
          accessibilityLabel="Item additional details field"
        />
      </Section>
    </ScreenScrollView>
  );
}
