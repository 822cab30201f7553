/*
 * Reads client and meta from the current document and lets the flags of `getClientFlags` decide
 * which of the two address parts take up room.
 */
import { useInvoice } from '../../drawing';
import { BoxComponent } from '../../primitives/boxes';
import {
  ClientDetails,
  type ClientHeadingLook,
  getClientFlags,
  ShippingDetails,
} from '../../sections/client';
import type { BoxProps } from '../../styles/Styled';

/** The client with the place of delivery below; nothing, not even room, without either. */
export function ClientBlock({ heading, ...box }: BoxProps & { heading?: ClientHeadingLook }) {
  const { client, meta } = useInvoice();
  const { hideClientDetails, hideShippingDetails } = getClientFlags(client, meta);
  // An empty box would still apply the padding and margins that the caller passes in `box`.
  if (hideClientDetails && hideShippingDetails) return null;
  // The gap above the shipping details is left out when no client details precede them.
  return (
    <BoxComponent {...box}>
      <ClientDetails client={client} meta={meta} heading={heading} />
      {hideShippingDetails ? null : (
        <BoxComponent mt={hideClientDetails ? undefined : '0.9375rem'}>
          <ShippingDetails client={client} meta={meta} />
        </BoxComponent>
      )}
    </BoxComponent>
  );
}
