/*
 * Lists a company's details as one column of items: names, address, phone numbers, website and
 * email. CompanyDetails walks a list of group names and looks each up in a table of small
 * components, which all take the same props and leave out whatever the company lacks. The names
 * and numbers groups first ask getCompanyFlags which name leads and which icons are needed, so
 * those decisions stay in one place.
 */
import type { ComponentType } from 'react';
import type { Maybe, UniversalCompany } from '../../domain/universalInvoice';
import { useLabels } from '../labels';
import { Header1 } from '../primitives/headings';
import { isBlank } from '../primitives/isBlank';
import { DetailItem, ListComponent, ListItemComponent } from '../primitives/lists';
import { EmailText, WebsiteLink } from '../primitives/text';
import { AddressItems } from './AddressItems';
import { FaxIcon, MobileIcon, PhoneIcon } from './icons';

/** Numbers carry their icon only where two kinds have to be told apart. */
export function getCompanyFlags({ name, company, phone, mobile, fax }: UniversalCompany) {
  // Ignores case and outer spaces, so "Acme " and "ACME" count as one name and aren't printed
  // twice.
  const isSame = (one: string, other: string) =>
    one.trim().toLowerCase() === other.trim().toLowerCase();
  // With name "Ann" and company "Acme" this is true and businessName is "Acme". With only "Ann" it
  // is false and businessName falls back to "Ann".
  const hasBusinessNameAndOwnerName = !isBlank(name) && !isBlank(company) && !isSame(name, company);
  return {
    hidePhoneLabel: !mobile && !fax,
    hideMobileLabel: !phone && !fax,
    hasBusinessNameAndOwnerName,
    businessName: hasBusinessNameAndOwnerName || isBlank(name) ? company : name,
  };
}

interface Look {
  /** Of icons and links; each has its own without. */
  color?: string;
  /** A smaller heading on narrow pages, and the owner only where the business has another name. */
  isSlim?: boolean;
}

type LinesProps = Look & { company: UniversalCompany };

const slimHeading = { base: '1.125rem', sm: '1.25rem' };

function Names({ company, isSlim }: LinesProps) {
  const { getLabel, labels } = useLabels();
  const { businessName, hasBusinessNameAndOwnerName } = getCompanyFlags(company);
  // A slim look drops the owner, so the second line below appears only when the two names differ,
  // and then shows company.name.
  const owner = isSlim ? undefined : company.ownerName;
  return (
    <>
      {businessName ? (
        <ListItemComponent size="small" mb={isSlim ? '0.4375rem' : undefined}>
          <Header1 fontSize={isSlim ? slimHeading : undefined}>{businessName}</Header1>
        </ListItemComponent>
      ) : null}
      {hasBusinessNameAndOwnerName || owner ? (
        <DetailItem name="invoice-company-company">{owner || company.name}</DetailItem>
      ) : null}
      {company.businessNumber ? (
        <DetailItem
          name="invoice-company-business-number"
          label={<b>{getLabel(labels.invoice.company.businessNumber)}</b>}
        >
          {company.businessNumber}
        </DetailItem>
      ) : null}
    </>
  );
}

const Address = ({ company }: LinesProps) => (
  <AddressItems name="invoice-company" address={company} />
);

/**
 * A phone or a mobile standing alone goes without its icon; a phone beside a fax gets one. The fax
 * keeps its icon even when alone.
 */
function Numbers({ company, color }: LinesProps) {
  const { hidePhoneLabel, hideMobileLabel } = getCompanyFlags(company);
  const { phone, mobile, fax } = company;
  return (
    <>
      {phone ? (
        <DetailItem
          name="invoice-company-phone"
          label={hidePhoneLabel ? null : <PhoneIcon color={color} />}
        >
          {phone}
        </DetailItem>
      ) : null}
      {mobile ? (
        <DetailItem
          name="invoice-company-mobile"
          label={hideMobileLabel ? null : <MobileIcon color={color} />}
        >
          {mobile}
        </DetailItem>
      ) : null}
      {fax ? (
        <DetailItem name="invoice-company-fax" label={<FaxIcon color={color} />}>
          {fax}
        </DetailItem>
      ) : null}
    </>
  );
}

const Website = ({ company, color }: LinesProps) =>
  company.website ? (
    <DetailItem name="invoice-company-website">
      <WebsiteLink color={color}>{String(company.website)}</WebsiteLink>
    </DetailItem>
  ) : null;

const Email = ({ company }: LinesProps) =>
  company.email ? (
    <DetailItem name="invoice-company-email">
      <EmailText>{company.email}</EmailText>
    </DetailItem>
  ) : null;

/**
 * The order of these keys is the order on the page wherever a design doesn't pass its own list.
 */
const lines = {
  names: Names,
  address: Address,
  numbers: Numbers,
  website: Website,
  email: Email,
} satisfies Record<string, ComponentType<LinesProps>>;

export type CompanyLines = keyof typeof lines;
/**
 * Object.keys is typed as string[], hence the cast back to the known names.
 */
export const companyLines = Object.keys(lines) as CompanyLines[];

type Props = Look & {
  company: Maybe<UniversalCompany>;
  /** For designs that part them; otherwise all. */
  only?: readonly CompanyLines[];
};

/**
 * The groups appear in the order given by only, and a name may stand there once, since it is also
 * the React key.
 */
export function CompanyDetails({ company, only = companyLines, ...look }: Props) {
  if (!company) return null;
  return (
    <ListComponent>
      {only.map(name => {
        // JSX takes a lowercase tag for an HTML element, so the component needs a capitalised
        // variable.
        const Lines = lines[name];
        return <Lines key={name} company={company} {...look} />;
      })}
    </ListComponent>
  );
}
