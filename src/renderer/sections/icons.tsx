/*
 * Draws the phone, mobile and fax symbols as inline SVG. Each icon supplies only its viewBox and
 * path, and IconSvg adds size and colour through a class from the style sheet, so icons follow the
 * theme's extra-small font size.
 */
import type { SVGProps } from 'react';
import { useStyleSheet, useTheme } from '../drawing';

type IconProps = { color?: string };

/**
 * An absent or empty color falls back to the theme's text colour. The icons are hidden from screen
 * readers.
 */
function IconSvg({ color, ...props }: SVGProps<SVGSVGElement>) {
  const { colors, font } = useTheme();
  const size = font.size.xSmall;
  const className = useStyleSheet().classFor([
    [
      '',
      `width:${size};height:${size};max-width:${size};max-height:${size};fill:${color || colors.text};`,
    ],
  ]);
  return <svg aria-hidden="true" className={className} {...props} />;
}

/**
 * The handset is drawn lying flat and turned about the centre of its 512 box.
 */
export const PhoneIcon = (props: IconProps) => (
  <IconSvg viewBox="0 0 512 512" {...props}>
    <path
      transform="rotate(-135 256 256)"
      d="M16 250C130 130 382 130 496 250c14 15 16 34 9 52l-20 46c-6 14-20 21-35 18l-76-16c-14-3-24-15-24-30v-54c-60-20-128-20-188 0v54c0 15-10 27-24 30l-76 16c-15 3-29-4-35-18L7 302c-7-18-5-37 9-52z"
    />
  </IconSvg>
);

/**
 * The evenodd rule leaves screen and button as holes.
 */
export const MobileIcon = (props: IconProps) => (
  <IconSvg viewBox="0 0 320 512" {...props}>
    <path
      fillRule="evenodd"
      d="M48 0h224a48 48 0 0 1 48 48v416a48 48 0 0 1-48 48H48a48 48 0 0 1-48-48V48A48 48 0 0 1 48 0zm0 64v320h224V64zm112 356a30 30 0 1 0 0 60 30 30 0 0 0 0-60z"
    />
  </IconSvg>
);

export const FaxIcon = (props: IconProps) => (
  <IconSvg viewBox="0 0 512 512" {...props}>
    <path
      fillRule="evenodd"
      d="M32 128h48a32 32 0 0 1 32 32v320a32 32 0 0 1-32 32H32a32 32 0 0 1-32-32V160a32 32 0 0 1 32-32zM176 0h256v160h48a32 32 0 0 1 32 32v288a32 32 0 0 1-32 32H176a32 32 0 0 1-32-32V32a32 32 0 0 1 32-32zm32 64v96h160V64zm0 192v64h64v-64zm128 0v64h64v-64zM208 384v64h64v-64zm128 0v64h64v-64z"
    />
  </IconSvg>
);
