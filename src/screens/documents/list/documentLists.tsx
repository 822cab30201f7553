import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { FunctionComponent } from 'react';
import { View } from 'react-native';
import { SearchButton } from '../../../components/lists';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { invoiceMessages, type MessageDefinition } from '../../../i18n/messages';
import { staticIntl } from '../../../i18n/staticIntl';
import { getSetting } from '../../../models/settings';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { getSettingsButton } from '../../../navigation/settingsButton';
import { createTopTabBarNavigator } from '../../../navigation/topTabs';
import { getOS } from '../../../platform/platformHelpers';
import { SearchModel } from '../../../stores/searchStore';
import { InvoiceListScreen, invoiceListNavigationOptions } from './InvoiceListScreen';
import { NewInvoiceButton } from './NewInvoiceButton';
import { EstimateListTabs, InvoiceListTabs, type ListTab } from './tabs';

/** Starts a new document. */
export function _onAdd(docType: DocTypes): void {
  navigateToInvoice(docType);
  void trackEvent({
    name: 'invoice-create',
    meta: {
      'doc-type': docType,
      platform: getOS(),
      template: getSetting(SettingKeys.ThemeTemplate) ?? 1,
      color: getSetting(SettingKeys.ThemeColor) ?? '',
      ...(docType === DocTypes.DOCTYPE_ESTIMATE && {
        'request-signature': getSetting(SettingKeys.EstimateSignatureRequired) === true,
      }),
    },
  });
}

type HeaderProps = { navigation: Parameters<typeof getSettingsButton>[0] };

const headerOptions =
  (title: MessageDefinition) =>
  ({ navigation }: HeaderProps): NativeStackNavigationOptions => ({
    title: staticIntl.formatMessage(title),
    headerLeft: () => getSettingsButton(navigation),
    headerRight: () => <SearchButton searchModel={SearchModel.Invoice} />,
  });

function createDocumentList(docType: DocTypes, testID: string, tabs: ListTab[]): FunctionComponent {
  const Tabs = createTopTabBarNavigator(
    Object.fromEntries(
      tabs.map(tab => [
        tab,
        { screen: InvoiceListScreen, options: invoiceListNavigationOptions(tab) },
      ]),
    ),
  );
  return function DocumentList() {
    return (
      <View style={{ flex: 1 }} testID={testID}>
        <Tabs />
        <NewInvoiceButton docType={docType} onAdd={() => _onAdd(docType)} />
      </View>
    );
  };
}

export const InvoicesListNavigator = {
  screen: createDocumentList(
    DocTypes.DOCTYPE_INVOICE,
    'invoicesNavigator',
    Object.values(InvoiceListTabs),
  ),
  options: headerOptions(invoiceMessages.invoiceListTitle),
};

export const EstimatesListNavigator = {
  screen: createDocumentList(
    DocTypes.DOCTYPE_ESTIMATE,
    'estimatesNavigator',
    Object.values(EstimateListTabs),
  ),
  options: headerOptions(invoiceMessages.estimateListTitle),
};
