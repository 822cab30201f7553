import type { ComponentType, FunctionComponent } from 'react';
import { invoiceMessages, appMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { registeredScreen } from '../../navigation/screenRegistry';
import { createTopTabBarNavigator } from '../../navigation/topTabs';
import { VersionHistoryIndicator } from '../documents/versions/VersionHistoryIndicator';
import { InvoiceScreen } from './InvoiceScreen';
import type { DocumentScreenProps } from './screenProps';

export const InvoiceTabs = { EDIT: 'Edit', PREVIEW: 'Preview', HISTORY: 'History' } as const;

type TabScreen = FunctionComponent<never> | undefined;

const tabs = [
  {
    name: InvoiceTabs.EDIT,
    title: appMessages.edit,
    label: 'Invoice tab edit',
    testID: 'invoiceEditTab',
    getScreen: (): TabScreen => InvoiceScreen,
  },
  {
    name: InvoiceTabs.PREVIEW,
    title: invoiceMessages.preview,
    label: 'Invoice tab preview',
    testID: 'invoicePreviewTab',
    getScreen: () => registeredScreen('Preview')?.screen as TabScreen,
  },
  {
    name: InvoiceTabs.HISTORY,
    title: invoiceMessages.history,
    label: 'Invoice tab history',
    testID: 'invoiceHistoryTab',
    getScreen: () => registeredScreen('History')?.screen as TabScreen,
  },
] as const;

/** Titles are formatted when the options are read, in the language of that moment. */
const createTabs = (swipeEnabled: boolean): ComponentType<{ screenProps?: DocumentScreenProps }> =>
  createTopTabBarNavigator<DocumentScreenProps>(
    Object.fromEntries(
      tabs.flatMap(({ name, title, label, testID, getScreen }) => {
        const screen = getScreen();
        const options = () => ({
          title: staticIntl.formatMessage(title),
          tabBarAccessibilityLabel: label,
          tabBarButtonTestID: testID,
          ...(name === InvoiceTabs.HISTORY && { tabBarBadge: () => <VersionHistoryIndicator /> }),
        });
        return screen ? [[name, { screen, options }]] : [];
      }),
    ),
    { swipeEnabled },
  );

let regular: ReturnType<typeof createTabs> | undefined;
let guided: ReturnType<typeof createTabs> | undefined;

// Built at the first document, when every area has registered its screens.
export const documentTabs = () => (regular ??= createTabs(true));
export const guidedDocumentTabs = () => (guided ??= createTabs(false));
