import { useInvoice, useTheme } from '../../drawing';
import { getLogoFlags } from '../../fields/logoFlags';
import { BoxComponent, Divider } from '../../primitives/boxes';
import { ColumnToRowStack, StackComponent, VisibilityBox } from '../../primitives/stacks';
import { CompanyDetails } from '../../sections/CompanyDetails';
import { NumberedFooter } from '../../sections/footers';
import { type HeaderFieldName, useHeaderFields } from '../../sections/headerFields';
import { LogoPicture } from '../../sections/LogoPicture';
import { evenCells, type SummaryLook } from '../../sections/totals/summaryLook';
import { getDocumentColor, withAlpha } from '../../theme/colors';
import { ClientBlock } from '../shared/ClientBlock';
import { ColumnsBody } from '../shared/ColumnsBody';
import { useDesignColor } from '../shared/colors';
import { ItemBoxes } from '../shared/ItemBoxes';
import { DesignPage, wholeOnEachPage } from '../shared/pages';
import { airyGroup, fullTable } from '../shared/summaries';
import { TermsCells, TermsList } from '../shared/terms';

/** Shows the colour as it was chosen, white too. */
function CompactTopStrip() {
  const { color } = useInvoice().setting;
  const { darkgray } = useTheme().colors;
  return (
    <BoxComponent
      height="8px"
      background={color || darkgray}
      position="absolute"
      style={{ top: 0, left: 0, right: 0 }}
    />
  );
}

function CompactCompanyWithLogo() {
  const document = useInvoice();
  const { hideLogo, hasLogo } = getLogoFlags(document);
  return (
    <StackComponent
      flex={2}
      minWidth="0"
      padding="0 0.5rem"
      flexDirection={{ base: 'column', sm: 'row' }}
      alignItems={{ base: 'flex-start', sm: 'center' }}
      color={{ sm: useTheme().colors.companyDetails }}
    >
      {hideLogo ? null : (
        <StackComponent
          data-selector="invoice-logo-wrapper"
          minHeight="9.375rem"
          flexShrink={0}
          alignItems="center"
          justifyContent="center"
          pr={hasLogo ? '20px' : undefined}
        >
          <LogoPicture document={document} maxWidth={150} />
        </StackComponent>
      )}
      <CompanyDetails company={document.company} isSlim />
    </StackComponent>
  );
}

const clientHeading = {
  title: 'xxSmall',
  name: 'small',
  fontSize: { base: '1rem', sm: '1.125rem' },
} as const;

const CompactHeaderTop = () => (
  <ColumnToRowStack>
    <CompactCompanyWithLogo />
    <BoxComponent flex={1} textAlign={{ base: 'left', md: 'right' }}>
      <ClientBlock heading={clientHeading} padding={{ base: '1.5rem 0.5rem 0', md: '0' }} />
    </BoxComponent>
  </ColumnToRowStack>
);

const firstFields: readonly HeaderFieldName[] = ['number', 'date'];
const fieldLooks = {
  number: {
    mb: { base: '1rem', md: '0' },
    mr: { base: '0', sm: '0.75rem' },
    overflowWrap: 'break-word',
  },
  date: { width: '100%', textAlign: { base: 'right', md: 'left' } },
  poNumber: { mb: { base: '1rem', md: '0' } },
  amount: { textAlign: 'right', flex: 3 },
};
const fieldCell = { minWidth: '7.5rem', mb: '0' };

function CompactDocumentFields() {
  const names = useHeaderFields();
  const [first, second] = [true, false].map(isFirst =>
    names.filter(name => firstFields.includes(name) === isFirst),
  );
  return (
    <BoxComponent padding={{ base: '0.5rem 0.5rem 0', md: '2rem 1rem 0' }}>
      <TermsList flexDirection={{ base: 'column', md: 'row' }}>
        <StackComponent justifyContent="space-between">
          <TermsCells names={first ?? []} look={fieldLooks} cell={fieldCell} />
        </StackComponent>
        <StackComponent justifyContent="space-between" flexWrap="wrap" flex={1}>
          <TermsCells names={second ?? []} look={fieldLooks} cell={fieldCell} />
        </StackComponent>
      </TermsList>
    </BoxComponent>
  );
}

const CompactHeader = ({ color }: { color: string }) => (
  <BoxComponent mb={{ base: '1.5rem', md: '1.875rem' }}>
    <CompactHeaderTop />
    <VisibilityBox above="md">
      <Divider color={color} margin="1.125rem" opacity={0.3} />
    </VisibilityBox>
    <CompactDocumentFields />
  </BoxComponent>
);

const CompactItemFrame = ({ borderColor }: { borderColor: string }) => (
  <BoxComponent
    border={`1px solid ${borderColor}`}
    borderRadius="0.3125rem"
    padding="0.625rem 0rem 0.9375rem 0rem"
    style={wholeOnEachPage}
  >
    <ItemBoxes
      look={{
        header: { padding: '0 1rem 0.625rem', borderBottom: `1px solid ${borderColor}` },
        row: ({ isLast }) => ({
          padding: '0.9375rem 1rem',
          borderBottom: isLast ? undefined : `1px dashed ${borderColor}`,
        }),
      }}
    />
  </BoxComponent>
);

function useCompactSummary(): SummaryLook {
  const theme = useTheme();
  return {
    table: fullTable(theme),
    group: airyGroup(theme, withAlpha(getDocumentColor(useInvoice()), 0.3)),
    ...evenCells(theme),
    mainSize: 'xLarge',
    remainingName: 'invoice-balance',
  };
}

export function CompactTemplate() {
  const color = useDesignColor();
  return (
    <>
      <DesignPage padding={{ base: '1.875rem 1rem', sm: '1.875rem 2.5rem' }}>
        <CompactTopStrip />
        <CompactHeader color={color} />
        <CompactItemFrame borderColor={withAlpha(color, 0.3)} />
        <ColumnsBody my="0.75rem" breakpoint="md" look={useCompactSummary()} />
      </DesignPage>
      <NumberedFooter narrowFirst />
    </>
  );
}
