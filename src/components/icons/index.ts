export * from './formIcons';
export { type GlyphName, Icon, type IconProps, NavigationIcon } from './Icon';
export * from './statusIcons';
export { redesignNavigationIconsMap, type TabIconProps } from './tabIcons';
export * from './vectorIcons';
