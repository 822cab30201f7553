import { observer } from 'mobx-react-lite';
import { type ReactNode, useCallback, useState } from 'react';
import { useIntl } from 'react-intl';
import { animateNextLayoutChange } from '../../../components/animateNextLayoutChange';
import { HeaderButton } from '../../../components/buttons';
import { ChoiceRow } from '../../../components/ChoiceRow';
import { ScreenScrollView } from '../../../components/containers';
import {
  type Form,
  MultilineFieldLarge,
  NumericField,
  SwitchField,
  TextField,
  useField,
} from '../../../components/form';
import { HorizontalSeparator, Row, Section, StrongRowText } from '../../../components/rows';
import { type DocTypes, ItemDiscountTypes, TaxTypes } from '../../../domain/docTypes';
import { formatCurrency, formatNumber } from '../../../i18n/formatting';
import { invoiceMessages, itemMessages } from '../../../i18n/messages';
import type { RInvoiceItem, RInvoiceSetting, RItem } from '../../../models/database';
import type { ScreenProps, WithBack } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { useRouteHandlers } from '../../../navigation/useRouteHandlers';
import { textOf } from './amountTexts';
import {
  InvoiceItemCodeWithAutofill,
  ItemSuggestionList,
  useItemSuggestions,
} from './InvoiceItemCodeWithAutofill';
import type { Suggestion } from './itemSuggestions';
import { type LineValues, lineErrors, lineFrom, lineTotal, lineValues } from './lineValues';
import { useDocumentForm } from './useDocumentForm';

declare module '../../../navigation/routes' {
  interface EditorFormParams {
    InvoiceItemScreen: {
      item: RInvoiceItem;
      newItem?: boolean;
      onSubmit: (item: RInvoiceItem, save: boolean) => unknown;
      onDelete: (item: RInvoiceItem, goBack: boolean) => unknown;
      setting: Partial<RInvoiceSetting>;
      docType: DocTypes;
      onSelectItem?: (item: RItem) => unknown;
    } & WithBack;
  }
}

type Props = ScreenProps<'InvoiceItemScreen'>;

export const invoiceItemNavigationOptions = ({ route, navigation }: Props) =>
  subScreenHeader({
    title: invoiceMessages.itemTitle,
    backLabel: 'Invoice item back',
    route,
    right: () => <ItemHeaderButton route={route} navigation={navigation} />,
  });

function ItemHeaderButton({ route: { params }, navigation }: Props) {
  const { newItem, onSelectItem, onDelete, item } = params;
  if (!newItem) {
    return (
      <HeaderButton
        iconName="delete"
        accessibilityLabel="Delete item button"
        onPress={() => onDelete(item, true)}
      />
    );
  }
  if (!onSelectItem) return null;
  return (
    <HeaderButton
      iconName="search"
      accessibilityLabel="Search item list button"
      onPress={() => navigation.navigate('ItemListScreen', { addToInvoice: true, onSelectItem })}
    />
  );
}

/** Room for one line of text above the suggestions. */
const oneLine = 48;

export function InvoiceItemScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const isTaxedPerItem = params.setting.taxType === TaxTypes.TAX_ITEM;
  const form = useDocumentForm<LineValues>({
    navigation,
    getInitialValues: () => lineValues(params.item, intl),
    validate: values => lineErrors(values, isTaxedPerItem, intl),
    toResult: values => [lineFrom(values, isTaxedPerItem), values.save],
    hand: params.onSubmit,
  });

  const fillIn = useCallback(
    (record: Suggestion) =>
      form.setValues({
        code: record.code,
        save: false,
        rateString: textOf(intl, record.rate || null, 3),
        unitString: record.unit ?? '',
        taxable: record.taxable ?? false,
        description: record.description ?? null,
      }),
    [form, intl],
  );
  useRouteHandlers({ onSelectItem: fillIn });

  return (
    <ScreenScrollView>
      <Section>
        <CodeWithSuggestions form={form} params={params} onPick={fillIn}>
          <HorizontalSeparator />
          <NumericField
            form={form}
            name="rateString"
            label={text(invoiceMessages.rateLabel)}
            placeholder={formatCurrency(0)}
            accessibilityLabel="Invoice item rate field"
          />
          <HorizontalSeparator />
          <TextField
            form={form}
            name="unitString"
            label={text(invoiceMessages.unitLabel)}
            placeholder={text(invoiceMessages.unitLabelPlaceholders)}
            accessibilityLabel="Invoice item unit type field"
          />
          <HorizontalSeparator />
          <NumericField
            form={form}
            name="quantityString"
            label={text(invoiceMessages.quantityLabel)}
            placeholder={formatNumber(intl, 1)}
            accessibilityLabel="Invoice item quantity field"
          />
          <HorizontalSeparator />
          <DiscountFields form={form} />
          <HorizontalSeparator />
          <SwitchField
            form={form}
            name="taxable"
            clickable
            label={text(invoiceMessages.taxableLabel)}
            accessibilityLabel="Invoice item taxable field"
            onToggle={() => isTaxedPerItem && animateNextLayoutChange()}
          />
          {isTaxedPerItem ? <TaxRateField form={form} /> : null}
          <LineTotal form={form} />
        </CodeWithSuggestions>
      </Section>
      <Section>
        <MultilineFieldLarge
          form={form}
          name="description"
          placeholder={text(invoiceMessages.itemAdditionalDetailsPlaceholder)}
          accessibilityLabel="Item additional details field"
        />
      </Section>
      <Section>
        <SwitchField
          form={form}
          name="save"
          clickable
          label={text(itemMessages.saveItem)}
          accessibilityLabel="Invoice item save field"
        />
      </Section>
    </ScreenScrollView>
  );
}

