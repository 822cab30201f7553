import { useIntl } from 'react-intl';
import { ChoiceRow } from '../../components/ChoiceRow';
import { ScreenBackground, ScreenScrollView } from '../../components/containers';
import { type Form, NumericField, SwitchField, TextField } from '../../components/form';
import { Row, Section } from '../../components/rows';
import { succeeds } from '../../components/succeeds';
import { SecondaryText } from '../../components/text';
import { TaxTypes } from '../../domain/docTypes';
import { invoiceMessages } from '../../i18n/messages';
import { saveChangedSettings } from '../../models/settings';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useScreenForm } from '../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import {
  hasRate,
  storedTaxes,
  type TaxForm,
  taxErrors,
  taxesFrom,
  taxFormOf,
  taxesToCome,
  taxSettings,
} from './taxes';

type Props = ScreenProps<'InvoiceTaxesScreen'>;

export const invoiceTaxesNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.taxLabelPlaceholder,
    backLabel: 'Invoice taxes back',
    route,
  });

const types = [
  { value: TaxTypes.TAX_NONE, label: invoiceMessages.taxTypeNone },
  { value: TaxTypes.TAX_SUBTOTAL, label: invoiceMessages.taxTypeSubtotal },
  { value: TaxTypes.TAX_DEDUCTED, label: invoiceMessages.taxTypeDeducted },
  { value: TaxTypes.TAX_ITEM, label: invoiceMessages.taxTypeItem },
];

/** Edits the tax of new documents, and of the open one when a document led here. */
export function InvoiceTaxesScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const form: Form<TaxForm> = useScreenForm<TaxForm>({
    navigation,
    getInitialValues: () => taxFormOf(intl, params?.taxes ?? storedTaxes()),
    validate: values => taxErrors(intl, values),
    save(values) {
      void succeeds(() => saveChangedSettings(taxSettings(taxesToCome(intl, form))), intl);
      return params?.onSubmit?.(taxesFrom(values));
    },
  });
  useUnfinishedForm(form);

  const taxType = form.values.taxType ?? TaxTypes.TAX_NONE;
  const options = types.map(({ value, label }) => ({ value, label: text(label) }));
  return (
    <ScreenBackground>
      <ScreenScrollView>
        <Section>
          <ChoiceRow
            label={text(invoiceMessages.taxTypeLabel)}
            shown={options.find(({ value }) => value === taxType)?.label ?? ''}
            accessibilityLabel="Tax type"
            options={options}
            onChoose={type => form.setFieldValue('taxType', type)}
          />
          {taxType === TaxTypes.TAX_NONE ? null : (
            <TextField
              form={form}
              name="taxLabel"
              label={text(invoiceMessages.taxLabelLabel)}
              placeholder={text(invoiceMessages.taxLabelPlaceholder)}
              accessibilityLabel="Tax label"
            />
          )}
          {hasRate({ taxType }) ? (
            <NumericField
              form={form}
              name="taxRateString"
              label={text(invoiceMessages.taxRateLabel)}
              placeholder={intl.formatNumber(0, { style: 'percent' })}
              accessibilityLabel="Tax rate"
            />
          ) : null}
        </Section>
        {taxType === TaxTypes.TAX_SUBTOTAL || taxType === TaxTypes.TAX_ITEM ? (
          <Section>
            <SwitchField
              form={form}
              name="taxInclusive"
              label={text(invoiceMessages.taxInclusiveLabel)}
              accessibilityLabel="Tax inclusive"
            />
            <Row
              left={<SecondaryText>{text(invoiceMessages.taxInclusiveInstructions)}</SecondaryText>}
            />
          </Section>
        ) : null}
      </ScreenScrollView>
    </ScreenBackground>
  );
}
