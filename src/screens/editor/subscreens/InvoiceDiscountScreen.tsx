import { useIntl } from 'react-intl';
import { ChoiceRow } from '../../../components/ChoiceRow';
import { ScreenScrollView } from '../../../components/containers';
import { NumericField } from '../../../components/form';
import { Section } from '../../../components/rows';
import { discountRateError, numberError, requiredError } from '../../../components/validators';
import { DiscountTypes } from '../../../domain/docTypes';
import { formatCurrency, parseNumber } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import type { ScreenProps, WithBack } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import type { Discount } from '../changes/moneyChanges';
import { textOf } from './amountTexts';
import { type DiscountValues, discountFrom } from './discountValues';
import { useDocumentForm } from './useDocumentForm';

declare module '../../../navigation/routes' {
  interface EditorFormParams {
    InvoiceDiscountScreen: {
      discount: Partial<Discount>;
      onSubmit: (discount: Partial<Discount>) => unknown;
    } & WithBack;
  }
}

type Props = ScreenProps<'InvoiceDiscountScreen'>;

export const invoiceDiscountNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.discountLabel,
    backLabel: 'Invoice discount back',
    route,
  });

export function InvoiceDiscountScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const { discount } = params;
  const rateField = text(invoiceMessages.discountPercentageLabel);
  const amountField = text(invoiceMessages.discountAmount);

  const rateErrorOf = (typed: string) => {
    if (typed === '') return requiredError(intl, rateField);
    const rate = parseNumber(typed);
    if (Number.isNaN(rate)) return numberError(intl, rateField);
    return rate > 0 && rate <= 100 ? undefined : discountRateError(intl, rateField);
  };
  const amountErrorOf = (typed: string) => {
    if (typed === '') return requiredError(intl, amountField);
    return parseNumber(typed) > 0 ? undefined : numberError(intl, amountField);
  };
  const form = useDocumentForm<DiscountValues>({
    navigation,
    getInitialValues: () => ({
      ...discount,
      discountRateString: textOf(intl, discount.discountRate, 3),
      discountAmountString: textOf(intl, discount.discountAmount, 2),
    }),
    validate: ({ discountType, discountRateString, discountAmountString }) => ({
      discountRateString:
        discountType === DiscountTypes.DISCOUNT_PERCENTAGE
          ? rateErrorOf(discountRateString)
          : undefined,
      discountAmountString:
        discountType === DiscountTypes.DISCOUNT_FLAT_AMOUNT
          ? amountErrorOf(discountAmountString)
          : undefined,
    }),
    toResult: values => [discountFrom(values)],
    hand: params.onSubmit,
  });

  const { discountType } = form.values;
  const types = [
    { value: DiscountTypes.DISCOUNT_NONE, label: text(invoiceMessages.discountTypeNone) },
    {
      value: DiscountTypes.DISCOUNT_PERCENTAGE,
      label: text(invoiceMessages.discountTypePercentage),
    },
    {
      value: DiscountTypes.DISCOUNT_FLAT_AMOUNT,
      label: text(invoiceMessages.discountTypeFlatAmount),
    },
  ];

  return (
    <ScreenScrollView>
      <Section>
        <ChoiceRow
          label={text(invoiceMessages.discountLabel)}
          shown={types.find(({ value }) => value === (discountType ?? 0))?.label ?? ''}
          accessibilityLabel="Discount type"
          options={types}
          onChoose={type => form.setFieldValue('discountType', type)}
        />
        {discountType === DiscountTypes.DISCOUNT_PERCENTAGE ? (
          <NumericField
            form={form}
            name="discountRateString"
            label={rateField}
            placeholder={intl.formatNumber(0, { style: 'percent' })}
            accessibilityLabel="Discount rate"
          />
        ) : null}
        {discountType === DiscountTypes.DISCOUNT_FLAT_AMOUNT ? (
          <NumericField
            form={form}
            name="discountAmountString"
            label={amountField}
            placeholder={formatCurrency(0)}
            accessibilityLabel="Discount amount"
          />
        ) : null}
      </Section>
    </ScreenScrollView>
  );
}
