import type { ReactNode } from 'react';
import type { Maybe, UniversalCompany, UniversalInvoice } from '../../domain/universalInvoice';
import { useInvoice, useTheme } from '../drawing';
import { getLogoFlags } from '../fields/logoFlags';
import { useLabels } from '../labels';
import { Divider, SectionBox } from '../primitives/boxes';
import { Header1 } from '../primitives/headings';
import { CdnImage, DefaultLogo, getImageUrl, getLogoTransform } from '../primitives/images';
import { isBlank } from '../primitives/isBlank';
import { DetailItem, ListComponent, ListItemComponent } from '../primitives/lists';
import { CellComponent, RowComponent, TableComponent } from '../primitives/tables';
import { EmailText, WebsiteLink } from '../primitives/text';
import { AddressItems } from './AddressItems';
import { HeaderFields } from './headerFields';
import { FaxIcon, MobileIcon, PhoneIcon } from './icons';

/** Numbers carry their icon only where two kinds have to be told apart. */
export function getCompanyFlags({ name, company, phone, mobile, fax }: UniversalCompany) {
  const isSame = (one: string, other: string) =>
    one.trim().toLowerCase() === other.trim().toLowerCase();
  const hasBusinessNameAndOwnerName = !isBlank(name) && !isBlank(company) && !isSame(name, company);
  return {
    hidePhoneLabel: !mobile && !fax,
    hideMobileLabel: !phone && !fax,
    hasBusinessNameAndOwnerName,
    businessName: hasBusinessNameAndOwnerName || isBlank(name) ? company : name,
  };
}

export function CompanyDetails({ company }: { company: Maybe<UniversalCompany> }) {
  const { getLabel, labels } = useLabels();
  if (!company) return null;
  const { businessName, hasBusinessNameAndOwnerName, hidePhoneLabel, hideMobileLabel } =
    getCompanyFlags(company);
  const { ownerName, businessNumber, phone, mobile, fax, website, email } = company;
  return (
    <ListComponent>
      {businessName ? (
        <ListItemComponent size="small">
          <Header1>{businessName}</Header1>
        </ListItemComponent>
      ) : null}
      {hasBusinessNameAndOwnerName || ownerName ? (
        <DetailItem name="invoice-company-company">{ownerName || company.name}</DetailItem>
      ) : null}
      {businessNumber ? (
        <DetailItem
          name="invoice-company-business-number"
          label={<b>{getLabel(labels.invoice.company.businessNumber)}</b>}
        >
          {businessNumber}
        </DetailItem>
      ) : null}
      <AddressItems name="invoice-company" address={company} />
      {phone ? (
        <DetailItem name="invoice-company-phone" label={hidePhoneLabel ? null : <PhoneIcon />}>
          {phone}
        </DetailItem>
      ) : null}
      {mobile ? (
        <DetailItem name="invoice-company-mobile" label={hideMobileLabel ? null : <MobileIcon />}>
          {mobile}
        </DetailItem>
      ) : null}
      {fax ? (
        <DetailItem name="invoice-company-fax" label={<FaxIcon />}>
          {fax}
        </DetailItem>
      ) : null}
      {website ? (
        <DetailItem name="invoice-company-website">
          <WebsiteLink>{String(website)}</WebsiteLink>
        </DetailItem>
      ) : null}
      {email ? (
        <DetailItem name="invoice-company-email">
          <EmailText>{email}</EmailText>
        </DetailItem>
      ) : null}
    </ListComponent>
  );
}

type LogoProps = { originUrl?: Maybe<string>; alt?: Maybe<string> };

export function LogoImage({ originUrl, alt, ...props }: LogoProps) {
  if (!originUrl) return null;
  const [once, twice, thrice] = [1, 2, 3].map(scale =>
    getImageUrl(originUrl, getLogoTransform(scale)),
  );
  // Without an image service all sizes are the one picture.
  const srcSet = once === twice ? undefined : `${once} 1x, ${twice} 2x, ${thrice} 3x `;
  return (
    <CdnImage
      maxWidth={200}
      maxHeight={150}
      src={twice}
      srcSet={srcSet}
      alt={alt ?? ''}
      {...props}
    />
  );
}

export function InvoiceLogo({ document }: { document: UniversalInvoice }) {
  const { hideLogo, hasLogo } = getLogoFlags(document);
  if (hideLogo) return null;
  return (
    <div data-selector="invoice-logo-wrapper">
      {hasLogo ? (
        <LogoImage originUrl={document.logo?.url} alt={document.logo?.alt} />
      ) : (
        <DefaultLogo alt="Invoice Logo" />
      )}
    </div>
  );
}

const useCompanyColor = () => ({ color: useTheme().colors.companyDetails });

const FullWidth = ({ children }: { children: ReactNode }) => (
  <TableComponent width="100%">
    <tbody>{children}</tbody>
  </TableComponent>
);

export function CompanyHeaderSmall() {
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
