/*
 * Builds the top of a document from the logo, the company's details and the header fields, in
 * three arrangements for different widths. Small stacks all three in rows, medium puts logo and
 * company in one column beside the fields, and large nests LogoAndCompany in the wider column. The
 * invoice comes from the drawing context, so the headers take no props.
 */
import type { ReactNode } from 'react';
import type { UniversalInvoice } from '../../domain/universalInvoice';
import { useInvoice, useTheme } from '../drawing';
import { getLogoFlags } from '../fields/logoFlags';
import { Divider, SectionBox } from '../primitives/boxes';
import { CellComponent, RowComponent, TableComponent } from '../primitives/tables';
import { CompanyDetails } from './CompanyDetails';
import { HeaderFields } from './headerFields';
import { LogoPicture } from './LogoPicture';

/**
 * Hides itself when the flags say so. Callers still test hideLogo, because otherwise the row, cell
 * or box around it would remain with its padding.
 */
export const InvoiceLogo = ({ document }: { document: UniversalInvoice }) =>
  getLogoFlags(document).hideLogo ? null : (
    <div data-selector="invoice-logo-wrapper">
      <LogoPicture document={document} />
    </div>
  );

/**
 * A hook, though it is called inside JSX below; those calls must stay outside any condition so
 * that the order of hooks doesn't change.
 */
const useCompanyColor = () => ({ color: useTheme().colors.companyDetails });

const FullWidth = ({ children }: { children: ReactNode }) => (
  <TableComponent width="100%">
    <tbody>{children}</tbody>
  </TableComponent>
);

export function CompanyHeaderSmall() {
  // This is the invoice; the name shadows the browser's global document within the function.
  const document = useInvoice();
  return (
    <FullWidth>
      <RowComponent verticalAlign="top">
        <CellComponent>
          <HeaderFields />
          <Divider />
        </CellComponent>
      </RowComponent>
      {getLogoFlags(document).hideLogo ? null : (
        <RowComponent>
          <CellComponent paddingBottom="medium">
            <InvoiceLogo document={document} />
          </CellComponent>
        </RowComponent>
      )}
      <RowComponent verticalAlign="top">
        <CellComponent style={useCompanyColor()}>
          <CompanyDetails company={document.company} />
        </CellComponent>
      </RowComponent>
    </FullWidth>
  );
}

/**
 * Logo and company share a cell, so the company's colour applies to both.
 */
export function CompanyHeaderMedium() {
  const document = useInvoice();
  return (
    <FullWidth>
      <RowComponent verticalAlign="top">
        <CellComponent paddingRight="medium" style={useCompanyColor()}>
          {getLogoFlags(document).hideLogo ? null : (
            <SectionBox size="medium">
              <InvoiceLogo document={document} />
            </SectionBox>
          )}
          <CompanyDetails company={document.company} />
        </CellComponent>
        <CellComponent textAlign="right" verticalAlign="top">
          <HeaderFields />
        </CellComponent>
      </RowComponent>
    </FullWidth>
  );
}

/**
 * Splits the width 70 to 30 between the company and the fields.
 */
export const CompanyHeaderLarge = () => (
  <FullWidth>
    <RowComponent verticalAlign="top">
      <CellComponent width="70%" paddingRight="xLarge">
        <LogoAndCompany />
      </CellComponent>
      <CellComponent width="30%" textAlign="right" verticalAlign="top">
        <HeaderFields />
      </CellComponent>
    </RowComponent>
  </FullWidth>
);

/**
 * With the logo hidden its whole cell is left out, so the company's details start at the left
 * edge.
 */
export function LogoAndCompany() {
  const document = useInvoice();
  return (
    <TableComponent>
      <tbody>
        <RowComponent verticalAlign="middle">
          {getLogoFlags(document).hideLogo ? null : (
            <CellComponent width="auto" paddingRight="xLarge">
              <InvoiceLogo document={document} />
            </CellComponent>
          )}
          <CellComponent style={useCompanyColor()}>
            <CompanyDetails company={document.company} />
          </CellComponent>
        </RowComponent>
      </tbody>
    </TableComponent>
  );
}
