import {
  createMaterialTopTabNavigator,
  type MaterialTopTabBarProps,
  type MaterialTopTabNavigationEventMap,
  type MaterialTopTabNavigationOptions,
} from '@react-navigation/material-top-tabs';
import type { ParamListBase, ScreenListeners, TabNavigationState } from '@react-navigation/native';
import {
  type ComponentType,
  createElement,
  type ReactElement,
  type ReactNode,
  useEffect,
  useState,
} from 'react';
import {
  AppState,
  Platform,
  type StyleProp,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { shrinkToFit } from '../components/text';
import { AppTheme } from '../components/theme';
import { isIpad, PlatformValue } from '../platform/platformHelpers';

export const TabBarLabelStyles = {
  regular: {
    color: '#ffffff',
    fontSize: 16,
    fontWeight: PlatformValue('400', 'normal'),
    textTransform: 'capitalize',
  },
} as const satisfies Record<string, TextStyle>;

type TabBarOptions = {
  style?: StyleProp<ViewStyle>;
  tabStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  indicatorStyle?: StyleProp<ViewStyle>;
  activeTintColor?: string;
  inactiveTintColor?: string;
  pressColor?: string;
  allowFontScaling?: boolean;
};

type TabListeners = ScreenListeners<
  TabNavigationState<ParamListBase>,
  MaterialTopTabNavigationEventMap
>;

/** Each tab names its own properties; `screenProps` has to fit them. */
type TabScreen = ComponentType<never>;

type TopTab =
  | TabScreen
  | {
      screen: TabScreen;
      options?:
        | MaterialTopTabNavigationOptions
        | ((props: never) => MaterialTopTabNavigationOptions);
      listeners?: TabListeners;
    };

type TopTabsOptions = {
  tabBarComponent?: (props: MaterialTopTabBarProps) => ReactNode;
  /** A tab is built when it is first shown. On unless switched off. */
  lazy?: boolean;
  lazyPlaceholder?: () => ReactNode;
  swipeEnabled?: boolean;
  screenOptions?: MaterialTopTabNavigationOptions;
  /** Merged over the usual look, style by style. */
  tabBarOptions?: TabBarOptions;
};

const look = (own: TabBarOptions = {}): MaterialTopTabNavigationOptions => ({
  tabBarStyle: [{ backgroundColor: AppTheme.colorPrimary, height: 48 }, own.style],
  tabBarItemStyle: [
    {
      backgroundColor: 'transparent',
      justifyContent: 'center',
      // The label gets the tab's width, not its own, so that a long one is made smaller.
      alignItems: 'stretch',
      height: 48,
      paddingHorizontal: 6,
    },
    own.tabStyle,
  ],
  tabBarLabel: ({ color, children }) => (
    <Text
      ref={shrinkToFit}
      numberOfLines={1}
      adjustsFontSizeToFit
      allowFontScaling={own.allowFontScaling ?? false}
      style={[TabBarLabelStyles.regular, { color, textAlign: 'center' }, own.labelStyle]}
    >
      {children}
    </Text>
  ),
  tabBarIndicatorStyle: [
    {
      backgroundColor: AppTheme.background.white,
      height: 4,
      borderTopLeftRadius: 4,
      borderTopRightRadius: 4,
    },
    own.indicatorStyle,
  ],
  tabBarActiveTintColor: own.activeTintColor ?? AppTheme.text.inverse,
  tabBarInactiveTintColor: own.inactiveTintColor ?? AppTheme.text.inverse,
  tabBarPressColor: own.pressColor ?? AppTheme.colorAccent,
});

/** iPads lay the tabs out wrongly after a change of app state, so there they are built anew. */
function useIdentity(): string {
  const [appState, setAppState] = useState('');
  useEffect(() => {
    if (!isIpad()) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const subscription = AppState.addEventListener('change', state => {
      timer = setTimeout(() => setAppState(state), 50);
    });
    return () => {
      subscription.remove();
      clearTimeout(timer);
    };
  }, []);
  return `tab-navigator-${appState}`;
}

// In the browser the tabs also take a screen that opens above them for a change of page, and would
// take the focus from its first field.
const keyboardDismissMode = Platform.OS === 'web' ? 'on-drag' : 'auto';

// Merely hidden pages are scrolled into view by a browser that focuses something on them, and stay half there.
const pages = Platform.select({ web: { overflow: 'clip' } as unknown as ViewStyle });

/** Tabs at the top of a screen, in the record's order. What comes as `screenProps` reaches every tab. */
export function createTopTabBarNavigator<ScreenProps extends object = object>(
  screens: Readonly<Record<string, TopTab>>,
  options: TopTabsOptions = {},
): ComponentType<{ screenProps?: ScreenProps }> {
  const Tabs = createMaterialTopTabNavigator<ParamListBase>();
  const tabs = Object.entries(screens).map(([name, tab]) => ({
    name,
    ...(typeof tab === 'object' && 'screen' in tab ? tab : { screen: tab as TabScreen }),
  })) as {
    name: string;
    screen: TabScreen;
    options?: MaterialTopTabNavigationOptions;
    listeners?: TabListeners;
  }[];
  const {
    lazy = true,
    lazyPlaceholder,
    swipeEnabled,
    tabBarComponent,
    tabBarOptions,
    screenOptions,
  } = options;

  return function TopTabNavigator({ screenProps }): ReactElement {
    return (
      <Tabs.Navigator
        key={useIdentity()}
        backBehavior="initialRoute"
        keyboardDismissMode={keyboardDismissMode}
        tabBar={tabBarComponent}
        style={pages}
        screenOptions={{
          ...look(tabBarOptions),
          lazy,
          lazyPlaceholder,
          swipeEnabled,
          ...screenOptions,
        }}
      >
        {tabs.map(({ name, screen, options: tabOptions, listeners }) => (
          <Tabs.Screen
            key={name}
            name={name}
            options={tabOptions}
            listeners={listeners}
            initialParams={{ tab: name }}
          >
            {props => createElement(screen as ComponentType<object>, { ...props, ...screenProps })}
          </Tabs.Screen>
        ))}
      </Tabs.Navigator>
    );
  };
}
