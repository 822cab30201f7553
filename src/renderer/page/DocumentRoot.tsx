import type { ReactNode } from 'react';
import { useInvoice, useStyleSheet, useTheme, useViewType } from '../drawing';
import { interBold, interRegular, marckScript } from '../fonts/embeddedFaces';
import { marckScriptCyrillic, marckScriptLatinExt } from '../fonts/signatureFaces';
import { type BoxProps, Styled, themed } from '../styles/Styled';
import { ViewType } from '../viewTypes';

const woff = (base64: string) =>
  `src:url(data:application/font-woff;charset=utf-8;base64,${base64}) format("woff");`;

// Inter covers Latin scripts only; Roboto, which the page head embeds, has to follow it.
const fontRules = [
  `@font-face{font-family:Inter;${woff(interRegular)}}`,
  `@font-face{font-family:"Marck Script";${woff(marckScript)}font-weight:normal;font-style:normal;}`,
  `@font-face{font-family:Inter;${woff(interBold)}font-weight:700;}`,
].join('');

const signatureFace = (base64: string, characters: string) =>
  `@font-face{font-family:"Marck Script";${woff(base64)}unicode-range:${characters};}`;

// Most pages do without: they would make each a sixth longer.
const signatureRules = [
  signatureFace(marckScriptLatinExt, 'U+0100-02BA,U+0304,U+0308,U+0329,U+1E00-1EFF,U+20A0-20C0'),
  signatureFace(marckScriptCyrillic, 'U+0301,U+0400-045F,U+0490-0491,U+04B0-04B1,U+2116'),
].join('');

const isBeyondLatin = (text: unknown) =>
  typeof text === 'string' && [...text].some(character => character > '\u00ff');

function FontFaceStyle() {
  const { font, colors } = useTheme();
  const body = `body{font-family:${font.family},Roboto,sans-serif;color:${colors.text};font-size:${font.size.medium};background:var(--bodyBgColor);margin:0;-webkit-print-color-adjust:exact;print-color-adjust:exact;}`;
  const sheet = useStyleSheet();
  sheet.addGlobal(fontRules + body);
  if (isBeyondLatin(useInvoice().setting.estimateSignedText)) sheet.addGlobal(signatureRules);
  return null;
}

function PrintGlobalStyle({ children }: { children: ReactNode }) {
  useStyleSheet().addGlobal(
    '.emojione{width:16px;}@page{size:US-Letter;margin:1cm 0 2cm 0;}@page:first{margin-top:0;}body{font-size:0.75rem;}',
  );
  return children;
}

type MobileProps = { children: ReactNode; sizeAdjust?: string };

function MobileGlobalStyle({ children, sizeAdjust = 'none' }: MobileProps) {
  useStyleSheet().addGlobal(
    `html{-webkit-text-size-adjust:${sizeAdjust};}:root{--bodyBgColor:#ffffff;}`,
  );
  return children;
}

const usePublicBackground = themed(({ colors }) => [
  [
    '',
    `background:${colors.bodyBackground};width:100%;min-height:100vh;display:flex;flex-direction:column;align-items:center;`,
  ],
  ['@media print', 'background:white;'],
]);
const PublicBackground = (props: BoxProps) => (
  <Styled as="div" own={usePublicBackground()} {...props} />
);

const usePublicSheet = themed(({ colors, spacing, media, public: sheet }) => [
  [
    '',
    `display:flex;flex-direction:column;background:${colors.documentBackground};box-shadow:${sheet.documentShadow};margin:${spacing.large} auto;`,
  ],
  [media.small, `width:${sheet.small.width};min-height:${sheet.small.minHeight};`],
  [media.medium, `width:${sheet.medium.width};min-height:${sheet.medium.minHeight};`],
  [media.large, `width:${sheet.large.width};min-height:${sheet.large.minHeight};`],
  ['@media print, prince-pdf', 'margin:0;width:100%;background:white;box-shadow:none;'],
]);
const PublicSheet = (props: BoxProps) => <Styled as="section" own={usePublicSheet()} {...props} />;

const useEmbeddedSheet = themed(({ colors, font, media, public: sheet }) => [
  ['', `background:${colors.documentBackground};box-shadow:${sheet.documentShadow};`],
  [media.medium, `min-height:${sheet.medium.minHeight};`],
  [media.large, `min-height:${sheet.large.minHeight};`],
  // The page around it may style these elements.
  ['', `font-weight:${font.weight.bold};margin:0;`, '& :is(h1,h2,h3,h4,th,b)'],
]);
const EmbeddedSheet = (props: BoxProps) => (
  <Styled as="section" own={useEmbeddedSheet()} {...props} />
);

const usePageContent = themed(({ font, spacing, media }) => [
  ['', `font-size:${font.size.medium};margin:${spacing.large} ${spacing.xxxLarge};`],
  [media.small, `margin:${spacing.large} ${spacing.medium};`],
  // On paper it would only push itself onto an empty page.
  ['@media print', 'margin-bottom:0;'],
]);
export const PageContent = (props: BoxProps) => (
  <Styled as="div" own={usePageContent()} {...props} />
);

/** Wraps a design as the kind of page demands. */
export function DocumentRoot({ children }: { children: ReactNode }) {
  switch (useViewType()) {
    case ViewType.PUBLIC:
      return (
        <PublicBackground>
          <FontFaceStyle />
          <PublicSheet>{children}</PublicSheet>
        </PublicBackground>
      );
    case ViewType.EMBEDDED:
      return <EmbeddedSheet>{children}</EmbeddedSheet>;
    case ViewType.MOBILE:
      return (
        <>
          <FontFaceStyle />
          <MobileGlobalStyle>{children}</MobileGlobalStyle>
        </>
      );
    default:
      return (
        <>
          <FontFaceStyle />
          <PrintGlobalStyle>{children}</PrintGlobalStyle>
        </>
      );
  }
}
