import type { ReactNode } from 'react';
import {
  DrawingProvider,
  useNarrowerThan,
  useStyleSheet,
  useTheme,
  useViewType,
} from '../../drawing';
import { BoxComponent } from '../../primitives/boxes';
import { PlainFooter } from '../../sections/footers';
import type { SummaryLook } from '../../sections/totals/summaryLook';
import { shiftHsl } from '../../theme/colors';
import { ViewType } from '../../viewTypes';
import { BandedHeader, type HeaderLook } from '../shared/BandedHeader';
import { ColumnsBody } from '../shared/ColumnsBody';
import { getInk, useDesignColor } from '../shared/colors';
import { ItemBoxes } from '../shared/ItemBoxes';
import { TallPage, wholeOnEachPage } from '../shared/pages';
import { boxedSummary, isBalanceRow } from '../shared/summaries';

type GroundProps = { backgroundColor: string; fontColor: string };

/** The sheet in a gradient; where the page ends beyond the sheet, the ground goes on. */
function BoldBackground({
  backgroundColor,
  fontColor,
  children,
}: GroundProps & { children: ReactNode }) {
  const sheet = useStyleSheet();
  const viewType = useViewType();
  const left = shiftHsl(backgroundColor, { lightness: -15 });
  const gradient = `linear-gradient(90deg, ${left} 0%, ${backgroundColor} 100%)`;
  const isWholePage = viewType === ViewType.MOBILE || viewType === ViewType.PRINT;
  if (isWholePage) {
    sheet.addGlobal(
      [
        `#full-page-background{position:fixed;top:0px;left:0px;width:100%;height:100%;z-index:-1;background:${gradient};background-size:100% 100%;}`,
        `html,body{background:${gradient};}`,
        `@page{background:${gradient};}`,
      ].join(''),
    );
  }
  return (
    <>
      <TallPage background={gradient} color={fontColor} padding={{ md: '0.9375rem 1.25rem' }}>
        {children}
      </TallPage>
      {isWholePage ? <div id="full-page-background" /> : null}
    </>
  );
}

const headerLook = ({ backgroundColor, fontColor }: GroundProps): HeaderLook => ({
  band: { mt: '0.625rem', padding: { base: '0.9375rem 1.25rem', md: '0' } },
  company: {
    flexDirection: { base: 'column', md: 'row' },
    alignItems: { base: 'flex-start', md: 'center' },
    mx: { base: '1.25rem', sm: '0' },
  },
  logo: {
    background: backgroundColor,
    border: `5px solid ${shiftHsl(backgroundColor, { lightness: -8 })}`,
    margin: { base: '1.125rem 0 0 0.5rem', sm: '0 1.125rem 0 0' },
  },
  companyBelow: { padding: '0.5rem 0.5rem 0', mx: '1.25rem' },
  client: { mx: { base: '1.25rem', md: '0' }, padding: { base: '1rem 0.5rem 0', md: '1rem 0 0' } },
  color: fontColor,
});

function BoldItemTable({ backgroundColor, fontColor }: GroundProps) {
  const lighter = shiftHsl(backgroundColor, { lightness: 10 });
  return (
    <ItemBoxes
      look={{
        header: {
          padding: '0.4375rem 0.8rem',
          mt: '1rem',
          mb: '0.625rem',
          background: lighter,
          borderRadius: '10px',
        },
        labelColor: fontColor,
        rows: {
          background: shiftHsl(backgroundColor, { lightness: -5 }),
          border: `1px solid ${lighter}`,
          borderRadius: '10px',
          style: wholeOnEachPage,
        },
        row: () => ({ padding: '0.8rem' }),
      }}
    />
  );
}

const corners = { label: '8px 0 0 8px', value: '0 8px 8px 0' };

function useBoldSummary({ backgroundColor, fontColor }: GroundProps): SummaryLook {
  const theme = useTheme();
  const { sm, md } = theme.breakpoints;
  const border = shiftHsl(backgroundColor, { lightness: 10 });
  return boxedSummary(theme, {
    table: [
      [
        '',
        `background-color:${backgroundColor};border:1px solid ${border};border-radius:8px;border-collapse:separate;width:100%;margin-right:0px;margin-left:auto;font-variant-numeric:tabular-nums;`,
      ],
      [sm, 'width:100%;margin:0;'],
    ],
    groupRules: [
      ['', `color:${fontColor}!important;`, '& div.payment-details span'],
      ['', `color:${fontColor}!important;`, '& div.upcoming-payments span'],
    ],
    cell: (row, part) => (isBalanceRow(row) ? [[md, `border-radius:${corners[part]};`]] : []),
  });
}

function BoldBody(ground: GroundProps) {
  const isNarrow = useNarrowerThan(510);
  const { fontColor } = ground;
  return (
    <ColumnsBody
      look={useBoldSummary(ground)}
      color={fontColor}
      mt="0.625rem"
      mb="2.5rem"
      payment={{ pl: '0.5rem' }}
      totals={{ mb: { base: '0.625rem', sm: '1.25rem' } }}
      notesRule={{ color: fontColor, width: isNarrow ? '100%' : '50%' }}
    />
  );
}

export function BoldTemplate() {
  const backgroundColor = useDesignColor();
  const fontColor = getInk(backgroundColor);
  const ground = { backgroundColor, fontColor };
  const theme = useTheme();
  // Whatever text has a colour of its own elsewhere takes the one that can be read here.
  const colors = {
    ...theme.colors,
    text: fontColor,
    companyDetails: fontColor,
    clientDetails: fontColor,
    invoiceTerms: fontColor,
    darkgray: fontColor,
  };
  return (
    <DrawingProvider theme={{ ...theme, colors }}>
      <BoldBackground {...ground}>
        <BoxComponent mx={{ md: '0.8rem' }}>
          <BandedHeader look={headerLook(ground)} />
        </BoxComponent>
        <BoxComponent margin={{ base: '0.625rem 1.25rem', md: '0' }}>
          <BoldItemTable {...ground} />
          <BoldBody {...ground} />
        </BoxComponent>
        <PlainFooter color={fontColor} />
      </BoldBackground>
    </DrawingProvider>
  );
}
