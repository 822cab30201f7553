/*
 * Lays out a document between two slanted gradient bands, one at the top and one at the bottom.
 * `RedmondTemplate` takes one colour from `useDesignColor` and hands it to the bands, header, item
 * table and summary, which derive their tints from it. The bands are positioned absolutely, so
 * their place depends on global rules that `RedmondHeaderBand` and `RedmondFooter` add for the
 * header, the body and the footer. These two components have to be changed together, above all for
 * the phone, where both bands refer to the body.
 */
import { useNarrowerThan, useStyleSheet, useTheme, useViewType } from '../../drawing';
import { BoxComponent } from '../../primitives/boxes';
import { FooterRow } from '../../sections/footers';
import type { SummaryLook } from '../../sections/totals/summaryLook';
import { Styled } from '../../styles/Styled';
import { inPrintingBrowsers, type Rules } from '../../styles/styleSheet';
import { withAlpha } from '../../theme/colors';
import type { Breakpoint } from '../../theme/defaultTheme';
import { ViewType } from '../../viewTypes';
import { BandedHeader, type HeaderLook } from '../shared/BandedHeader';
import { BandedItemTable } from '../shared/BandedItemTable';
import { ColumnsBody } from '../shared/ColumnsBody';
import { useDesignColor } from '../shared/colors';
import { TallPage } from '../shared/pages';
import { boxedSummary, isBalanceRow } from '../shared/summaries';
import { redmondBandStops } from './bandStops';

type ColorProps = { color: string };

/** Slanted sections of the colour; the band at the bottom is the one at the top turned round. */
function GradientBand({ color, isBottom }: ColorProps & { isBottom?: boolean }) {
  const { breakpoints } = useTheme();
  // 292 degrees is 112 + 180, so the same stops run in the opposite direction at the bottom.
  const gradient = (breakpoint: Breakpoint) =>
    `background:linear-gradient(${isBottom ? 292 : 112}deg,${redmondBandStops(breakpoint, color)});`;
  // In CSS the later of two equally specific rules wins, so the base gradient comes before those
  // for wider pages. In print the bottom band becomes relative and takes up its 30 pixels after
  // the footer's words, unless the rule for printing browsers in `RedmondFooter` overrides this.
  const own: Rules = [
    ['', `position:absolute;${isBottom ? 'bottom' : 'top'}:0;left:0;right:0;height:30px;`],
    ['', gradient('base')],
    [breakpoints.sm, gradient('sm')],
    [breakpoints.md, gradient('md')],
    ...(isBottom ? ([['@media print', 'position:relative;']] as const) : []),
  ];
  return <Styled as="div" own={own} />;
}

function RedmondHeaderBand({ color }: ColorProps) {
  // On the phone the band spans the page, which `RedmondFooter` makes its frame.
  const position = useViewType() === ViewType.MOBILE ? 'static' : 'relative';
  // The band is the header's only child and is out of the flow, so this element has no height of
  // its own. Its position only decides which box the band is measured from.
  useStyleSheet().addGlobal(`#document-header{position:${position};}`);
  return (
    <div id="document-header">
      <GradientBand color={color} />
    </div>
  );
}

/**
 * The top margin of 30px leaves room for the band, which is 30px high and takes none itself. In
 * the base layout the parts bring their own side margins; from md on these are 0 and the padding
 * of `TallPage` indents everything.
 */
const headerLook = (color: string): HeaderLook => ({
  band: {
    background: { base: withAlpha(color, 0.02), md: '#ffffff' },
    mt: '30px',
    padding: { base: '0.9375rem 1.25rem', md: '0' },
  },
  company: {
    flexDirection: { base: 'column', md: 'row' },
    alignItems: { base: 'flex-start', md: 'center' },
    mx: { base: '1.25rem', sm: '0' },
  },
  logo: {
    background: '#FFFFFF',
    margin: { base: '1.125rem 0 0 0.5rem', sm: '0 1.125rem 0 0' },
    border: { sm: '5px solid white', md: 'none' },
  },
  companyBelow: { padding: '0.5rem 0.5rem 0', mx: '1.25rem' },
  client: { mx: { base: '1.25rem', md: '0' }, padding: { base: '1rem 0.5rem 0', md: '1rem 0 0' } },
});

/**
 * The label is rounded at its left corners and the value at its right ones, so the two cells look
 * like one box.
 */
const corners = { label: '8px 0 0 8px', value: '0 8px 8px 0' };

function useRedmondSummary(color: string): SummaryLook {
  const theme = useTheme();
  const { sm, md } = theme.breakpoints;
  const rule = `border-bottom:1px solid ${withAlpha(color, 0.5)};`;
  const isRuled = useNarrowerThan(650);
  return boxedSummary(theme, {
    // Below 650 pixels the groups are parted by lines, except for the figures and the balance; on
    // wider pages no group gets one.
    group: name => (isRuled && name !== 'figures' && name !== 'balance' ? rule : ''),
    // Only the cells of a balance row get a tint and, from md on, rounded corners.
    cell: (row, part) =>
      isBalanceRow(row)
        ? [
            [sm, `background:${withAlpha(color, 0.05)};`],
            [md, `border-radius:${corners[part]};`],
          ]
        : [],
  });
}

/** At the bottom of every page that a PDF formatter makes; elsewhere at the end of the document. */
function RedmondFooter({ color }: ColorProps) {
  const { colors, spacing } = useTheme();
  const isOnPhone = useViewType() === ViewType.MOBILE;
  // The order of these rules matters, as most have the same specificity: the phone's static footer
  // must follow the general relative one, and the print rules must follow both. With a static
  // footer, the band is placed at the bottom of the body, which is at least as high as the screen.
  useStyleSheet().addGlobal(
    [
      // The band at the bottom needs the room that the words leave below them.
      'body,footer{position:relative;}footer{display:flow-root;}',
      isOnPhone ? 'html{height:auto;}body{min-height:100vh;}footer{position:static;}' : '',
      '@media print{body{min-height:95vh;}footer{position:relative;}}',
      // Browsers print the footer at the bottom of the page, with the band below the words as on screens.
      inPrintingBrowsers('@media print{footer>div:last-child{position:absolute!important;}}'),
      `@media prince-pdf{body{min-height:auto;}footer{position:fixed;bottom:0;left:0;right:0;margin-bottom:${spacing.large};}}`,
    ].join(''),
  );
  // The band has to stay the last `div` in the footer, because the rule for printing browsers
  // finds it by `footer>div:last-child`.
  return (
    <footer>
      <FooterRow color={colors.darkgray} />
      <GradientBand color={color} isBottom />
    </footer>
  );
}

/**
 * Both bands stand outside `TallPage`, whose padding would otherwise indent them.
 */
export function RedmondTemplate() {
  const color = useDesignColor();
  const isNarrow = useNarrowerThan(510);
  return (
    <>
      <RedmondHeaderBand color={color} />
      <TallPage padding={{ md: '0.9375rem 2.5rem' }}>
        <BandedHeader look={headerLook(color)} />
        <BoxComponent margin={{ base: '0.9375rem 1.25rem', md: '0' }}>
          <BandedItemTable backgroundColor={color} />
          <ColumnsBody
            look={useRedmondSummary(color)}
            mb="2.5rem"
            columns={{ px: { base: '0.375rem', sm: '0' } }}
            payment={{ pl: '0.5rem' }}
            totals={{ mb: { base: '0.625rem', sm: '1.25rem' } }}
            notesRule={{ color, width: isNarrow ? '100%' : '50%' }}
          />
        </BoxComponent>
      </TallPage>
      <RedmondFooter color={color} />
    </>
  );
}
