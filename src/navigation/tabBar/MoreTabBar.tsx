import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { BackHandler, Pressable, StyleSheet } from 'react-native';
import { ModalManager } from '../../components/modals';
import { redesignNavigationIconsMap } from '../../components/icons';
import { Text } from '../../components/text';
import { AppTheme } from '../../components/theme';
import { appMessages } from '../../i18n/messages/appMessages';
import { clientMessages } from '../../i18n/messages/clientMessages';
import { itemMessages } from '../../i18n/messages/itemMessages';
import { staticIntl } from '../../i18n/staticIntl';
import { PlatformValue } from '../../platform/platformHelpers';
import type { AppStore } from '../../stores/appStore';
import {
  getActiveRouteName,
  navigateToClients,
  navigateToItems,
  navigateToReports,
} from '../navigationService';
import { BottomSheet } from './BottomSheet';
import { usePaymentsEligibility } from '../paymentsTab';
import type { TabIconName } from './TabBarNavigationBox';

type TabItemProps = {
  onPress: () => void;
  testId: string;
  iconName: TabIconName;
  title: string;
  isHighlighted: boolean;
};

function TabItem({ onPress, testId, iconName, title, isHighlighted }: TabItemProps) {
  const TabIcon = redesignNavigationIconsMap[iconName];
  return (
    <Pressable
      role="button"
      accessibilityLabel={title}
      testID={testId}
      onPress={onPress}
      style={styles.row}
    >
      <TabIcon focused={isHighlighted} />
      <Text style={[styles.title, isHighlighted && styles.highlightedTitle]}>{title}</Text>
    </Pressable>
  );
}

/** The destinations that have no place of their own in the bar. */
export const MoreTabBar = observer(({ app }: { app: AppStore }) => {
  useEffect(() => {
    const subscription = BackHandler.addEventListener(
      'hardwareBackPress',
      () => app.shouldShowMoreTabNavigationOptions,
    );
    return () => subscription.remove();
  }, [app]);
  return app.shouldShowMoreTabNavigationOptions ? (
    <ModalManager modalType="MoreTabBarNavigation">
      <MoreSheet close={() => app.setShouldShowMoreTabNavigationOptions(false)} />
    </ModalManager>
  ) : null;
});

function MoreSheet({ close }: { close: () => void }) {
  const current = getActiveRouteName();
  const isPaymentsEligible = usePaymentsEligibility().eligible.length > 0;
  const goTo = (navigate: () => void) => () => {
    navigate();
    close();
  };
  return (
    <BottomSheet onClosed={close} label={staticIntl.formatMessage(appMessages.more)}>
      <TabItem
        iconName="clients"
        testId="moreTabBarNavigationClientsButton"
        isHighlighted={current === 'ClientListScreen'}
        title={staticIntl.formatMessage(clientMessages.clientListTitle)}
        onPress={goTo(navigateToClients)}
      />
      <TabItem
        iconName="items"
        testId="moreTabBarNavigationItemsButton"
        isHighlighted={current === 'ItemListScreen'}
        title={staticIntl.formatMessage(itemMessages.itemListTitle)}
        onPress={goTo(navigateToItems)}
      />
      {isPaymentsEligible ? (
        <TabItem
          iconName="graph"
          testId="moreTabBarNavigationReportsButton"
          isHighlighted={current === 'ReportsScreen'}
          title={staticIntl.formatMessage(appMessages.reports)}
          onPress={goTo(() => navigateToReports({ tab: 'clients' }))}
        />
      ) : null}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 24,
    minHeight: 52,
  },
  title: {
    flex: 1,
    color: AppTheme.text.primary,
    fontSize: AppTheme.text.size.medium,
    fontWeight: PlatformValue('400', 'normal'),
  },
  highlightedTitle: { fontWeight: PlatformValue('500', 'bold') },
});
