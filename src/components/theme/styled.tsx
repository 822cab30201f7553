import type { ComponentProps, ComponentType } from 'react';
import type { ImageStyle, TextStyle, ViewStyle } from 'react-native';
import type { Theme } from '../../assets/theme/themes';
import { useTheme } from './theme';

export type AnyStyle = ViewStyle | TextStyle | ImageStyle;
type Look<Own> = AnyStyle | ((theme: Theme, own: Own) => AnyStyle);

// Any component that takes a style can be a base.
// oxlint-disable-next-line typescript/no-explicit-any
type Base = ComponentType<any>;

/**
 * A component with a look of its own, which may read the theme and the properties named in
 * `ownProps`; those are kept off the base. The caller's `style` comes last, so it wins.
 */
export function styled<B extends Base, Own extends object = object>(
  Base: B,
  look: Look<Own>,
  ownProps: readonly (keyof Own & string)[] = [],
): ComponentType<ComponentProps<B> & Own> {
  // A look that reads only the theme is worked out once per theme, not once per row.
  const byTheme = new WeakMap<Theme, AnyStyle>();
  const resolve = (theme: Theme, props: Own): AnyStyle => {
    if (typeof look !== 'function') return look;
    if (look.length > 1) return look(theme, props);
    let style = byTheme.get(theme);
    if (!style) {
      style = look(theme, props);
      byTheme.set(theme, style);
    }
    return style;
  };

  return function Styled({ style, ...props }: ComponentProps<B> & Own) {
    const look = resolve(useTheme(), props as unknown as Own);
    const passed = { ...props } as ComponentProps<Base>;
    for (const name of ownProps) delete passed[name];
    return <Base {...passed} style={style ? [look, style] : look} />;
  };
}
