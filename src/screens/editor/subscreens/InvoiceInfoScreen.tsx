import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { ChoiceRow } from '../../../components/ChoiceRow';
import { ScreenScrollView } from '../../../components/containers';
import { DatePicker } from '../../../components/datePicker';
import { TextField } from '../../../components/form';
import { HorizontalSeparator, Row, Section } from '../../../components/rows';
import { FieldLabel, Text } from '../../../components/text';
import { invoiceNumberError, requiredError } from '../../../components/validators';
import { dateToString, stringToDate } from '../../../domain/dateTexts';
import { DocTypes, InvoiceTermTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import { getTermsLabel } from '../../../components/lists/dueLabel';
import { termsValues } from '../../../models/documents/terms';
import { invoiceNumberRegex, setSetting } from '../../../models/settings';
import type { ScreenProps, WithBack } from '../../../navigation/routes';
import { subScreenHeader } from '../../../navigation/subScreenHeader';
import { dayOf, type InvoiceInfo } from '../changes/headChanges';
import { type Dates, withDueDate } from './dueDate';
import { useDocumentForm } from './useDocumentForm';

declare module '../../../navigation/routes' {
  interface EditorFormParams {
    InvoiceInfoScreen: {
      invoiceInfo: InvoiceInfo;
      docType: DocTypes;
      onSubmit: (values: InvoiceInfo) => unknown;
    } & WithBack;
  }
}

type Props = ScreenProps<'InvoiceInfoScreen'>;

export const invoiceInfoNavigationOptions = ({ route }: Pick<Props, 'route'>) =>
  subScreenHeader({
    title: invoiceMessages.invoiceNumberLabel,
    backLabel: 'Invoice info back',
    route,
  });

export const InvoiceInfoScreen = observer(({ navigation, route: { params } }: Props) => {
  const intl = useIntl();
  const text = intl.formatMessage;
  const [docType] = useState(params.docType);
  const isInvoice = docType !== DocTypes.DOCTYPE_ESTIMATE;
  const [picker, setPicker] = useState<'date' | 'dueDate'>();
  const numberLabel = text(
    isInvoice ? invoiceMessages.invoiceNumberLabel : invoiceMessages.estimateNumberLabel,
  );

  const form = useDocumentForm<InvoiceInfo>({
    navigation,
    getInitialValues: () => params.invoiceInfo,
    validate({ invoiceNumber }) {
      const number = invoiceNumber?.trim();
      if (!number) return { invoiceNumber: requiredError(intl, numberLabel) };
      return invoiceNumberRegex.test(number)
        ? {}
        : { invoiceNumber: invoiceNumberError(intl, numberLabel) };
    },
    toResult: values => [{ ...values, invoiceNumber: values.invoiceNumber?.trim() }],
    beforeHanding({ invoiceTerms }) {
      if (isInvoice) void setSetting(SettingKeys.PaymentTerms, invoiceTerms);
    },
    hand: params.onSubmit,
  });

  const { invoiceDate, invoiceTerms, invoiceDueDate } = form.values;
  const date = stringToDate(dayOf(invoiceDate));
  const dueDate = invoiceDueDate ? stringToDate(invoiceDueDate) : undefined;
  const shown = (day: Date | undefined) => formatDate(intl, localeStore.dateFormat, day);
  const pick = (which: typeof picker) => () => {
    Keyboard.dismiss();
    setPicker(which);
  };
  const changeDates = (dates: Omit<Dates, 'invoiceDueDate'>) =>
    form.setValues(isInvoice ? withDueDate(dates) : { invoiceDate: dates.invoiceDate });

  return (
    <ScreenScrollView>
      <Section>
        <TextField
          form={form}
          name="invoiceNumber"
          label={numberLabel}
          placeholder={text(
            isInvoice
              ? invoiceMessages.invoiceNumberPlaceholder
              : invoiceMessages.estimateNumberPlaceholder,
          )}
          accessibilityLabel="Invoice number"
          autoFocus
          autoCapitalize="characters"
          maxLength={15}
          alwaysShowError
        />
        <HorizontalSeparator />
        <Row
          clickable
          separator
          onPress={pick('date')}
          left={<FieldLabel>{text(invoiceMessages.dateLabel)}</FieldLabel>}
          right={<Text>{shown(date)}</Text>}
        />
        {isInvoice ? (
          <>
            <ChoiceRow
              label={text(invoiceMessages.termsLabel)}
              shown={termsValues.includes(invoiceTerms) ? getTermsLabel(invoiceTerms, intl) : ''}
              accessibilityLabel="Invoice terms"
              options={termsValues.map(value => ({ value, label: getTermsLabel(value, intl) }))}
              onChoose={terms => changeDates({ invoiceDate, invoiceTerms: terms })}
            />
            <Row
              clickable
              separator
              onPress={pick('dueDate')}
              left={<FieldLabel>{text(invoiceMessages.dueDateLabel)}</FieldLabel>}
              right={<Text>{shown(dueDate)}</Text>}
            />
          </>
        ) : null}
        <TextField
          form={form}
          name="poNumber"
          label={text(invoiceMessages.poNumber)}
          accessibilityLabel="Purchase Order number"
        />
      </Section>
      <DatePicker
        isVisible={picker !== undefined}
        date={(picker === 'dueDate' && dueDate) || date}
        onCancel={() => setPicker(undefined)}
        onConfirm={day => {
          setPicker(undefined);
          if (picker === 'date') changeDates({ invoiceDate: dateToString(day), invoiceTerms });
          else {
            form.setValues({
              invoiceDueDate: dateToString(day),
              invoiceTerms: InvoiceTermTypes.CUSTOM,
            });
          }
        }}
      />
    </ScreenScrollView>
  );
});
