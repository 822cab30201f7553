import { useCallback, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { succeeds } from '../../components/succeeds';
import { trackEvent } from '../../diagnostics/trackEvent';
import { invoiceMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import { realm } from '../../models/database';
import { getColor, getTemplate, saveDesign } from '../../models/documentDesign';
import type { ScreenOptions, ScreenProps } from '../../navigation/routes';
import { subScreenHeader } from '../../navigation/subScreenHeader';
import { createTopTabBarNavigator } from '../../navigation/topTabs';
import { useRouteHandlers } from '../../navigation/useRouteHandlers';
import { onBackKey } from '../../platform/backKey';
import { getOS } from '../../platform/platformHelpers';
import type { ChooserProps } from './chooser';
import { TemplateDesignScreen } from './TemplateDesignScreen';
import { TemplateStyleScreen } from './TemplateStyleScreen';

export const TemplateOptionsTabs = { DESIGN: 'Design', STYLE: 'Style' } as const;
type Tab = (typeof TemplateOptionsTabs)[keyof typeof TemplateOptionsTabs];

const titles = {
  [TemplateOptionsTabs.DESIGN]: invoiceMessages.templatesDesignTitle,
  [TemplateOptionsTabs.STYLE]: invoiceMessages.templatesStyleTitle,
};

/** The title is formatted when the tab bar reads it, in the language of that moment. */
export const templateTopTabsOptions = (tab: Tab) => () => ({
  title: staticIntl.formatMessage(titles[tab]),
  tabBarAccessibilityLabel: `Template ${tab} tab`,
});

const Tabs = createTopTabBarNavigator<ChooserProps>({
  [TemplateOptionsTabs.DESIGN]: {
    screen: TemplateDesignScreen,
    options: templateTopTabsOptions(TemplateOptionsTabs.DESIGN),
  },
  [TemplateOptionsTabs.STYLE]: {
    screen: TemplateStyleScreen,
    options: templateTopTabsOptions(TemplateOptionsTabs.STYLE),
  },
});

export const invoiceTemplateNavigationOptions: ScreenOptions<'InvoiceTemplateNavigator'> = ({
  route,
}) =>
  subScreenHeader({
    title: invoiceMessages.templatesTemplateTitle,
    backLabel: 'Invoice Template back',
    backTestID: 'invoiceTemplateBackButton',
    route,
  });

/** Chooses the design and colour of documents. Whoever opened it gets the choice on every way out. */
export function InvoiceTemplateNavigator({
  navigation,
  route,
}: ScreenProps<'InvoiceTemplateNavigator'>) {
  const intl = useIntl();
  // Opened by its address alone, it is about what new documents start with.
  const params: Partial<typeof route.params> = route.params ?? {};
  const { selectedColor, selectedTemplate } = params;
  const [selection, setSelection] = useState(() => ({
    color: params.color ?? getColor(),
    template: params.template ?? getTemplate(),
  }));
  // An opener that names no selection hears of changes only.
  const toHandOver = useRef({ color: selectedColor, template: selectedTemplate });
  const latest = useRef(selection);
  const [select] = useState(() => (change: Partial<typeof selection>) => {
    const chosen = { ...latest.current, ...change };
    if (chosen.color === latest.current.color && chosen.template === latest.current.template)
      return;
    // Not by way of the next drawing: the screen may be left right after a tap.
    latest.current = chosen;
    // A document without a colour of its own keeps none until one is chosen.
    toHandOver.current = { ...toHandOver.current, template: chosen.template, ...change };
    setSelection(chosen);
  });

  const [leave] = useState(() => () => {
    if (navigation.isFocused()) navigation.goBack();
  });
  const opener = useRef<typeof route.params.onBack>(
    (chosenColor, chosenTemplate) =>
      void succeeds(() => saveDesign(chosenColor, chosenTemplate), intl),
  );
  if (params.onBack && params.onBack !== leave) opener.current = params.onBack;
  useRouteHandlers({ onBack: leave });

  useEffect(() => {
    const { generation } = realm();
    return navigation.addListener('beforeRemove', () => {
      const chosen = toHandOver.current;
      // After a log-out the records are another account's.
      if (realm().generation === generation) opener.current(chosen.color, chosen.template);
    });
  }, [navigation]);

  useEffect(
    () =>
      onBackKey(() => {
        if (!navigation.isFocused()) return false;
        leave();
        return true;
      }),
    [navigation, leave],
  );

  const chooseTemplate = useCallback(
    (code: number) => {
      select({ template: code });
      void trackEvent({ name: 'template-selected', meta: { template: code, platform: getOS() } });
    },
    [select],
  );

  return (
    <Tabs
      screenProps={{
        selectedColor: selection.color,
        setSelectedColor: chosen => select({ color: chosen }),
        selectedTemplate: selection.template,
        setSelectedTemplateCallback: chooseTemplate,
      }}
    />
  );
}
