import { ModalManagerContextProvider } from '../components/modals';
import { SyncIndicator } from '../components/photos';
import { MoreTabBar } from '../navigation/tabBar/MoreTabBar';

/** The dialogs that any screen may call for. Each draws nothing until it is wanted, and one shows at a time. */
export const GlobalDialogs = () => (
  <ModalManagerContextProvider>
    <SyncIndicator />
    <MoreTabBar />
  </ModalManagerContextProvider>
);
