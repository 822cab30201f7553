import { useNarrowerThan, useTheme } from '../../drawing';
import { BoxComponent, Divider } from '../../primitives/boxes';
import { NumberedFooter } from '../../sections/footers';
import type { SummaryLook } from '../../sections/totals/summaryLook';
import { withAlpha } from '../../theme/colors';
import { BandedHeader, type HeaderLook } from '../shared/BandedHeader';
import { ColumnsBody } from '../shared/ColumnsBody';
import { getInk, useDesignColor } from '../shared/colors';
import { ItemBoxes } from '../shared/ItemBoxes';
import { DesignPage } from '../shared/pages';
import { boxedSummary } from '../shared/summaries';

const headerLook = (color: string): HeaderLook => ({
  band: { background: withAlpha(color, 0.02), padding: '0.375rem 0.625rem' },
  company: {
    flexDirection: { base: 'column', sm: 'row' },
    alignItems: { base: 'flex-start', sm: 'center' },
  },
  logo: {
    background: '#FFFFFF',
    padding: { base: '0', sm: '0.3125rem' },
    margin: { base: '1.125rem 0 0 0.8rem', sm: '0 1.125rem 0 0' },
  },
  companyBelow: { padding: '1rem 0.5rem' },
  client: { padding: '1rem 0.5rem 1.375rem' },
});

const SharpHeader = ({ color }: { color: string }) => (
  <>
    <BoxComponent height="15px" background={color} />
    <BandedHeader look={headerLook(color)} />
  </>
);

const SharpItemTable = ({ backgroundColor }: { backgroundColor: string }) => (
  <BoxComponent>
    <ItemBoxes
      look={{
        header: { padding: '0.4375rem 1rem', background: backgroundColor },
        labelColor: getInk(backgroundColor),
        row: ({ isSecond }) => ({
          padding: '0.9375rem 1rem',
          background: isSecond ? withAlpha(backgroundColor, 0.1) : '#FFFFFF',
        }),
      }}
    />
    <Divider color={backgroundColor} opacity={0.3} margin="0.625rem" />
  </BoxComponent>
);

function useSharpSummary(color: string): SummaryLook {
  const isNarrow = useNarrowerThan(510);
  const rule = `border-bottom:1px solid ${withAlpha(color, 0.3)};`;
  const tint = isNarrow ? '' : `background:${withAlpha(color, 0.05)};`;
  const groups = { figures: '', total: rule, balance: tint, upcoming: rule, remaining: tint };
  return boxedSummary(useTheme(), { group: name => groups[name] });
}

export function SharpTemplate() {
  const color = useDesignColor();
  const isNarrow = useNarrowerThan(510);
  return (
    <>
      <DesignPage padding={{ base: '0.9375rem 1rem', sm: '0.9375rem 2.5rem' }}>
        <SharpHeader color={color} />
        <SharpItemTable backgroundColor={color} />
        <ColumnsBody
          look={useSharpSummary(color)}
          columns={{ px: { base: '0.375rem', sm: '0' } }}
          payment={{ pl: '0.5rem' }}
          totals={{ mb: { base: '0.625rem', sm: '2rem' } }}
          notesRule={{ color, width: isNarrow ? '100%' : '50%' }}
        />
      </DesignPage>
      <NumberedFooter narrowFirst />
    </>
  );
}
