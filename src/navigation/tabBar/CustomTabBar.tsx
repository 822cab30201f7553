import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { NavigationIcon } from '../../components/icons';
import { AppTheme } from '../../components/theme';
import { appMessages } from '../../i18n/messages/appMessages';
import type { MessageDefinition } from '../../i18n/messages/defineMessages';
import { expenseMessages } from '../../i18n/messages/expenseMessages';
import { invoiceMessages } from '../../i18n/messages/invoiceMessages';
import { staticIntl } from '../../i18n/staticIntl';
import {
  focusedRoute,
  getRouteNameFromNavigationState,
  type StateRecord,
} from '../navigationState';
import { app } from '../../stores/appStore';
import { usePaymentsEligibility } from '../paymentsTab';
import { ReportsOrPaymentsTab } from './ReportsOrPaymentsTab';
import { TabBarButton, TabBarNavigationBox, type TabIconName } from './TabBarNavigationBox';

const tabs: readonly { name: string; icon: TabIconName; title: MessageDefinition }[] = [
  { name: 'Invoices', icon: 'invoices', title: invoiceMessages.invoiceListTitle },
  { name: 'Estimates', icon: 'estimate', title: invoiceMessages.estimateListTitle },
  { name: 'Expenses', icon: 'expenses', title: expenseMessages.expenseListTitle },
];

/** The bar belongs to the first screen of each tab; an editor or a list's sub-page has the screen to itself. */
function isAboveFirstScreen(state: StateRecord): boolean {
  const tab = focusedRoute(state);
  if (getRouteNameFromNavigationState(state) === 'InvoiceNavigator') return true;
  // All pages of the payments tab are first pages: which one shows depends on the user's accounts.
  return (
    tab?.name !== 'Payments' && (tab?.state?.index ?? (tab?.state?.routes.length ?? 1) - 1) !== 0
  );
}

type Props = Pick<BottomTabBarProps, 'state'> & {
  navigation: { navigate(name: string, params?: object): void };
};

export const CustomTabBar = observer(({ state, navigation }: Props) => {
  const { bottom } = useSafeAreaInsets();
  const eligibility = usePaymentsEligibility();
  if (isAboveFirstScreen(state as StateRecord)) return null;

  const focusedName = state.routes[state.index]?.name;
  const moreRoutes = ['Clients', 'Items', ...(eligibility.eligible.length > 0 ? ['Reports'] : [])];
  const isMore = moreRoutes.includes(focusedName ?? '');
  return (
    <View role="tablist" style={[styles.bar, { height: 50 + bottom, paddingBottom: bottom }]}>
      {tabs.map(({ name, icon, title }) => (
        <TabBarNavigationBox
          key={name}
          routeName={name}
          iconName={icon}
          localizedTitle={staticIntl.formatMessage(title)}
          focused={focusedName === name}
          handleTabPress={() => navigation.navigate(name)}
        />
      ))}
      <ReportsOrPaymentsTab
        focused={focusedName === 'Reports'}
        focusedRouteName={focusedName}
        eligiblePaymentsTabProviders={eligibility}
      />
      <TabBarButton
        testID="moreTabBar"
        title={staticIntl.formatMessage(appMessages.more)}
        focused={isMore}
        onPress={() => app.setShouldShowMoreTabNavigationOptions(true)}
      >
        <NavigationIcon
          name="overflow"
          size={22}
          color={isMore ? AppTheme.colorPrimary : AppTheme.text.secondary}
          style={styles.moreIcon}
        />
      </TabBarButton>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: AppTheme.background.white },
  moreIcon: { transform: [{ rotate: '90deg' }] },
});
