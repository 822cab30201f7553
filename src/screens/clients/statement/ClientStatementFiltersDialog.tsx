import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { type IntlShape, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { PrimaryButton, SecondaryButton } from '../../../components/buttons';
import { Dropdown } from '../../../components/form';
import {
  BaseModal,
  BaseModalContentView,
  BaseModalTitle,
  DateField,
  FilterRow,
} from '../../../components/modals';
import { trackButtonTap } from '../../../diagnostics/trackEvent';
import { clientMessages } from '../../../i18n/messages';
import { getClientByRemoteId } from '../../../models/clients';
import { getOS } from '../../../platform/platformHelpers';
import {
  defaultFilters,
  type StatementFilters,
  statementStore,
  type StatementType,
} from './statementStore';

const types: readonly (readonly [StatementType, (typeof clientMessages)['statementTitle']])[] = [
  ['all-invoices', clientMessages.statementFilterDropdownSelectionAllInvoices],
  ['outstanding-invoices', clientMessages.statementFilterDropdownSelectionOutstandingInvoices],
  ['paid-invoices', clientMessages.statementFilterDropdownSelectionPaidInvoices],
];

const LONG_NAME = 60;
const LONGEST_TITLE = 85;

export function statementTitle(intl: IntlShape, name = ''): string {
  const title = intl.formatMessage(clientMessages.statementTitle, { client: name });
  return name.length > LONG_NAME ? `${title.slice(0, LONGEST_TITLE)}...` : title;
}

/** Which invoices a client's statement lists. Mounted for good, so that it knows the last choice. */
export const ClientStatementFiltersDialog = observer(() => {
  const intl = useIntl();
  const text = intl.formatMessage;
  const [chosen, setChosen] = useState<Partial<StatementFilters>>({});
  const store = statementStore;
  if (!store.shouldShowClientStatementFiltersDialog) return null;

  // Asked for at each showing: the dialog outlives New Year.
  const filters = { ...defaultFilters(), ...chosen };
  const { from, to } = filters;
  const change = (changes: Partial<StatementFilters>) => setChosen({ ...chosen, ...changes });
  const close = (buttonText: string, action: string) => {
    void trackButtonTap({ text: buttonText, action, platform: getOS() });
    store.setShouldShowClientStatementFiltersDialog(false);
  };
  const cancel = () => {
    close('Cancel', 'dismiss-statement-filter');
    setChosen({});
  };
  const apply = () => {
    store.setClientStatementFilters(chosen);
    close('Apply Changes', 'apply-statement-filter');
  };
  const client = getClientByRemoteId(store.clientStatementRemoteId ?? '');

  return (
    <BaseModal modalType="ClientStatementFilters" onDismissOutside={cancel}>
      <BaseModalTitle
        title={statementTitle(intl, client?.billingName ?? '')}
        accessibilityLabel="Client statement title"
      />
      <BaseModalContentView style={styles.content}>
        <FilterRow title={text(clientMessages.statementFilterInclude)}>
          <Dropdown
            accessibilityLabel={text(clientMessages.statementFilterInclude)}
            selectedValue={filters.customerStatementType}
            data={types.map(([value, label]) => ({ value, label: text(label) }))}
            onChange={customerStatementType => change({ customerStatementType })}
            extStyles={{ container: styles.dropdown }}
          />
        </FilterRow>
        <FilterRow title={text(clientMessages.statementFilterFrom)}>
          <DateField
            label={text(clientMessages.statementFilterFrom)}
            value={from}
            maximumDate={to}
            setValue={day => change({ from: day, to })}
          />
        </FilterRow>
        <FilterRow title={text(clientMessages.statementFilterTo)}>
          <DateField
            label={text(clientMessages.statementFilterTo)}
            value={to}
            minimumDate={from}
            setValue={day => change({ from, to: day })}
          />
        </FilterRow>
        <View style={styles.buttons}>
          <SecondaryButton flex onPress={cancel}>
            {text(clientMessages.statementFilterCancel)}
          </SecondaryButton>
          <PrimaryButton flex onPress={apply}>
            {text(clientMessages.statementFilterApply)}
          </PrimaryButton>
        </View>
      </BaseModalContentView>
    </BaseModal>
  );
});

const styles = StyleSheet.create({
  content: { paddingTop: 0, gap: 16 },
  dropdown: { minWidth: 190 },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 12 },
});
