/*
 * Renders whom a document is addressed to and where its goods are shipped. Two emptiness checks
 * decide what is worth showing, and getClientFlags bundles them with the title and the phone icon
 * choice. ClientDetails puts heading and contacts in one list, while ClientDetailsTable sets the
 * same two parts side by side. The stacked and column layouts at the end combine either of these
 * with ShippingDetails and vanish when both halves are empty.
 */
import { DocTypes } from '../../domain/docTypes';
import type { Maybe, UniversalClient, UniversalMeta } from '../../domain/universalInvoice';
import { useTheme } from '../drawing';
import { DateText } from '../fields/DateText';
import { type LabelRef, labels, useLabels } from '../labels';
import { Divider } from '../primitives/boxes';
import { Header2, Header4 } from '../primitives/headings';
import { isBlank } from '../primitives/isBlank';
import { DetailItem, ListComponent, ListItemComponent } from '../primitives/lists';
import { CellComponent, RowComponent, TableComponent } from '../primitives/tables';
import { EmailText } from '../primitives/text';
import type { BoxProps } from '../styles/Styled';
import type { Spacing } from '../theme/defaultTheme';
import { AddressItems } from './AddressItems';
import { FaxIcon, MobileIcon, PhoneIcon } from './icons';

/**
 * Partial, so callers may lack either value; without a docType the invoice's title is used.
 */
type Meta = Partial<Pick<UniversalMeta, 'docType' | 'dateFormat'>>;
export type ClientProps = { client: Maybe<UniversalClient>; meta: Meta };

/** Address lines alone don't make a client. */
const isClientEmpty = (client: Maybe<UniversalClient>): client is null | undefined =>
  !client ||
  ![client.email, client.phone, client.mobile, client.fax, client.contact, client.name].some(
    Boolean,
  );

/**
 * Unlike the client check, address lines count here: a single shipping address line is enough to
 * show the block. The type predicate lets code after an early return use client without null
 * checks, but a true result also covers an existing client whose shipping fields are all blank.
 */
const isShippingEmpty = (client: Maybe<UniversalClient>): client is null | undefined =>
  !client ||
  [
    client.shippingName,
    client.shipTracking,
    client.shippingAddress1,
    client.shippingAddress2,
    client.shippingAddress3,
    client.shipDate,
    client.shipVia,
    client.shipFob,
  ].every(isBlank);

/**
 * Accepts a missing client: both hide flags are then true and the phone needs no icon.
 */
export function getClientFlags(client: Maybe<UniversalClient>, meta: Meta) {
  // Only estimates have their own wording; every other kind of document takes the invoice's. This
  // is a reference to a label, which ClientHeading turns into text with getLabel.
  const clientTitle: LabelRef =
    meta.docType === DocTypes.DOCTYPE_ESTIMATE
      ? labels.estimate.client.to
      : labels.invoice.client.to;
  // The phone's icon depends on the other numbers: a phone alone is printed bare, a phone with a
  // fax gets its icon. Mobile and fax carry theirs regardless, so no flags exist for them.
  return {
    hideClientDetails: isClientEmpty(client),
    hideShippingDetails: isShippingEmpty(client),
    clientTitle,
    shouldRenderPhoneLabel: Boolean(client?.mobile || client?.fax),
  };
}

/**
 * For the inner parts, which are rendered only after the emptiness check has passed and so need no
 * null handling.
 */
type KnownClient = { client: UniversalClient; meta: Meta };

export interface ClientHeadingLook {
  /** Room under the title and under the name */
  title?: Spacing;
  /**
   * Left out, this and the title's room both fall back to 'small'.
   */
  name?: Spacing;
  /**
   * Reaches the heading with the client's name, not the title above it.
   */
  fontSize?: BoxProps['fontSize'];
}

/**
 * Returns bare list items, so it has to be placed inside a ListComponent. The title is always
 * there, while name and contact each drop out when empty: a client known only by email still gets
 * the title.
 */
function ClientHeading({ client, meta, look }: KnownClient & { look?: ClientHeadingLook }) {
  const { getLabel } = useLabels();
  return (
    <>
      <ListItemComponent size={look?.title ?? 'small'}>
        <Header4 data-selector="invoice-client-title">
          {getLabel(getClientFlags(client, meta).clientTitle)}
        </Header4>
      </ListItemComponent>
      {client.name ? (
        <ListItemComponent size={look?.name ?? 'small'}>
          <Header2 data-selector="invoice-client-name" fontSize={look?.fontSize}>
            {client.name}
          </Header2>
        </ListItemComponent>
      ) : null}
      {client.contact ? (
        <DetailItem name="invoice-client-contact">{client.contact}</DetailItem>
      ) : null}
    </>
  );
}

/**
 * Also bare list items for a surrounding ListComponent. Kept apart from the heading so that the
 * table layout can put them in a cell of their own. The client is passed whole as the address,
 * since its address1 to address3 fields match what AddressItems reads.
 */
const ClientContacts = ({ client, meta }: KnownClient) => (
  <>
    <AddressItems name="invoice-client" address={client} />
    {client.phone ? (
      <DetailItem
        name="invoice-client-phone"
        label={getClientFlags(client, meta).shouldRenderPhoneLabel ? <PhoneIcon /> : null}
      >
        {client.phone}
      </DetailItem>
    ) : null}
    {client.mobile ? (
      <DetailItem name="invoice-client-mobile" label={<MobileIcon />}>
        {client.mobile}
      </DetailItem>
    ) : null}
    {client.fax ? (
      <DetailItem name="invoice-client-fax" label={<FaxIcon />}>
        {client.fax}
      </DetailItem>
    ) : null}
    {client.email ? (
      <DetailItem name="invoice-client-email">
        <EmailText>{client.email}</EmailText>
      </DetailItem>
    ) : null}
  </>
);

