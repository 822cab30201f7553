import { useInvoice, useNarrowerThan, useTheme } from '../../drawing';
import { getLogoFlags } from '../../fields/logoFlags';
import { BoxComponent, Divider } from '../../primitives/boxes';
import { ColumnToRowStack, StackComponent } from '../../primitives/stacks';
import { CompanyDetails } from '../../sections/CompanyDetails';
import { NumberedFooter } from '../../sections/footers';
import { type HeaderFieldName, useHeaderFields } from '../../sections/headerFields';
import { LogoPicture } from '../../sections/LogoPicture';
import { evenCells, type SummaryLook } from '../../sections/totals/summaryLook';
import { withAlpha } from '../../theme/colors';
import { ClientBlock } from '../shared/ClientBlock';
import { ColumnsBody } from '../shared/ColumnsBody';
import { getInk, useDesignColor } from '../shared/colors';
import { ItemBoxes } from '../shared/ItemBoxes';
import { DesignPage } from '../shared/pages';
import { airyGroup, fullTable } from '../shared/summaries';
import { TermsCells, TermsList } from '../shared/terms';

const clientHeading = {
  title: 'xSmall',
  name: 'xxSmall',
  fontSize: { base: '1rem', sm: '1.125rem' },
} as const;

function CleanCompanyBlock() {
  const document = useInvoice();
  const { hideLogo } = getLogoFlags(document);
  return (
    <StackComponent
      flex={1}
      color={useTheme().colors.companyDetails}
      flexDirection={{ base: 'column', sm: 'row-reverse' }}
      alignItems={{ base: 'flex-start', sm: 'center' }}
      justifyContent={hideLogo ? 'flex-end' : 'space-between'}
      pb={{ base: '1rem', sm: '0' }}
    >
      {hideLogo ? null : (
        <StackComponent
          data-selector="invoice-logo-wrapper"
          minHeight="9.375rem"
          flexShrink={0}
          alignItems="center"
          pb={{ base: '1rem', sm: '0' }}
        >
          <LogoPicture document={document} maxWidth={150} />
        </StackComponent>
      )}
      <CompanyDetails company={document.company} isSlim />
    </StackComponent>
  );
}

const fieldCell = { minWidth: '7.5rem', textAlign: 'right', mb: '1rem' };

function CleanDocumentFields() {
  const names = useHeaderFields();
  const isNarrow = useNarrowerThan(510);
  const first: readonly HeaderFieldName[] = isNarrow ? ['number', 'date'] : ['number'];
  const look = {
    number: { textAlign: 'left' },
    due: { textAlign: { base: 'left', sm: 'right' } },
    amount: { ml: 'auto' },
  };
  const isFirst = (name: HeaderFieldName) => first.includes(name);
  return (
    <BoxComponent px={{ base: '0.625rem', sm: '0.78125rem' }} pt={{ sm: '0.15625rem' }}>
      <TermsList flexDirection={{ base: 'column', sm: 'row' }}>
        <StackComponent
          flex={3}
          justifyContent="space-between"
          flexDirection={{ base: 'row', sm: 'column' }}
        >
          {isNarrow ? null : (
            <BoxComponent pr="2.5rem" mb="1rem" minWidth="7.5rem">
              <ClientBlock heading={clientHeading} />
            </BoxComponent>
          )}
          <TermsCells names={names.filter(isFirst)} look={look} cell={fieldCell} />
        </StackComponent>
        <StackComponent
          flex={{ base: 3, sm: 1 }}
          flexWrap={{ base: 'wrap', sm: 'nowrap' }}
          justifyContent={{ base: 'space-between', sm: 'flex-start' }}
          flexDirection={{ base: 'row', sm: 'column' }}
        >
          <TermsCells names={names.filter(name => !isFirst(name))} look={look} cell={fieldCell} />
        </StackComponent>
      </TermsList>
    </BoxComponent>
  );
}

const CleanHeader = ({ color }: { color: string }) => (
  <BoxComponent mb={{ base: '1.125rem', md: '1.5rem' }}>
    <ColumnToRowStack breakpoint="sm" ml="0.625rem">
      <CleanCompanyBlock />
      {useNarrowerThan(510) ? <ClientBlock heading={clientHeading} /> : null}
    </ColumnToRowStack>
    <Divider color={color} margin="1.125rem" opacity={0.3} />
    <CleanDocumentFields />
  </BoxComponent>
);

const CleanItemTable = ({ backgroundColor }: { backgroundColor: string }) => (
  <BoxComponent>
    <ItemBoxes
      look={{
        header: { padding: '0.4375rem 1rem', background: backgroundColor },
        labelColor: getInk(backgroundColor),
        row: ({ isSecond }) => ({
          padding: '0.9375rem 1rem',
          background: isSecond ? withAlpha(backgroundColor, 0.05) : '#FFFFFF',
        }),
      }}
    />
    <Divider color={backgroundColor} opacity={0.3} />
  </BoxComponent>
);

function useCleanSummary(color: string): SummaryLook {
  const theme = useTheme();
  return {
    table: fullTable(theme),
    group: airyGroup(theme, withAlpha(color, 0.3)),
    ...evenCells(theme),
    mainSize: useNarrowerThan(510) ? 'medium' : 'large',
    totalSize: 'large',
  };
}

export function CleanTemplate() {
  const color = useDesignColor();
  const isNarrow = useNarrowerThan(510);
  return (
    <>
      <DesignPage padding={{ base: '1.875rem 1rem', sm: '1.875rem 2.5rem' }}>
        <CleanHeader color={color} />
        <CleanItemTable backgroundColor={color} />
        <ColumnsBody
          breakpoint="md"
          look={useCleanSummary(color)}
          mb="0.75rem"
          totals={{ mb: '1.25rem' }}
          notesRule={{ color, width: isNarrow ? '100%' : '48%' }}
        />
      </DesignPage>
      <NumberedFooter narrowFirst />
    </>
  );
}
