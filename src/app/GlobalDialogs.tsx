import { SyncIndicator } from '../components/banners';
import { ModalManagerContextProvider } from '../components/modals';
import { MoreTabBar } from '../navigation/tabBar/MoreTabBar';
import { PaymentsPrompts, PaymentsReminderModal } from '../payments/prompts';
import { ClientStatementFiltersDialog } from '../screens/clients/statement/ClientStatementFiltersDialog';
import { ExpenseExportFiltersDialog } from '../screens/expenses/ExpenseExportFiltersDialog';
import { AcornFinancingModal } from '../screens/growth/financing/AcornFinancingModal';
import { AppRatingDialog } from '../screens/growth/ratings/AppRatingDialog';
import { HappinessRatingDialog } from '../screens/growth/ratings/HappinessRatingDialog';
import { PaypalPaymentsRatingDialog } from '../screens/growth/ratings/PaypalPaymentsRatingDialog';
import { AdvocateConsentModal } from '../screens/growth/referral/AdvocateConsentModal';
import { ReferralLimitModal } from '../screens/growth/referral/ReferralLimitModal';
import { VersionHistoryModal } from '../screens/growth/VersionHistoryModal';
import { app } from '../stores/appStore';

/**
 * The dialogs that any screen may call for. Each draws nothing until it is wanted, and one shows at
 * a time: of several that come together the last in this order.
 */
export const GlobalDialogs = () => (
  <ModalManagerContextProvider>
    <AppRatingDialog />
    <AcornFinancingModal />
    <HappinessRatingDialog />
    <PaypalPaymentsRatingDialog />
    <ExpenseExportFiltersDialog />
    <ClientStatementFiltersDialog />
    <SyncIndicator app={app} />
    <PaymentsReminderModal />
    <MoreTabBar app={app} />
    <PaymentsPrompts />
    <AdvocateConsentModal />
    <ReferralLimitModal />
    <VersionHistoryModal />
  </ModalManagerContextProvider>
);
