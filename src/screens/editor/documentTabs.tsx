/*
 * Builds the tab navigators that hold a document's edit, preview and history screens. One list
 * describes the tabs, and a factory turns it into a navigator, with or without the freedom to
 * swipe and the badge on the history tab. Both variants are created once, when the module loads,
 * so a caller chooses between them by component and not by a prop.
 */
import type { ComponentType } from 'react';
import { invoiceMessages, appMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { createTopTabBarNavigator } from '../../navigation/topTabs';
import { VersionHistoryIndicator } from '../documents/versions/VersionHistoryIndicator';
import { InvoiceHistoryScreen } from '../documents/history/InvoiceHistoryScreen';
import { InvoicePreviewScreen } from '../documents/preview/InvoicePreviewScreen';
import { InvoiceScreen } from './InvoiceScreen';
import type { DocumentScreenProps } from './screenProps';

/**
 * The values are the route names of the tabs, so navigating to a tab must use exactly these
 * strings.
 */
export const InvoiceTabs = { EDIT: 'Edit', PREVIEW: 'Preview', HISTORY: 'History' } as const;

const tabs = [
  {
    name: InvoiceTabs.EDIT,
    title: appMessages.edit,
    label: 'Invoice tab edit',
    testID: 'invoiceEditTab',
    screen: InvoiceScreen,
  },
  {
    name: InvoiceTabs.PREVIEW,
    title: invoiceMessages.preview,
    label: 'Invoice tab preview',
    testID: 'invoicePreviewTab',
    screen: InvoicePreviewScreen,
  },
  {
    name: InvoiceTabs.HISTORY,
    title: invoiceMessages.history,
    label: 'Invoice tab history',
    testID: 'invoiceHistoryTab',
    screen: InvoiceHistoryScreen,
  },
] as const;

/** Titles are formatted when the options are read, in the language of that moment. */
const createTabs = (isGuided: boolean): ComponentType<{ screenProps?: DocumentScreenProps }> =>
  createTopTabBarNavigator<DocumentScreenProps>(
    Object.fromEntries(
      tabs.map(({ name, title, label, testID, screen }) => {
        // When the condition is false, the spread adds nothing, so `tabBarBadge` is absent and not
        // merely undefined.
        const options = () => ({
          title: staticIntl.formatMessage(title),
          tabBarAccessibilityLabel: label,
          tabBarButtonTestID: testID,
          ...(name === InvoiceTabs.HISTORY &&
            !isGuided && { tabBarBadge: () => <VersionHistoryIndicator /> }),
        });
        // The pairs become an object that keeps the order of the list, as string keys like these
        // stay in the order of insertion.
        return [name, { screen, options }];
      }),
    ),
    { swipeEnabled: !isGuided },
  );

export const DocumentTabs = createTabs(false);
/** While the guide leads, only it changes the tab, and nothing else asks to be looked at. */
export const GuidedDocumentTabs = createTabs(true);
