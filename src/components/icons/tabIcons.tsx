/*
 * Draws the navigation icons, each in a focused and an unfocused look, and maps them to navigation
 * keys. `tabIcon` supplies the canvas and the common stroke settings and calls a drawing function
 * with the current look; that function returns only the shapes. Colours are constants of the
 * module and do not follow the theme.
 */
import type { ComponentType, ReactNode } from 'react';
import { Svg, Circle, G, Path, type SvgProps } from 'react-native-svg';
import { Colors } from '../../assets/theme/palettes';

export interface TabIconProps extends SvgProps {
  focused?: boolean;
}

/**
 * What a drawing function is told, so that it can choose its colours without seeing the
 * component's props.
 */
interface Look {
  focused: boolean;
  /** The canvas fill: the primary colour when focused. */
  ground: string;
}

const primary = Colors.blue._700;
const onPrimary = '#ECEFFF';
const ink = '#393939';
const darkInk = '#212121';

/**
 * `ground` is "none" unless the icon is focused and `isGroundFilled` is left on. The group's
 * stroke settings are inherited, so a path states only what differs. Props are spread last and can
 * replace the size or the fill of the canvas, but not the `ground` passed to `draw`.
 */
const tabIcon = (draw: (look: Look) => ReactNode, isGroundFilled = true) =>
  function TabIcon({ focused = false, ...canvas }: TabIconProps) {
    const ground = focused && isGroundFilled ? primary : 'none';
    return (
      <Svg width="22" height="22" viewBox="0 0 22 22" fill={ground} {...canvas}>
        <G strokeWidth={1.375} strokeLinecap="round" strokeLinejoin="round">
          {draw({ focused, ground })}
        </G>
      </Svg>
    );
  };

/**
 * The sheet's outline with its corner cut, shared by the lettered pages and the reports icon.
 */
const page =
  'M12.83 1.83H5.5a1.83 1.83 0 0 0-1.83 1.84v14.66a1.83 1.83 0 0 0 1.83 1.84h11a1.83 1.83 0 0 0 1.83-1.84v-11z';
const fold = 'M12.83 1.83V5.5a1.83 1.83 0 0 0 1.84 1.83h3.66';

/**
 * The outline's width is a parameter because the two icons differ in it, 1.375 against 1.5. The
 * details turn light on focus, since they then lie on a page filled with the primary colour.
 */
const letteredPage = (letters: string, outlineWidth: number) =>
  tabIcon(({ focused }) => {
    const detail = focused ? onPrimary : ink;
    return (
      <>
        <Path
          d={page}
          fill={focused ? primary : 'none'}
          stroke={focused ? primary : ink}
          strokeWidth={outlineWidth}
        />
        <Path d={fold} fill="none" stroke={detail} />
        <Path d={letters} fill="none" stroke={detail} strokeWidth={1.1} />
      </>
    );
  });

export const InvoiceIcon = letteredPage(
  'M6.3 10.3v4M8.6 14.3v-4l2.8 4v-4M13.2 10.3l1.4 4 1.4-4',
  1.375,
);
export const EstimateIcon = letteredPage(
  'M8.4 10.3H6.2v4h2.2M6.2 12.3h1.9M12.2 10.7c-.3-.3-.7-.4-1.2-.4-.7 0-1.2.4-1.2 1 0 1.4 2.6.6 2.6 2 0 .6-.5 1-1.3 1-.5 0-1-.2-1.3-.5M13.8 10.3h2.6M15.1 10.3v4',
  1.5,
);

const receipt =
  'M3.67 2.75l1.83-.92 1.83.92 1.84-.92 1.83.92 1.83-.92 1.84.92 1.83-.92 1.83.92v16.5l-1.83.92-1.83-.92-1.84.92-1.83-.92-1.83.92-1.84-.92-1.83.92-1.83-.92z';

/**
 * The receipt has to come first: later shapes are painted on top, and its fill would cover the
 * lines.
 */
export const ExpensesIcon = tabIcon(({ focused, ground }) => (
  <>
    <Path d={receipt} fill={ground} stroke={focused ? primary : ink} />
    <Path
      d="M7.33 7.33h5.5M7.33 11h7.33M7.33 14.67h4.58"
      fill="none"
      stroke={focused ? Colors.grey._0 : ink}
    />
  </>
));

