import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard, StyleSheet, View } from 'react-native';
import { PrimaryButton } from '../../components/buttons';
import { Fab } from '../../components/floating';
import { ExpenseEmptyListContent, useVisibleResults } from '../../components/lists';
import { expenseMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { type RExpense, removeObjectPrototype } from '../../models/database';
import { getAllExpenses } from '../../models/expenses';
import { dispatch } from '../../navigation/navigationService';
import type { ScreenProps } from '../../navigation/routes';
import { getSettingsButton } from '../../navigation/settingsButton';
import { ExpenseList } from './ExpenseList';
import { onDeleteExpense } from './expenseActions';
import { getExpenseListData } from './expenseListData';
import { offerExpenseActions } from './expenseMenu';
import { canBeEdited, getReadingFailure } from './receiptReading';

type Props = ScreenProps<'ExpenseListScreen'>;

export const expenseListNavigationOptions = ({ navigation }: Pick<Props, 'navigation'>) => ({
  title: staticIntl.formatMessage(expenseMessages.expenseListTitle),
  headerLeft: () => getSettingsButton(navigation),
});

/** What the user has spent, by year. */
export const ExpenseListScreen = observer(function ExpenseListScreen({ navigation }: Props) {
  const intl = useIntl();
  const expenses = useVisibleResults(getAllExpenses());
  const expenseListData = useMemo(() => getExpenseListData(expenses), [expenses]);

  // The rows compare their handlers, so these must last.
  const handlers = useMemo(() => {
    const open = (expense?: RExpense) => {
      // A second tap, while the editor slides in, must not put another expense under its header.
      if (!navigation.isFocused()) return;
      navigation.navigate('ExpenseScreen', {
        expense: expense && removeObjectPrototype(expense),
        onDelete: (remoteId, popAfter) => onDeleteExpense(remoteId, popAfter, intl, dispatch),
      });
    };
    const offerActions = (expense: RExpense) => {
      Keyboard.dismiss();
      void offerExpenseActions(expense, open, intl);
    };
    return {
      add: () => open(),
      press(expense: RExpense) {
        if (getReadingFailure(expense)) offerActions(expense);
        else if (canBeEdited(expense)) open(expense);
      },
      offerActions,
    };
  }, [navigation, intl]);

  if (expenseListData.length === 0) {
    return (
      <View style={styles.screen}>
        <ExpenseEmptyListContent
          accessibilityLabel="Empty expense list"
          iconName="expense"
          heading={intl.formatMessage(expenseMessages.emptyListHeading)}
        >
          <PrimaryButton style={styles.record} onPress={handlers.add}>
            {intl.formatMessage(expenseMessages.recordReceiptManually)}
          </PrimaryButton>
        </ExpenseEmptyListContent>
      </View>
    );
  }
  return (
    <View style={styles.screen}>
      <ExpenseList
        expenseListData={expenseListData}
        onPress={handlers.press}
        onLongPress={handlers.offerActions}
      />
      <Fab iconName="add" accessibilityLabel="Expense create button" onPress={handlers.add} />
    </View>
  );
});

const styles = StyleSheet.create({
  screen: { flex: 1 },
  record: { marginTop: 24 },
});