/**
 * Shaped as a style object, ready for the style prop of a list or a row.
 */
const useClientColor = () => ({ color: useTheme().colors.clientDetails });

export function ClientDetails({
  client,
  meta,
  heading,
}: ClientProps & { heading?: ClientHeadingLook }) {
  // Called before the early return because React needs the same hooks in the same order on every
  // render, also when the client becomes empty.
  const clientColor = useClientColor();
  if (isClientEmpty(client)) return null;
  return (
    <ListComponent data-selector="invoice-client-details" style={clientColor}>
      <ClientHeading client={client} meta={meta} look={heading} />
      <ClientContacts client={client} meta={meta} />
    </ListComponent>
  );
}

/**
 * Heading at the left, contacts right-aligned beside it. It takes no heading look, so the default
 * spacing applies.
 */
export function ClientDetailsTable({ client, meta }: ClientProps) {
  const clientColor = useClientColor();
  if (isClientEmpty(client)) return null;
  return (
    <TableComponent width="100%">
      <tbody>
        <RowComponent style={clientColor}>
          <CellComponent textAlign="left" verticalAlign="top">
            <ListComponent>
              <ClientHeading client={client} meta={meta} />
            </ListComponent>
          </CellComponent>
          <CellComponent textAlign="right" verticalAlign="top">
            <ListComponent>
              <ClientContacts client={client} meta={meta} />
            </ListComponent>
          </CellComponent>
        </RowComponent>
      </tbody>
    </TableComponent>
  );
}

/**
 * The meta serves only to format the ship date. The title appears whenever one shipping field is
 * filled, and each line below it checks its own field.
 */
export function ShippingDetails({ client, meta }: ClientProps) {
  const { getLabel } = useLabels();
  const { shipping } = labels.invoice;
  if (isShippingEmpty(client)) return null;
  // Shipping lines have names of their own on the client, so they are mapped to the keys that
  // AddressItems expects.
  const address = {
    address1: client.shippingAddress1,
    address2: client.shippingAddress2,
    address3: client.shippingAddress3,
  };
  return (
    <ListComponent>
      <ListItemComponent size="small">
        <Header4>{getLabel(shipping.title)}</Header4>
      </ListItemComponent>
      {client.shippingName ? (
        <DetailItem name="invoice-shipping-name">{client.shippingName}</DetailItem>
      ) : null}
      <AddressItems name="invoice-shipping" address={address} />
      {client.shipVia ? (
        <DetailItem name="invoice-shipping-via" label={<b>{getLabel(shipping.via)}</b>}>
          {client.shipVia}
        </DetailItem>
      ) : null}
      {client.shipDate ? (
        <DetailItem name="invoice-shipping-date" label={<b>{getLabel(shipping.date)}</b>}>
          <DateText dateString={client.shipDate} meta={meta} />
        </DetailItem>
      ) : null}
      {client.shipTracking ? (
        <DetailItem name="invoice-shipping-tracking" label={<b>{getLabel(shipping.tracking)}</b>}>
          {client.shipTracking}
        </DetailItem>
      ) : null}
      {client.shipFob ? (
        <DetailItem name="invoice-shipping-fob" label={<b>{getLabel(shipping.fob)}</b>}>
          {client.shipFob}
        </DetailItem>
      ) : null}
    </ListComponent>
  );
}

/**
 * Client above, shipping below. With shipping alone, the first row stays but its cell is empty, as
 * ClientDetailsTable returns null.
 */
export function ClientAndShippingStacked(props: ClientProps) {
  const { hideClientDetails, hideShippingDetails } = getClientFlags(props.client, props.meta);
  if (hideClientDetails && hideShippingDetails) return null;
  return (
    <TableComponent width="100%">
      <tbody>
        <RowComponent verticalAlign="top">
          <CellComponent>
            <ClientDetailsTable {...props} />
          </CellComponent>
        </RowComponent>
        {hideShippingDetails ? null : (
          <RowComponent>
            <CellComponent paddingTop="medium">
              <ShippingDetails {...props} />
            </CellComponent>
          </RowComponent>
        )}
      </tbody>
    </TableComponent>
  );
}

/**
 * Without shipping details the client gets the full width. With them each side takes half, and the
 * left half is kept even if the client is empty, so shipping stays in the right column.
 */
export function ClientAndShippingColumns({
  isStatement,
  ...props
}: ClientProps & { isStatement?: boolean }) {
  const { hideClientDetails, hideShippingDetails } = getClientFlags(props.client, props.meta);
  if (hideClientDetails && hideShippingDetails) return null;
  // The divider belongs to this block: statements go without it, and it disappears along with the
  // block when nothing is left to show.
  return (
    <>
      {isStatement ? null : <Divider />}
      <TableComponent width="100%">
        <tbody>
          <RowComponent verticalAlign="top">
            {hideShippingDetails ? (
              <CellComponent>
                <ClientDetails {...props} />
              </CellComponent>
            ) : (
              <>
                <CellComponent width="50%" paddingRight="xxLarge">
                  <ClientDetails {...props} />
                </CellComponent>
                <CellComponent width="50%">
                  <ShippingDetails {...props} />
                </CellComponent>
              </>
            )}
          </RowComponent>
        </tbody>
      </TableComponent>
    </>
  );
}
