import { Fragment } from 'react';
import { useTheme, useViewType } from '../drawing';
import { type BoxProps, Styled } from '../styles/Styled';
import type { Rules } from '../styles/styleSheet';
import { ViewType } from '../viewTypes';

type TextProps = Omit<BoxProps, 'color' | 'lineHeight'> & {
  color?: string;
  lineHeight?: string;
  hint?: boolean;
  right?: boolean;
  /** Keeps the text's own blanks and line breaks. */
  pre?: boolean;
  nowrap?: boolean;
  bold?: boolean;
};

export function TextComponent({
  color,
  lineHeight,
  hint,
  right,
  pre,
  nowrap,
  bold,
  ...props
}: TextProps) {
  const { colors, font } = useTheme();
  const own = [
    'word-break:break-word;overflow-wrap:break-word;display:inline;unicode-bidi:plaintext;',
    `color:${color || (hint ? colors.darkgray : 'inherit')};`,
    `text-align:${right ? 'right' : 'inherit'};`,
    `white-space:${pre ? 'pre-wrap' : nowrap ? 'nowrap' : 'inherit'};`,
    `line-height:${lineHeight || font.size.xLarge};`,
    `font-weight:${bold ? font.weight.bold : font.weight.normal};`,
  ].join('');
  return <Styled as="span" own={[['', own]]} {...props} />;
}

/** An e-mail address; where it is too long for its line it breaks after the "@" first. */
export function EmailText({ children }: { children: string }) {
  const [name, ...domain] = String(children).split('@');
  if (!domain.length) return name;
  return (
    <>
      {name}@<wbr />
      {domain.join('@')}
    </>
  );
}

/** A web address that breaks after its dots and slashes, not before its last letter. */
const breakableAddress = (address: string) =>
  (address.match(/[^./]*[./]*/g) ?? []).map((part, index) => (
    <Fragment key={index}>
      {index > 0 && part ? <wbr /> : null}
      {part}
    </Fragment>
  ));

type LinkProps = Omit<BoxProps, 'color'> & {
  href: string;
  color?: string;
  disabled?: boolean;
  more?: string;
};

export function LinkComponent({ color = '#3b82f6', disabled, more = '', ...props }: LinkProps) {
  const own: Rules = disabled
    ? [['', `pointer-events:none;cursor:default;color:inherit;text-decoration:none;${more}`]]
    : [
        ['', `color:${color};text-decoration:underline;${more}`],
        ['', 'color:grey;', '&:hover'],
        ['', 'color:grey;', '&:visited'],
      ];
  return <Styled as="a" own={own} {...props} />;
}

/** A link that stays one in a PDF. */
export const PrintLink = (props: LinkProps) => (
  <LinkComponent more="-prince-link:attr(linkend);-prince-pdf-link-type:new-window;" {...props} />
);

/** A web address as people type it: with or without its scheme. */
export function WebsiteLink({ children, color }: { children: string; color?: string }) {
  const viewType = useViewType();
  const text = children.trim();
  if (!text) return null;
  const address = /^https?:\/\//i.test(text) ? text : `https://${text}`;
  return (
    <PrintLink href={address} color={color}>
      {breakableAddress(viewType === ViewType.PRINT ? address : text)}
    </PrintLink>
  );
}