interface OfLine {
  form: Form<LineValues>;
}

interface CodeProps extends OfLine {
  params: Props['route']['params'];
  onPick: (suggestion: Suggestion) => void;
  children: ReactNode;
}

/** The line's text with its suggestions, which lie over the other fields. Those aren't drawn anew with each letter. */
function CodeWithSuggestions({ form, params, onPick, children }: CodeProps) {
  const suggestions = useItemSuggestions(form, params.docType, onPick);
  const [codeHeight, setCodeHeight] = useState(oneLine);
  return (
    <>
      <InvoiceItemCodeWithAutofill
        form={form}
        suggestions={suggestions}
        autoFocus={!params.item.code}
        onHeight={setCodeHeight}
      />
      {children}
      <ItemSuggestionList suggestions={suggestions} top={Math.max(oneLine, codeHeight)} />
    </>
  );
}

function DiscountFields({ form }: OfLine) {
  const intl = useIntl();
  const type = useField(form, 'discountType').value;
  const types = [
    {
      value: ItemDiscountTypes.DISCOUNT_PERCENTAGE,
      label: intl.formatMessage(invoiceMessages.discountTypePercentage),
    },
    {
      value: ItemDiscountTypes.DISCOUNT_FLAT,
      label: intl.formatMessage(invoiceMessages.discountTypeFlatAmount),
    },
  ];
  const isFlat = type === ItemDiscountTypes.DISCOUNT_FLAT;
  return (
    <>
      <ChoiceRow
        label={intl.formatMessage(invoiceMessages.discountLabel)}
        shown={types[isFlat ? 1 : 0]?.label ?? ''}
        accessibilityLabel="Invoice item discount type"
        options={types}
        onChoose={chosen => form.setFieldValue('discountType', chosen)}
      />
      <NumericField
        form={form}
        name="discountRateString"
        label={intl.formatMessage(itemMessages.discountAmountLabel)}
        placeholder={isFlat ? formatNumber(intl, 0) : intl.formatNumber(0, { style: 'percent' })}
        accessibilityLabel="Invoice item discount amount"
      />
    </>
  );
}

function TaxRateField({ form }: OfLine) {
  const intl = useIntl();
  if (!useField(form, 'taxable').value) return null;
  return (
    <NumericField
      form={form}
      name="taxRateString"
      label={intl.formatMessage(invoiceMessages.invoiceItemTaxRateLabel)}
      placeholder={intl.formatNumber(0, { style: 'percent' })}
      accessibilityLabel="Invoice item tax rate field"
    />
  );
}

const LineTotal = observer(({ form }: OfLine) => {
  const total = lineTotal({
    quantityString: String(useField(form, 'quantityString').value),
    rateString: String(useField(form, 'rateString').value),
    discountRateString: String(useField(form, 'discountRateString').value),
    discountType: useField(form, 'discountType').value as number,
  });
  return (
    <Row
      strong
      separator="top"
      left={<StrongRowText>{useIntl().formatMessage(invoiceMessages.totalLabel)}</StrongRowText>}
      right={
        <StrongRowText accessibilityLabel="Invoice item total field">
          {formatCurrency(total)}
        </StrongRowText>
      }
    />
  );
});
