import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type NavigationProp,
  type ParamListBase,
  type TabActionHelpers,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
  type TypedNavigator,
  useNavigationBuilder,
} from '@react-navigation/native';

type NoEvents = Record<string, { data?: undefined }>;

type Props = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  TabNavigationState<ParamListBase>,
  object,
  NoEvents,
  NavigationProp<ParamListBase>
>;

/** Shows one of its routes at a time and forgets the others: there is no way back between them. */
function SwitchNavigator(props: Props) {
  const { state, descriptors, render } = useNavigationBuilder<
    TabNavigationState<ParamListBase>,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    object,
    NoEvents
  >(TabRouter, { ...props, backBehavior: 'none' });
  const focused = state.routes[state.index];
  return render(focused ? descriptors[focused.key]?.render() : null);
}

type TypeBag<ParamList extends ParamListBase> = {
  ParamList: ParamList;
  NavigatorID: undefined;
  State: TabNavigationState<ParamList>;
  ScreenOptions: object;
  EventMap: NoEvents;
  NavigationList: { [Name in keyof ParamList]: NavigationProp<ParamList, Name> };
  Navigator: typeof SwitchNavigator;
};

export const createSwitchNavigator = <ParamList extends ParamListBase>(): TypedNavigator<
  TypeBag<ParamList>
> => createNavigatorFactory(SwitchNavigator)() as TypedNavigator<TypeBag<ParamList>>;
