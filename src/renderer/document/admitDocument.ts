import { DiscountTypes, TaxTypes } from '../../domain/docTypes';
import type { UniversalInvoice } from '../../domain/universalInvoice';
import { readColor } from '../theme/colors';

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !(value instanceof Date);

/** The plain values of a record: synced data may hold anything where a text belongs, and a page can't draw that. */
function plainFields(record: unknown): Fields {
  const plain: Fields = {};
  if (!isRecord(record)) return plain;
  for (const [name, value] of Object.entries(record)) {
    const isPlain = typeof value !== 'object' || value instanceof Date;
    if (isPlain && typeof value !== 'function' && typeof value !== 'symbol') plain[name] = value;
  }
  return plain;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);

const numbers = [
  'quantity',
  'rate',
  'taxRate',
  'discountRate',
  'discountAmount',
  'shipAmount',
  'amount',
  'surcharge',
];

/** Like `plainFields`; a figure that is no number counts as missing, so that the totals can still be made. */
function figures(record: unknown): Fields {
  const plain = plainFields(record);
  for (const name of numbers) {
    if (name in plain && typeof plain[name] !== 'number') {
      const read =
        typeof plain[name] === 'string' && plain[name].trim() ? Number(plain[name]) : Number.NaN;
      plain[name] = Number.isFinite(read) ? read : undefined;
    }
  }
  return plain;
}

const listOf = (value: unknown, read: (entry: unknown) => Fields): Fields[] =>
  Array.isArray(value) ? value.filter(isRecord).map(read) : [];

// Photos that aren't uploaded yet carry a text such as "no url" instead of an address.
const pictureAddress = /^(https?:\/\/|data:image\/|blob:)/i;

const withPicture = (record: unknown): Fields | undefined => {
  const plain = plainFields(record);
  return typeof plain.url === 'string' && pictureAddress.test(plain.url.trim()) ? plain : undefined;
};

/**
 * The one place where a document enters a drawing. Whatever the record holds, every piece below finds all
 * sections present, texts that can be drawn, a colour that is one, and pictures with an address.
 */
export function admitDocument(record: object): UniversalInvoice {
  const given = record as Fields;
  const meta = isRecord(given.meta) ? given.meta : {};
  const setting = figures(given.setting);
  return {
    ...plainFields(given),
    meta: {
      ...plainFields(meta),
      renames: plainFields(meta.renames),
      themeColor: readColor(meta.themeColor),
      localeCode: textOf(meta.localeCode),
      currencyCode: textOf(meta.currencyCode),
    },
    setting: {
      ...setting,
      color: readColor(setting.color),
      taxType: setting.taxType ?? TaxTypes.TAX_NONE,
      discountType: setting.discountType ?? DiscountTypes.DISCOUNT_NONE,
    },
    client: figures(given.client),
    company: plainFields(given.company),
    items: listOf(given.items, figures),
    payments: listOf(given.payments, figures),
    paymentInstructions: isRecord(given.paymentInstructions)
      ? plainFields(given.paymentInstructions)
      : undefined,
    requestReview: isRecord(given.requestReview) ? plainFields(given.requestReview) : undefined,
    logo: withPicture(given.logo),
    signature: withPicture(given.signature),
    photos: listOf(given.photos, plainFields).filter(withPicture),
  } as unknown as UniversalInvoice;
}
