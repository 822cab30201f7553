import { observer } from 'mobx-react-lite';
import { useEffect, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Button, PrimaryButton } from '../../components/buttons';
import { Icon } from '../../components/icons';
import { ExpenseEmptyListContent, useVisibleResults } from '../../components/lists';
import { InverseText, LinkText } from '../../components/text';
import { expenseMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { type RExpense, removeObjectPrototype } from '../../models/database';
import { getAllExpenses, getExpenseByRemoteId } from '../../models/expenses';
import { dispatch } from '../../navigation/navigationService';
import type { RouteParams, ScreenProps } from '../../navigation/routes';
import { getSettingsButton } from '../../navigation/settingsButton';
import { type ListForm, withOrigin } from '../../navigation/unfinishedForm';
import { useReturningForm } from '../../navigation/useUnfinishedForm';
import { ExpenseCreateButton } from './ExpenseCreateButton';
import { ExpenseList } from './ExpenseList';
import { onDeleteExpense } from './expenseActions';
import { getExpenseListData } from './expenseListData';
import { offerExpenseActions } from './expenseMenu';
import { scanLostReceipt, scanNewReceipt } from './newReceipt';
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
    const open = (expense?: RExpense, origin?: ListForm) => {
      // A second tap, while the editor slides in, must not put another expense under its header.
      if (!navigation.isFocused()) return;
      const params: RouteParams['ExpenseScreen'] = {
        expense: expense && removeObjectPrototype(expense),
        onDelete: (remoteId, popAfter) =>
          onDeleteExpense(remoteId, popAfter, intl, action => {
            // The editor closes by itself if nothing was typed into it.
            if (!navigation.isFocused()) dispatch(action);
          }),
      };
      navigation.navigate('ExpenseScreen', withOrigin(params, origin));
    };
    const offerActions = (expense: RExpense) => {
      Keyboard.dismiss();
      void offerExpenseActions(expense, open, intl);
    };
    return {
      open,
      add: () => open(),
      scan: scanNewReceipt,
      press(expense: RExpense) {
        if (getReadingFailure(expense)) offerActions(expense);
        else if (canBeEdited(expense)) open(expense);
      },
      offerActions,
    };
  }, [navigation, intl]);
  useEffect(() => void scanLostReceipt(), []);
  useReturningForm(form => handlers.open(getExpenseByRemoteId(form.remoteId), form));

  if (expenseListData.length === 0) {
    return (
      <View style={styles.screen}>
        <ExpenseEmptyListContent
          accessibilityLabel="Empty expense list"
          iconName="expense"
          heading={intl.formatMessage(expenseMessages.emptyListHeading)}
          subheading={intl.formatMessage(expenseMessages.emptyListSubheading)}
        >
          <PrimaryButton style={styles.scan} onPress={handlers.scan}>
            <Icon name="camera" type="inverse" size={20} />
            <InverseText style={styles.scanText}>
              {intl.formatMessage(expenseMessages.scanReceipt)}
            </InverseText>
          </PrimaryButton>
          <Button style={styles.record} onPress={handlers.add}>
            <LinkText>{intl.formatMessage(expenseMessages.recordReceiptManually)}</LinkText>
          </Button>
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
      <ExpenseCreateButton handleScanReceipt={handlers.scan} handleManualEntry={handlers.add} />
    </View>
  );
});

const styles = StyleSheet.create({
  screen: { flex: 1 },
  scan: { marginTop: 24, gap: 8 },
  scanText: { fontWeight: '600' },
  record: { marginTop: 8 },
});
