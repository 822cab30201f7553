/*
 * Arranges logo, company details, document fields and client for one of three window modes.
 * `BandedHeader` builds the company's block once and then places it inside the band or, in narrow
 * windows, below it. The details are likewise built once and go either beside the logo or into a
 * box of their own. The design supplies only the styling, through `HeaderLook`.
 */
import { useInvoice, useNarrowerThan } from '../../drawing';
import { getLogoFlags } from '../../fields/logoFlags';
import { BoxComponent } from '../../primitives/boxes';
import { ColumnToRowStack, StackComponent } from '../../primitives/stacks';
import { CompanyDetails } from '../../sections/CompanyDetails';
import { LogoPicture } from '../../sections/LogoPicture';
import type { BoxProps } from '../../styles/Styled';
import { ClientBlock } from './ClientBlock';
import { GroupedTerms } from './terms';

/**
 * Spacing and colours that a design chooses for each part; which parts appear and where is decided
 * by `BandedHeader`.
 */
export interface HeaderLook {
  band: BoxProps;
  /** Of logo and company details together */
  company: BoxProps;
  logo: BoxProps;
  /** Of company details that have no room beside the logo */
  companyBelow: BoxProps;
  client: BoxProps;
  /** Of icons and links on a coloured ground */
  color?: string;
}

/**
 * The narrow case must be tested first, since a window below 510 is also below 650: 509 gives
 * 'narrow', 649 'medium' and 650 'wide'.
 */
const windowMode = (isNarrow: boolean, isBelowWide: boolean) => {
  if (isNarrow) return 'narrow';
  return isBelowWide ? 'medium' : 'wide';
};
export const useWindowMode = () => windowMode(useNarrowerThan(510), useNarrowerThan(650));

/** A band with logo and company at the left and the document's fields at the right, above the client. */
export function BandedHeader({ look }: { look: HeaderLook }) {
  const document = useInvoice();
  const mode = useWindowMode();
  const { hideLogo } = getLogoFlags(document);
  // Only a medium window with a logo lacks the room; without a logo the details take its place in
  // the band.
  const isCompanyBelow = mode === 'medium' && !hideLogo;
  const details = <CompanyDetails company={document.company} color={look.color} />;
  const company = (
    <StackComponent {...look.company}>
      {hideLogo ? null : (
        <BoxComponent flexShrink={0} lineHeight={0} {...look.logo}>
          <LogoPicture document={document} />
        </BoxComponent>
      )}
      {isCompanyBelow ? null : (
        <BoxComponent padding={mode === 'narrow' ? '1rem 0.5rem 0' : undefined}>
          {details}
        </BoxComponent>
      )}
    </StackComponent>
  );
  // In narrow windows the band holds just the document's fields, and the company follows on plain
  // ground, so `look.company` has to bring its own side margins there.
  return (
    <>
      <ColumnToRowStack breakpoint="sm" justifyContent="space-between" {...look.band}>
        {mode === 'narrow' ? (
          <GroupedTerms />
        ) : (
          <>
            <StackComponent alignItems="center" minWidth="0">
              {company}
            </StackComponent>
            <BoxComponent textAlign="right" flexShrink={0} maxWidth="50%">
              <GroupedTerms />
            </BoxComponent>
          </>
        )}
      </ColumnToRowStack>
      {isCompanyBelow ? <BoxComponent {...look.companyBelow}>{details}</BoxComponent> : null}
      {mode === 'narrow' ? company : null}
      <ClientBlock {...look.client} />
    </>
  );
}
