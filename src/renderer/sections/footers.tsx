import { useInvoice, useStyleSheet, useTheme } from '../drawing';
import { useLabels } from '../labels';
import { BoxComponent } from '../primitives/boxes';
import { cssString, inPrintingBrowsers } from '../styles/styleSheet';

/** The closing words; only documents that are to look pretty have them. */
export function useThankYou(): string {
  const { getLabel, labels } = useLabels();
  return useInvoice().meta.pretty === true ? getLabel(labels.thanksForBusiness) : '';
}

export function ThankYouNote() {
  const text = useThankYou();
  return text ? <div data-selector="thankyounote">{text}</div> : null;
}

/** "Page {0} of {1}" as the content of a page's margin, where the browser counts. */
const numberedContent = (template: string) =>
  template
    .split(/(\{[01]\})/)
    .filter(Boolean)
    .map(part => {
      if (part === '{0}') return 'counter(page)';
      return part === '{1}' ? 'counter(pages)' : cssString(part);
    })
    .join(' ');

/**
 * The footer in the margins of each page, for browsers that can do so. A PDF formatter fills the footer's slot
 * instead, so nothing is printed twice.
 */
const browserMargins = (left: string, right: string, look: string) =>
  inPrintingBrowsers(
    [
      '@media print{footer{display:none;}}',
      // A rem in the margin isn't the page's, hence pixels.
      `@page{@bottom-left{content:${left};${look}padding-left:40px;}`,
      `@bottom-right{content:${right};${look}padding-right:40px;}}`,
    ].join(''),
  );

/**
 * Closes the designs whose printed pages are numbered. A PDF formatter repeats the footer on every page
 * and fills the number's slot by its script.
 */
export function NumberedFooter({ narrowFirst }: { narrowFirst?: boolean }) {
  const { colors, spacing, media, breakpoints, font } = useTheme();
  const { getLabel, labels } = useLabels();
  const template = getLabel(labels.pageNumbering);
  const thanks = useThankYou();
  const wide = `${spacing.large} ${spacing.xxxLarge}`;
  const narrow = `${spacing.large} ${spacing.medium}`;
  const [padding, condition, otherPadding] = narrowFirst
    ? [narrow, breakpoints.sm, wide]
    : [wide, media.small, narrow];
  useStyleSheet().addGlobal(
    [
      `footer{display:flex;flex-direction:row-reverse;justify-content:space-between;color:${colors.darkgray};`,
      `prince-flow:static(footer, start);padding:${padding};margin-top:auto;}`,
      `${condition}{footer{padding:${otherPadding};}}`,
      '@page{@bottom-center{content:flow(footer);}}',
      'footer .pagenum::after{content:prince-script(numberPages, counter(page), counter(pages));}',
      browserMargins(
        cssString(thanks),
        numberedContent(template),
        `color:${colors.darkgray};font:${font.size.small} Inter,Roboto,sans-serif;`,
      ),
    ].join(''),
  );
  return (
    <footer>
      <div className="pagenum" id="pagenum" data-template={template} />
      <ThankYouNote />
    </footer>
  );
}

/** The closing words, without a page number. */
export function FooterRow({ color }: { color: string }) {
  const { spacing } = useTheme();
  return (
    <BoxComponent
      id="main-footer"
      mb="30px"
      display="flex"
      flexDirection="row-reverse"
      justifyContent="space-between"
      color={color}
      padding={{
        base: `${spacing.large} ${spacing.medium}`,
        sm: `${spacing.large} ${spacing.xxxLarge}`,
      }}
      mt="auto"
    >
      <ThankYouNote />
    </BoxComponent>
  );
}

export const PlainFooter = ({ color }: { color: string }) => (
  <footer>
    <FooterRow color={color} />
  </footer>
);
