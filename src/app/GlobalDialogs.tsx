import { SyncIndicator } from '../components/banners';
import { ModalManagerContextProvider } from '../components/modals';
import { MoreTabBar } from '../navigation/tabBar/MoreTabBar';
import { PaymentsPrompts, PaymentsReminderModal } from '../payments/prompts';
import { ClientStatementFiltersDialog } from '../screens/clients/statement/ClientStatementFiltersDialog';
import { ExpenseExportFiltersDialog } from '../screens/expenses/ExpenseExportFiltersDialog';
import { app } from '../stores/appStore';

/**
 * The dialogs that any screen may call for. Each draws nothing until it is wanted, and one shows at
 * a time: of several that come together the last in this order.
 */
export const GlobalDialogs = () => (
  <ModalManagerContextProvider>
    <ExpenseExportFiltersDialog />
    <ClientStatementFiltersDialog />
    <SyncIndicator app={app} />
    <PaymentsReminderModal />
    <MoreTabBar app={app} />
    <PaymentsPrompts />
  </ModalManagerContextProvider>
);
