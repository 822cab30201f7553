import { useIntl } from 'react-intl';
import { ExpandableFab } from '../../components/floating';
import { expenseMessages } from '../../i18n/messages';

interface ExpenseCreateButtonProps {
  handleScanReceipt: () => void;
  handleManualEntry: () => void;
}

export function ExpenseCreateButton({
  handleScanReceipt,
  handleManualEntry,
}: ExpenseCreateButtonProps) {
  const intl = useIntl();
  return (
    <ExpandableFab
      iconName="add"
      accessibilityLabel="Expense create button"
      childButtons={[
        {
          iconName: 'camera',
          label: intl.formatMessage(expenseMessages.scanReceipt),
          accessibilityLabel: 'Expense scan receipt button',
          onPress: handleScanReceipt,
        },
        {
          iconName: 'pencil',
          label: intl.formatMessage(expenseMessages.manualEntry),
          accessibilityLabel: 'Expense manual entry button',
          onPress: handleManualEntry,
        },
      ]}
    />
  );
}
