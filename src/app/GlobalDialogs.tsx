import { SyncIndicator } from '../components/banners';
import { ModalManagerContextProvider } from '../components/modals';
import { MoreTabBar } from '../navigation/tabBar/MoreTabBar';
import { ExpenseExportFiltersDialog } from '../screens/expenses/ExpenseExportFiltersDialog';
import { app } from '../stores/appStore';

/** The dialogs that any screen may call for. Each draws nothing until it is wanted, and one shows at a time. */
export const GlobalDialogs = () => (
  <ModalManagerContextProvider>
    <SyncIndicator app={app} />
    <MoreTabBar app={app} />
    <ExpenseExportFiltersDialog />
  </ModalManagerContextProvider>
);
