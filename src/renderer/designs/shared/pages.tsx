import { useStyleSheet } from '../../drawing';
import { useThankYou } from '../../sections/footers';
import { type BoxProps, Styled, themed } from '../../styles/Styled';
import { inPrintingBrowsers, type Rules } from '../../styles/styleSheet';

// At the end of a printed page, room would only push itself onto an empty one.
const noRoomBelow: Rules = [['@media print', 'padding-bottom:0;']];

export const DesignPage = (props: BoxProps) => (
  <Styled as="div" own={noRoomBelow} position="relative" fontSize={{ sm: '0.875rem' }} {...props} />
);

/** Draws border, corners and padding anew on every page that the box goes on on. */
export const wholeOnEachPage = {
  boxDecorationBreak: 'clone',
  WebkitBoxDecorationBreak: 'clone',
} as const;

const useTallPage = themed(({ breakpoints, public: sheet }) => [
  [breakpoints.md, `min-height:${sheet.large.minHeight};`],
  ['@media print', 'min-height:95vh;'],
  ['@media prince-pdf', `min-height:${sheet.small.minHeight};`],
]);

// Browsers would push what follows a sheet of this height onto an empty page. They have the footer at the
// bottom of each page instead, and colours reach the paper's edge.
const browserSheet = (roomForFooter: string) =>
  inPrintingBrowsers(
    [
      '@page{margin:0;}@media print{',
      `div.sheet{min-height:0;padding-bottom:${roomForFooter};box-decoration-break:clone;-webkit-box-decoration-break:clone;}`,
      'footer{position:fixed!important;bottom:0;left:0;right:0;}}',
    ].join(''),
  );

/** As high as a sheet, however little stands on it. */
export function TallPage(props: BoxProps) {
  // Without words, at most a coloured band closes the page.
  useStyleSheet().addGlobal(browserSheet(useThankYou() ? '2cm' : '1.2cm'));
  return (
    <Styled
      as="div"
      className="sheet"
      own={useTallPage()}
      position="relative"
      fontSize={{ sm: '0.875rem' }}
      {...props}
    />
  );
}
