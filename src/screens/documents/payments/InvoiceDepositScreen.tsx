import { useIntl } from 'react-intl';
import { ChoiceRow } from '../../../components/ChoiceRow';
import { ScreenScrollView } from '../../../components/containers';
import { NumericField } from '../../../components/form';
import { Section } from '../../../components/rows';
import { depositAmountError, numberError, requiredError } from '../../../components/validators';
import { DepositTypes } from '../../../domain/docTypes';
import { formatCurrency, parseNumber, withColon } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import type { ScreenProps, WithBack } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import type { Deposit } from './paymentChanges';
import { textOf } from '../../editor/subscreens/amountTexts';
import { type DepositValues, depositFrom, depositRates } from './depositValues';
import { useDocumentForm } from '../../editor/subscreens/useDocumentForm';

declare module '../../../navigation/routes' {
  interface EditorFormParams {
    InvoiceDepositScreen: {
      deposit: Partial<Deposit>;
      balanceTotal: number;
      onSubmit: (deposit: Partial<Deposit>) => unknown;
    } & WithBack;
  }
}

type Props = ScreenProps<'InvoiceDepositScreen'>;

export const invoiceDepositNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.paymentDepositsTitle,
    backLabel: 'Invoice deposit back',
    route,
  });

export function InvoiceDepositScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const { deposit, balanceTotal } = params;
  const field = text(invoiceMessages.paymentAmount);

  const amountErrorOf = (amount: string) => {
    if (amount === '') return requiredError(intl, field);
    const value = parseNumber(amount);
    if (!(value > 0)) return numberError(intl, field);
    return value < balanceTotal ? undefined : depositAmountError(intl);
  };
  const form = useDocumentForm<DepositValues>({
    navigation,
    getInitialValues: () => ({
      ...deposit,
      depositRateString: textOf(intl, deposit.depositRate, 0),
      depositAmountString: textOf(intl, deposit.depositAmount, 2),
    }),
    validate: ({ depositType, depositRateString, depositAmountString }) => ({
      depositAmountString:
        depositType === DepositTypes.FLAT ? amountErrorOf(depositAmountString) : undefined,
      depositRateString:
        depositType === DepositTypes.PERCENT &&
        !depositRates.includes(parseNumber(depositRateString || 0))
          ? numberError(intl, field)
          : undefined,
    }),
    toResult: values => [depositFrom(values)],
    hand: params.onSubmit,
  });

  const { depositType, depositRateString } = form.values;
  const types = [
    { value: DepositTypes.NONE, label: text(invoiceMessages.paymentDepositsNoDeposit) },
    { value: DepositTypes.PERCENT, label: text(invoiceMessages.paymentTypePercent) },
    { value: DepositTypes.FLAT, label: text(invoiceMessages.paymentTypeFlatAmount) },
  ];
  const rateLabel = (rate: number) => (rate ? `${rate}%` : text(invoiceMessages.paymentNone));

  return (
    <ScreenScrollView>
      <Section>
        <ChoiceRow
          label={withColon(text(invoiceMessages.paymentTypeTitle))}
          shown={types.find(({ value }) => value === (depositType ?? 0))?.label ?? ''}
          accessibilityLabel="Deposit type"
          options={types}
          onChoose={type => {
            form.setFieldValue('depositType', type);
            if (type !== DepositTypes.PERCENT) form.setFieldValue('depositRateString', '0');
            if (type !== DepositTypes.FLAT) form.setFieldValue('depositAmountString', '0');
          }}
        />
        {depositType === DepositTypes.PERCENT ? (
          <ChoiceRow
            label={withColon(field)}
            shown={rateLabel(parseNumber(depositRateString || 0))}
            accessibilityLabel="Deposit rate"
            options={depositRates.map(rate => ({ value: rate, label: rateLabel(rate) }))}
            onChoose={rate => form.setFieldValue('depositRateString', String(rate))}
          />
        ) : null}
        {depositType === DepositTypes.FLAT ? (
          <NumericField
            form={form}
            name="depositAmountString"
            label={field}
            placeholder={formatCurrency(0)}
            accessibilityLabel="Deposit amount"
          />
        ) : null}
      </Section>
    </ScreenScrollView>
  );
}
