import { useInvoice, useTheme } from '../../drawing';
import { PageContent } from '../../page/DocumentRoot';
import { Divider, SectionBox, SectionSpacer } from '../../primitives/boxes';
import { CellComponent, RowComponent, TableComponent } from '../../primitives/tables';
import { ShowOnLarge, ShowOnMedium, ShowOnSmall } from '../../primitives/widths';
import { ClosingGroup, PaymentGroup, TotalsGroup } from '../../sections/body';
import { ClientAndShippingColumns, ClientAndShippingStacked } from '../../sections/client';
import {
  CompanyHeaderLarge,
  CompanyHeaderMedium,
  CompanyHeaderSmall,
} from '../../sections/company';
import { NumberedFooter } from '../../sections/footers';
import { ItemTable } from '../../sections/items/ItemTable';
import { NonTaxableRemark } from '../../sections/items/values';
import { PaymentInfoSection } from '../../sections/payment/PaymentInfoSection';
import { useClassicSummary } from '../../sections/totals/summaryLook';
import { Styled } from '../../styles/Styled';

function ClassicTopStrip() {
  const { color } = useInvoice().setting;
  const { darkgray } = useTheme().colors;
  return <Styled as="div" own={[['', `height:4px;background:${color || darkgray};`]]} />;
}

function ClassicHeader() {
  const { client, meta } = useInvoice();
  return (
    <>
      <ShowOnSmall>
        <SectionBox>
          <CompanyHeaderSmall />
          <Divider />
          <ClientAndShippingStacked client={client} meta={meta} />
        </SectionBox>
      </ShowOnSmall>
      <ShowOnMedium>
        <SectionBox>
          <CompanyHeaderMedium />
          <ClientAndShippingColumns client={client} meta={meta} />
        </SectionBox>
      </ShowOnMedium>
      <ShowOnLarge>
        <SectionBox>
          <CompanyHeaderLarge />
          <ClientAndShippingColumns client={client} meta={meta} />
        </SectionBox>
      </ShowOnLarge>
    </>
  );
}

const ClassicBodyStacked = () => (
  <>
    <NonTaxableRemark />
    <TotalsGroup look={useClassicSummary()} />
    <SectionSpacer />
    <PaymentInfoSection />
    <ClosingGroup />
  </>
);

const ClassicBodyColumns = () => (
  <>
    <TableComponent width="100%">
      <tbody>
        <RowComponent verticalAlign="top">
          <CellComponent width="50%" paddingRight="medium" style={{ paddingTop: 15 }}>
            <PaymentGroup />
          </CellComponent>
          <CellComponent width="50%" style={{ paddingTop: 5 }}>
            <TotalsGroup look={useClassicSummary()} />
          </CellComponent>
        </RowComponent>
      </tbody>
    </TableComponent>
    <ClosingGroup />
  </>
);

const ClassicBody = () => (
  <>
    <ShowOnSmall>
      <ClassicBodyStacked />
    </ShowOnSmall>
    <ShowOnMedium>
      <ClassicBodyColumns />
    </ShowOnMedium>
    <ShowOnLarge>
      <ClassicBodyColumns />
    </ShowOnLarge>
  </>
);

export const ClassicTemplate = () => (
  <>
    <ClassicTopStrip />
    <PageContent>
      <ClassicHeader />
      <ItemTable />
      <ClassicBody />
    </PageContent>
    <NumberedFooter />
  </>
);
