import { useInvoice, useStyleSheet, useTheme } from '../drawing';
import { useLabels } from '../labels';
import { BoxComponent } from '../primitives/boxes';
import { cssString } from '../styles/styleSheet';

export function ThankYouNote() {
  const { getLabel, labels } = useLabels();
  if (useInvoice().meta.pretty !== true) return null;
  return <div data-selector="thankyounote">{getLabel(labels.thanksForBusiness)}</div>;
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
 * Closes the designs whose printed pages are numbered. A PDF formatter repeats the footer on every page and
 * fills the number's slot by its script; browsers print the number into the page's margin.
 */
export function NumberedFooter({ narrowFirst }: { narrowFirst?: boolean }) {
  const { colors, spacing, media, breakpoints, font } = useTheme();
  const { getLabel, labels } = useLabels();
  const template = getLabel(labels.pageNumbering);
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
      // In margins a rem isn't the page's, hence pixels. Formatters that fill the slot don't know this property, so no page gets two numbers.
      `@supports (content-visibility:auto){@page{@bottom-right{content:${numberedContent(template)};`,
      `color:${colors.darkgray};font:${font.size.small} Inter,Roboto,sans-serif;padding-right:40px;}}}`,
    ].join(''),
  );
  return (
    <footer>
      <div className="pagenum" id="pagenum" data-template={template} />
      <ThankYouNote />
    </footer>
  );
}

export function PlainFooter({ color }: { color: string }) {
  const { spacing } = useTheme();
  return (
    <footer>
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
    </footer>
  );
}
