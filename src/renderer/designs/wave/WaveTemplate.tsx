import { useInvoice, useNarrowerThan, useTheme } from '../../drawing';
import { getLogoFlags } from '../../fields/logoFlags';
import { BoxComponent, Divider } from '../../primitives/boxes';
import { ColumnToRowStack, StackComponent } from '../../primitives/stacks';
import { CompanyDetails, type CompanyLines, companyLines } from '../../sections/CompanyDetails';
import { PlainFooter } from '../../sections/footers';
import { LogoPicture } from '../../sections/LogoPicture';
import type { SummaryLook } from '../../sections/totals/summaryLook';
import { Styled } from '../../styles/Styled';
import type { Rules } from '../../styles/styleSheet';
import { withAlpha } from '../../theme/colors';
import { useWindowMode } from '../shared/BandedHeader';
import { BandedItemTable } from '../shared/BandedItemTable';
import { ClientBlock } from '../shared/ClientBlock';
import { ColumnsBody } from '../shared/ColumnsBody';
import { getInk, useDesignColor } from '../shared/colors';
import { TallPage } from '../shared/pages';
import { boxedSummary, isBalanceRow } from '../shared/summaries';
import { GroupedTerms } from '../shared/terms';

const bands = [
  {
    zIndex: 1,
    opacity: 1,
    path: 'M852 0H-6.10352e-05C-6.10352e-05 0 62.4229 13.9117 147.431 20.6667C232.44 27.4216 329.449 26.6667 492.965 14.6667C656.481 2.66667 852 30 852 30V0Z',
  },
  {
    zIndex: 0,
    opacity: 0.5,
    path: 'M0 0H852C852 11.044 686 20.4396 565 25.0549C444 29.6703 328.5 20.6044 186 20.6044C43.5 20.6044 0 30 0 30V0Z',
  },
];

/** Two waves that hang from the banner over the top of the sheet. */
const WaveBands = ({ color }: { color: string }) => (
  <BoxComponent position="relative" mt="-1px">
    {bands.map(({ zIndex, opacity, path }) => (
      <svg
        key={zIndex}
        aria-hidden="true"
        xmlns="http://www.w3.org/2000/svg"
        style={{ position: 'absolute', zIndex }}
        width="100%"
        height="30"
        viewBox="0 0 852 30"
        fill="none"
        preserveAspectRatio="none"
      >
        <path d={path} fill={color} opacity={opacity} />
      </svg>
    ))}
  </BoxComponent>
);

const aside: readonly CompanyLines[] = ['address', 'website'];
const main = companyLines.filter(lines => !aside.includes(lines));

/** The address stands at the right where there is room for it. */
function WaveCompanyDetails({ color }: { color: string }) {
  const document = useInvoice();
  const mode = useWindowMode();
  const isParted = mode === 'wide' || (mode === 'medium' && getLogoFlags(document).hideLogo);
  const look = { company: document.company, color: mode === 'narrow' ? undefined : color };
  return (
    <StackComponent
      width="100%"
      justifyContent="space-between"
      alignItems="center"
      fontSize={{ base: '0.75rem', sm: '0.875rem' }}
      lineHeight="1.25rem"
    >
      <CompanyDetails {...look} only={isParted ? main : [...main, ...aside]} />
      {isParted ? (
        <BoxComponent textAlign="right" pl="1rem">
          <CompanyDetails {...look} only={aside} />
        </BoxComponent>
      ) : null}
    </StackComponent>
  );
}

type BannerProps = { backgroundColor: string; color: string };

function WaveHeaderBand({ backgroundColor, color }: BannerProps) {
  const document = useInvoice();
  const isNarrow = useWindowMode() === 'narrow';
  const { hideLogo } = getLogoFlags(document);
  return (
    <BoxComponent>
      <StackComponent
        position="relative"
        background={backgroundColor}
        color={color}
        alignItems="center"
        justifyContent={{ base: 'center', sm: 'space-between' }}
        pt="1.5625rem"
        pb="0.9375rem"
        px="1.875rem"
      >
        {hideLogo ? null : (
          <BoxComponent
            flexShrink={0}
            lineHeight={0}
            margin={{ base: '0', sm: '0rem 1.125rem 0 0' }}
            padding="5px"
            background="#ffffff"
          >
            <LogoPicture document={document} />
          </BoxComponent>
        )}
        {isNarrow ? null : <WaveCompanyDetails color={color} />}
      </StackComponent>
      <WaveBands color={backgroundColor} />
    </BoxComponent>
  );
}

// Letter paper is short: what the air takes here would push the totals onto a second page.
const closerOnPaper: Rules = [['@media print', 'margin-top:1.5rem;margin-bottom:0.5rem;']];

function WaveHeader({ color }: { color: string }) {
  const { client } = useInvoice();
  const isNarrow = useWindowMode() === 'narrow';
  const hasClient = Object.keys(client).length > 0;
  return (
    <Styled as="div" own={closerOnPaper} my="2.5rem" px={{ base: '1.25rem', md: '0' }}>
      {isNarrow ? <WaveCompanyDetails color={color} /> : null}
      <ColumnToRowStack
        breakpoint="sm"
        justifyContent="space-between"
        pt={{ base: hasClient ? '1rem' : '0', sm: '0' }}
      >
        <ClientBlock />
        {isNarrow ? <Divider width="100%" /> : null}
        <BoxComponent flexGrow={1}>
          <GroupedTerms hasClient={hasClient} />
        </BoxComponent>
      </ColumnToRowStack>
    </Styled>
  );
}

function useWaveSummary(color: string): SummaryLook {
  const rule = `border-bottom:1px solid ${withAlpha(color, 0.5)};`;
  return boxedSummary(useTheme(), {
    group: name => (name === 'total' || name === 'upcoming' ? rule : ''),
    cell: row => (isBalanceRow(row) ? [['', `background:${withAlpha(color, 0.05)};`]] : []),
  });
}

export function WaveTemplate() {
  const color = useDesignColor();
  const { darkgray } = useTheme().colors;
  const isNarrow = useNarrowerThan(510);
  return (
    <BoxComponent>
      <WaveHeaderBand backgroundColor={color} color={getInk(color)} />
      <TallPage padding={{ md: '0.9375rem 2.5rem' }}>
        <WaveHeader color={getInk(color)} />
        <BoxComponent margin={{ base: '0.9375rem 1.25rem', md: '0' }}>
          <BandedItemTable backgroundColor={color} />
          <ColumnsBody
            look={useWaveSummary(color)}
            mb="2.5rem"
            columns={{ px: { base: '0.375rem', sm: '0' } }}
            payment={{ pl: '0.5rem' }}
            totals={{ mb: { base: '0.625rem', sm: '1.25rem' } }}
            notesRule={{ color, width: isNarrow ? '100%' : '50%' }}
          />
        </BoxComponent>
      </TallPage>
      <PlainFooter color={darkgray} />
    </BoxComponent>
  );
}