/**
 * The fold and the bars can be joined into one path because each bar begins with an absolute move.
 * The bars rise from 16.5 by 1.83, 3.67 and 5.5.
 */
export const ReportsIcon = tabIcon(({ focused, ground }) => (
  <>
    <Path d={page} fill={ground} stroke={focused ? primary : darkInk} />
    <Path
      d={`${fold}M7.33 16.5v-1.83M11 16.5v-3.67M14.67 16.5V11`}
      fill="none"
      stroke={focused ? Colors.grey._0 : darkInk}
    />
  </>
));

const cardLines = 'M4.81 13.06h5.5M4.81 15.13h2.75';

/**
 * The two looks are separate drawings. On focus the text lines are holes that `evenodd` cuts out
 * of the solid card, so the background shows through; otherwise `cardLines` strokes them.
 */
export const PaymentsIcon = tabIcon(({ focused }) =>
  focused ? (
    <>
      <Path
        d="M1.38 6.88V5.5a2.06 2.06 0 0 1 2.06-2.06h15.12a2.06 2.06 0 0 1 2.07 2.06v1.38z"
        fill={primary}
      />
      <Path
        d="M1.38 8.94h19.25v7.56a2.06 2.06 0 0 1-2.07 2.06H3.44a2.06 2.06 0 0 1-2.06-2.06zM4.12 12.38v1.37h6.88v-1.37zM4.12 14.78v1.37h4.13v-1.37z"
        fill={primary}
        fillRule="evenodd"
      />
    </>
  ) : (
    <Path
      d={`M4.13 4.13h13.74a2.06 2.06 0 0 1 2.07 2.06v9.62a2.06 2.06 0 0 1-2.07 2.07H4.13a2.06 2.06 0 0 1-2.07-2.07V6.19a2.06 2.06 0 0 1 2.07-2.06zM2.06 7.56h17.88M2.06 8.25h17.88${cardLines}`}
      fill="none"
      stroke={ink}
    />
  ),
);

export const ItemsIcon = tabIcon(({ focused, ground }) => (
  <>
    <Path
      d="M10.08 2.09a1.83 1.83 0 0 1 1.84 0l6.41 3.67a1.83 1.83 0 0 1 .92 1.59v7.3a1.83 1.83 0 0 1-.92 1.59l-6.41 3.67a1.83 1.83 0 0 1-1.84 0l-6.41-3.67a1.83 1.83 0 0 1-.92-1.59v-7.3a1.83 1.83 0 0 1 .92-1.59z"
      fill={ground}
      stroke={focused ? primary : darkInk}
    />
    <Path
      d="M3.02 6.42 11 11l7.98-4.58M11 20.16V11M6.88 3.91l8.25 4.73"
      fill="none"
      stroke={focused ? Colors.grey._0 : darkInk}
    />
  </>
));

/**
 * Passes false to keep the canvas unfilled and picks its own fills: the front figure turns solid
 * on focus, while the open arcs of the second stay lines.
 */
export const ClientsIcon = tabIcon(({ focused }) => {
  const stroke = focused ? primary : darkInk;
  const fill = focused ? primary : 'none';
  return (
    <>
      <Circle cx={8.25} cy={6.42} r={3.67} fill={fill} stroke={stroke} />
      <Path
        d="M1.83 19.25v-1.83a3.67 3.67 0 0 1 3.67-3.67H11a3.67 3.67 0 0 1 3.67 3.67v1.83z"
        fill={fill}
        stroke={stroke}
      />
      <Path
        d="M14.67 2.87a3.67 3.67 0 0 1 0 7.1M20.17 19.25v-1.83a3.67 3.67 0 0 0-2.75-3.55"
        fill="none"
        stroke={stroke}
      />
    </>
  );
}, false);

/**
 * `satisfies` checks that each value takes the tab icon props, yet keeps the exact keys in the
 * type.
 */
export const redesignNavigationIconsMap = {
  invoices: InvoiceIcon,
  estimate: EstimateIcon,
  expenses: ExpensesIcon,
  graph: ReportsIcon,
  'payment-global-nav': PaymentsIcon,
  items: ItemsIcon,
  clients: ClientsIcon,
} satisfies Record<string, ComponentType<TabIconProps>>;
