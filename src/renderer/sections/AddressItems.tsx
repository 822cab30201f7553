/*
 * Turns up to three address lines into list items, skipping empty ones; each item's name joins the
 * caller's prefix and the field, as in invoice-client-address1.
 */
import type { Maybe } from '../../domain/universalInvoice';
import { DetailItem } from '../primitives/lists';
import { TextComponent } from '../primitives/text';

type Address = { address1?: Maybe<string>; address2?: Maybe<string>; address3?: Maybe<string> };

export const AddressItems = ({ name, address }: { name: string; address: Address }) =>
  (['address1', 'address2', 'address3'] as const).map(line =>
    address[line] ? (
      <DetailItem key={line} name={`${name}-${line}`}>
        <TextComponent pre>{address[line]}</TextComponent>
      </DetailItem>
    ) : null,
  );
