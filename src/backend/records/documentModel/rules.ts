import { z } from 'zod';

/** A shape that values are tested against; the validation names the parts that fail. */
export interface Rule<T> {
  is(value: unknown): value is T;
  validate(value: unknown): { path: string; message: string }[];
}

function rule<T>(schema: z.ZodType<T>): Rule<T> {
  return {
    is: (value): value is T => schema.safeParse(value).success,
    validate: value =>
      (schema.safeParse(value).error?.issues ?? []).map(({ path, message }) => ({
        path: path.join('.'),
        message,
      })),
  };
}

const maybeText = z.string().nullish();
const maybeNumber = z.number().nullish();

const address = z.object({ address1: z.string(), address2: maybeText, address3: maybeText });
const noAddress = z.object({ address1: z.null().optional() });
const optionalAddress = z.union([address, noAddress]);

// Loose on purpose: mail servers know better what an address is.
const email = z.string().refine(text => /.+@.+\..+/.test(text.trim()), 'Invalid e-mail address');
const optionalEmail = email.nullish();

const contact = z
  .object({
    name: maybeText,
    phone: maybeText,
    fax: maybeText,
    mobile: maybeText,
    email: optionalEmail,
  })
  .and(optionalAddress);

const baseItem = z.object({
  code: z.string(),
  rate: z.number(),
  taxable: z.boolean(),
  description: z.string(),
  unit: maybeText,
});
const itemDiscountType = z.union([z.literal(0), z.literal(1)]);
const documentItem = baseItem.extend({
  remoteId: z.string(),
  quantity: z.number(),
  taxRate: maybeNumber,
  discountRate: maybeNumber,
  discountType: itemDiscountType.nullish(),
});

export const Address = rule(address);
export const NoAddress = rule(noAddress);
export const OptionalAddress = rule(optionalAddress);
export const ValidEmail = rule(email);
export const OptionalEmail = rule(optionalEmail);
export const Contact = rule(contact);
export const BaseItem = rule(baseItem);
export const ItemDiscountType = rule(itemDiscountType);
export const DocumentItem = rule(documentItem);
export const ValidInvoiceNumber = rule(
  z.string().refine(text => /^[A-Za-z]*\d+$/.test(text.trim()), 'Invalid document number'),
);
