import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { HeaderButton } from '../../components/buttons';
import { ScreenScrollView } from '../../components/containers';
import { DatePicker } from '../../components/datePicker';
import { MultilineFieldSmall, NumericField, TextField } from '../../components/form';
import { HorizontalSeparator, Row, Section } from '../../components/rows';
import { succeeds } from '../../components/succeeds';
import { FieldLabel, Text } from '../../components/text';
import { dateToString, stringToDate } from '../../domain/dateTexts';
import { formatCurrency, formatDate } from '../../i18n/formatting';
import { localeStore } from '../../i18n/localeStore';
import { appMessages, expenseMessages } from '../../i18n/messages';
import { RExpense, type RPhoto, realm } from '../../models/database';
import { defaultExpense } from '../../models/expenses';
import type { ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { useRecordForm } from '../../navigation/useRecordForm';
import type { ListForm } from '../../navigation/unfinishedForm';
import { useUnfinishedForm } from '../../navigation/useUnfinishedForm';
import { ExpensePhotoRow } from './ExpensePhotoRow';
import { onLatePhoto, onSubmitExpense } from './expenseActions';
import { type ExpenseValues, expenseErrors, expenseFrom, expenseValues } from './expenseForm';
import { isUnreviewed } from './receiptReading';

type Props = ScreenProps<'ExpenseScreen'>;

export const expenseNavigationOptions = ({ route }: Pick<Props, 'route'>) => {
  const { expense, onDelete } = route.params;
  return subScreenHeader({
    title: appMessages.expenseTitle,
    backLabel: 'Expense back',
    route,
    right: expense
      ? () => (
          <HeaderButton
            iconName="delete"
            accessibilityLabel="Delete expense button"
            onPress={() => void onDelete(expense.remoteId, true)}
          />
        )
      : undefined,
  });
};

/** One that is being entered once more must not become a second one. */
function newExpense(params: object) {
  const { origin } = params as { origin?: ListForm };
  return { ...defaultExpense(), ...(origin && { remoteId: origin.remoteId }) };
}

/** Edits one expense, or makes a new one. */
export function ExpenseScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const [expense] = useState(() => params.expense ?? newExpense(params));
  const [isPickingDate, setPickingDate] = useState(false);
  const { form } = useRecordForm<RExpense, RExpense, ExpenseValues>({
    navigation,
    type: RExpense,
    opened: expense,
    toValues: record => expenseValues(record, intl),
    validate: values => expenseErrors(values, intl),
    save: values => onSubmitExpense(expense, expenseFrom(values)),
  });

  const { setFieldValue } = form;
  useEffect(() => {
    if (isUnreviewed(expense)) setFieldValue('expenseReviewed', true);
  }, [expense, setFieldValue]);
  // After that, so that a receipt which was only looked at doesn't count as half typed.
  useUnfinishedForm(form, { list: 'ExpenseListScreen', remoteId: expense.remoteId });

  const isLeft = useRef(false);
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        isLeft.current = true;
      }),
    [navigation],
  );
  const [generation] = useState(() => realm().generation);
  const addPhoto = ({ remoteId }: RPhoto) => {
    if (!isLeft.current) setFieldValue('photoRemoteId', remoteId);
    // After a log-out the records are another account's.
    else if (realm().generation === generation)
      void succeeds(() => onLatePhoto(expense, remoteId), intl);
  };

  const { purchaseDate } = form.values;
  const date = purchaseDate ? stringToDate(purchaseDate) : undefined;

  return (
    <ScreenScrollView>
      <Section>
        <ExpensePhotoRow
          key={form.values.photoRemoteId}
          photoRemoteId={form.values.photoRemoteId}
          onAdd={addPhoto}
          onOpen={expensePhoto => navigation.navigate('ExpensePhotoScreen', { expensePhoto })}
        />
      </Section>
      <Section>
        <TextField
          form={form}
          name="merchantName"
          label={text(expenseMessages.merchantLabel)}
          placeholder={text(expenseMessages.merchantPlaceholder)}
          accessibilityLabel="Expense merchant field"
        />
        <HorizontalSeparator />
        <TextField
          form={form}
          name="category"
          label={text(expenseMessages.categoryLabel)}
          placeholder={text(expenseMessages.categoryPlaceholder)}
          accessibilityLabel="Expense category field"
        />
        <HorizontalSeparator />
        <Row
          clickable
          separator
          onPress={() => {
            Keyboard.dismiss();
            setPickingDate(true);
          }}
          left={<FieldLabel>{text(expenseMessages.dateLabel)}</FieldLabel>}
          right={<Text>{formatDate(intl, localeStore.dateFormat, date)}</Text>}
        />
        <NumericField
          form={form}
          name="totalAmountString"
          label={text(expenseMessages.totalLabel)}
          placeholder={formatCurrency(0)}
          accessibilityLabel="Expense total field"
          alwaysShowError
        />
        <HorizontalSeparator />
        <NumericField
          form={form}
          name="taxAmountString"
          label={text(expenseMessages.taxLabel)}
          placeholder={formatCurrency(0)}
          accessibilityLabel="Expense tax field"
          alwaysShowError
        />
      </Section>
      <Section>
        <MultilineFieldSmall
          form={form}
          name="description"
          placeholder={text(expenseMessages.descriptionPlaceholder)}
          accessibilityLabel="Expense description field"
        />
      </Section>
      <DatePicker
        isVisible={isPickingDate}
        date={date}
        onCancel={() => setPickingDate(false)}
        onConfirm={day => {
          setPickingDate(false);
          setFieldValue('purchaseDate', dateToString(day));
        }}
      />
    </ScreenScrollView>
  );
}
