import { createElement, type HTMLAttributes, type ReactNode } from 'react';
import { useStyleSheet, useTheme } from '../drawing';
import type { RendererTheme } from '../theme/defaultTheme';
import { type BoxStyleProps, readBoxProps } from './boxProps';
import type { Rules } from './styleSheet';

export type BoxProps = BoxStyleProps &
  Omit<HTMLAttributes<HTMLElement>, keyof BoxStyleProps> & {
    'data-selector'?: string;
    children?: ReactNode;
  };

type StyledProps = BoxProps & {
  as:
    | 'div'
    | 'span'
    | 'hr'
    | 'ul'
    | 'li'
    | 'h1'
    | 'h2'
    | 'h3'
    | 'h4'
    | 'a'
    | 'img'
    | 'section'
    | 'figure';
  /** The piece's own rules, which win over the box's style props. */
  own?: Rules;
};

/** An element whose style props become rules of the page's style sheet. */
export function Styled({ as, own, className, ...props }: StyledProps) {
  const sheet = useStyleSheet();
  const { rules, attributes } = readBoxProps(props, useTheme());
  const style = sheet.classFor(rules.length ? [...rules, ...(own ?? [])] : (own ?? rules));
  return createElement(as, {
    className: [className, style].filter(Boolean).join(' ') || undefined,
    ...attributes,
  });
}

/** Rules that depend on nothing but the theme, made once for it. */
export function themed(make: (theme: RendererTheme) => Rules): () => Rules {
  const made = new WeakMap<RendererTheme, Rules>();
  return function useThemedRules() {
    const theme = useTheme();
    let rules = made.get(theme);
    if (!rules) {
      rules = make(theme);
      made.set(theme, rules);
    }
    return rules;
  };
}
