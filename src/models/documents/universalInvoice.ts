import { parseISO } from 'date-fns/parseISO';
import { dateToString } from '../../domain/dateTexts';
import { DocTypes, TemplateCodes } from '../../domain/docTypes';
import { normalizeLocaleCode } from '../../domain/money';
import { removeNilProperties } from '../../domain/nilProperties';
import { SettingKeys } from '../../domain/settingKeys';
import type {
  CalculationItem,
  Maybe,
  PaymentInstructions,
  RequestReview,
  UniversalCompany,
  UniversalInvoice,
  UniversalLogo,
  UniversalMeta,
  UniversalPhoto,
  UniversalSetting,
  UniversalSignature,
} from '../../domain/universalInvoice';
import type { RInvoice } from '../database/records';
import { documentFields } from './documentFields';

export type { UniversalInvoice };

/** Every setting's value by its key. */
export type SettingsMap = Readonly<Record<string, unknown>>;

// Documents come from other devices and older versions: any field may hold anything.
type Json = Record<string, unknown>;

export class UniversalInvoiceTransformerError extends Error {
  override name = 'UniversalInvoiceTransformerError';
}
const FAILURE = 'Error converting public invoice to universal';

const isFilled = (value: unknown): value is string => typeof value === 'string' && value !== '';
const isBlank = (value: unknown) => typeof value !== 'string' || value.trim() === '';

/** Removes what pasted texts bring along: outer blanks, no-break spaces, placeholders of pictures. */
function clean<T>(text: T): T {
  if (isBlank(text)) return text;
  return (text as string).trim().replaceAll('\u00a0', ' ').replaceAll('\ufffc', '') as T;
}

const isoOf = (value: unknown) => (value as { iso?: unknown } | null | undefined)?.iso;

/** A stored point in time as a date; other values stay as they are. */
function asDate(value: unknown): unknown {
  const iso = isoOf(value) ?? value;
  return isFilled(iso) ? parseISO(iso) : value;
}

const timeOf = (text: unknown) => (isFilled(text) ? parseISO(text) : new Date(Number.NaN));

function metaOf(document: Json, settings: SettingsMap): UniversalMeta {
  const createDate = isoOf(document.createDate);
  const hiddenRenames: string[] = [
    SettingKeys.RenameEstimateEstimateNumber,
    SettingKeys.RenameInvoiceInvoiceNumber,
  ];
  return {
    deleted: document.deleted as Maybe<boolean>,
    docType: document.docType as Maybe<number>,
    createDate: isFilled(createDate) ? parseISO(createDate) : new Date(),
    createdAt: timeOf(document.createdAt),
    updatedAt: timeOf(document.updatedAt),
    updated: new Date((document.updated as Maybe<number>) ?? Number.NaN),
    stripePublishableKey: settings[SettingKeys.StripePublishableKey] as Maybe<string>,
    dateFormat: settings[SettingKeys.LocaleDateFormat] as Maybe<string>,
    currencyCode: (settings[SettingKeys.LocaleCurrencyCode] as string) || 'USD',
    localeCode: normalizeLocaleCode(settings[SettingKeys.LocaleLanguage]),
    renames: Object.fromEntries(
      Object.entries(settings).filter(
        ([key]) => key.startsWith('rename') && !hiddenRenames.includes(key),
      ),
    ),
    pretty: settings[SettingKeys.PrettyInvoice] === true,
    themeColor: (settings[SettingKeys.ThemeColor] as string) || '#666666',
    themeTemplate: (settings[SettingKeys.ThemeTemplate] as number) || TemplateCodes.STYLE_1,
    themeColorLogo: settings[SettingKeys.CompanyLogoColorable] === true,
  };
}

function invoiceDay({ invoiceDate, createdAt }: Json): string {
  if (isFilled(invoiceDate)) return invoiceDate;
  return dateToString(isFilled(createdAt) ? parseISO(createdAt) : new Date());
}

function settingOf(document: Json, settings: SettingsMap): UniversalSetting {
  const setting = (document.setting ?? {}) as Json;
  return {
    ...setting,
    invoiceDate: invoiceDay(document),
    paidDate: isBlank(document.paidDate) ? undefined : (document.paidDate as string),
    dueDate: isFilled(document.dueDate) ? document.dueDate : undefined,
    hideQuantityRate: Boolean(settings[SettingKeys.InvoiceHideQuantityAndRate]),
    estimateSignedAt: (asDate(setting.estimateSignedAt) as Maybe<Date>) ?? undefined,
  };
}

const companySettings = {
  businessNumberLabel: SettingKeys.RenameCompanyBusinessNumber,
  businessNumber: SettingKeys.CompanyBusinessNumber,
  name: SettingKeys.CompanyName,
  email: SettingKeys.ContactEmail,
  phone: SettingKeys.ContactPhone,
  mobile: SettingKeys.ContactMobile,
  fax: SettingKeys.ContactFax,
} as const;
const addressSettings = {
  address1: SettingKeys.CompanyAddressLine1,
  address2: SettingKeys.CompanyAddressLine2,
  address3: SettingKeys.CompanyAddressLine3,
} as const;

function companyOf(document: Json, settings: SettingsMap): UniversalCompany {
  const given = (document.company ?? {}) as Json;
  const company = { ...given };
  const fill = (keys: Record<string, string>) => {
    for (const [field, key] of Object.entries(keys)) {
      if (isBlank(given[field]) && !isBlank(settings[key])) company[field] = settings[key];
    }
  };
  fill(companySettings);
  // Lines of two addresses must not mix.
  if (Object.keys(addressSettings).every(line => isBlank(given[line]))) fill(addressSettings);
  return company;
}

function paymentInstructionsOf(settings: SettingsMap): PaymentInstructions | undefined {
  const paypalEmail = settings[SettingKeys.PaymentPaypalEmail] as Maybe<string>;
  const bank = settings[SettingKeys.PaymentBank] as Maybe<string>;
  const cheque = settings[SettingKeys.PaymentCheque] as Maybe<string>;
  const other = settings[SettingKeys.PaymentOther] as Maybe<string>;
  const qrCodeEnabled = settings[SettingKeys.PaymentQRCodeEnabled] as Maybe<boolean>;
  if (!(paypalEmail || bank || cheque || other || qrCodeEnabled)) return undefined;
  return {
    paypalEmail: clean(paypalEmail),
    bank: clean(bank),
    cheque: clean(cheque),
    other: clean(other),
    qrCodeEnabled: qrCodeEnabled || false,
  };
}

function requestReviewOf(settings: SettingsMap): RequestReview | undefined {
  const reviewEnabled = settings[SettingKeys.RequestReviewEnabled] as boolean;
  const link = settings[SettingKeys.RequestReviewLink1] as string;
  return reviewEnabled && link ? { reviewEnabled, reviewLink1: clean(link) } : undefined;
}

/** Completes a line of the copy in place. */
export function convertItem(item: CalculationItem): CalculationItem {
  item.quantity ??= 1;
  item.code = clean(item.code);
  item.description = clean(item.description);
  return item;
}

export const getInvoiceNotes = (document: {
  setting?: Maybe<{ comment?: Maybe<string> }>;
}): Maybe<string> => clean(document.setting?.comment);

function titleOf({ title, docType }: Json, settings: SettingsMap): Maybe<string> {
  if (isFilled(title)) return title;
  const key =
    docType === DocTypes.DOCTYPE_ESTIMATE
      ? SettingKeys.RenameEstimateTitle
      : SettingKeys.RenameInvoiceTitle;
  return settings[key] as Maybe<string>;
}

type PhotoInput = { url?: unknown; name?: unknown; description?: Maybe<string> };

const usablePhotos = (photos: readonly PhotoInput[]): UniversalPhoto[] =>
  photos
    .filter(
      ({ url, name }) =>
        isFilled(url) && (name === undefined || name === null || typeof name === 'string'),
    )
    .map(
      photo =>
        ({
          ...photo,
          name: clean(photo.name),
          description: clean(photo.description),
        }) as UniversalPhoto,
    );

type UniversalInput = {
  /** The document in its backend JSON form. */
  invoice?: object | null;
  settings?: SettingsMap | null;
  logo?: (Partial<UniversalLogo> & object) | null;
  signature?: UniversalSignature | null;
  photos?: readonly PhotoInput[] | null;
};

/** Everything that a page or a calculation needs to know of a document, in one new record. */
export const getUniversalInvoice = ({ invoice, ...rest }: UniversalInput): UniversalInvoice =>
  complete(JSON.parse(JSON.stringify(invoice ?? {})) as Json, rest);

/** The same for a document of this device, without pictures: all that its amounts depend on. */
export function universalInvoiceOf(
  document: Partial<RInvoice>,
  settings: SettingsMap,
): UniversalInvoice {
  const { createDate, ...fields } = removeNilProperties(documentFields(document));
  const iso = createDate instanceof Date ? createDate.toISOString() : undefined;
  return complete({ ...fields, ...(iso && { createDate: { __type: 'Date', iso } }) }, { settings });
}

/** Takes the copy over as its own. */
function complete(
  copy: Json,
  { settings, logo, signature, photos }: Omit<UniversalInput, 'invoice'>,
): UniversalInvoice {
  try {
    const known = settings ?? {};
    return {
      ...copy,
      balanceDue: (copy.balanceDue as Maybe<number>) ?? 0,
      total: (copy.total as Maybe<number>) ?? 0,
      title: titleOf(copy, known),
      meta: metaOf(copy, known),
      client: copy.client ?? {},
      company: companyOf(copy, known),
      setting: settingOf(copy, known),
      notes: getInvoiceNotes(copy),
      items: ((copy.items ?? []) as CalculationItem[]).map(convertItem),
      payments: ((copy.payments ?? []) as Json[]).map(payment => ({
        ...payment,
        date: asDate(payment.date),
      })),
      paymentInstructions: paymentInstructionsOf(known),
      requestReview: requestReviewOf(known),
      platform: copy.platform || undefined,
      ...(logo?.url ? { logo } : {}),
      signature: signature?.remoteId ? signature : undefined,
      photos: usablePhotos(photos ?? []),
    } as UniversalInvoice;
  } catch (error) {
    console.warn((error as Error).message);
    throw new UniversalInvoiceTransformerError(FAILURE);
  }
}

type PublicInput = {
  invoice: object;
  accountSettings?: SettingsMap | null;
  photos?: readonly PhotoInput[] | null;
  photoUrl?: Maybe<string>;
  signatureUrl?: Maybe<string>;
};

/** The universal record of a document as its public page receives it. */
export function publicToUniversalInvoice(view: PublicInput): UniversalInvoice {
  const { invoice, accountSettings, photos, photoUrl, signatureUrl } = view;
  if (typeof (invoice as { toJSON?: unknown } | null)?.toJSON === 'function') {
    throw new Error('Invoice must be plain JSON');
  }
  try {
    const universal = getUniversalInvoice({ invoice, settings: accountSettings, photos });
    if (photoUrl) universal.logo = { url: photoUrl };
    const { signature, signDate } = invoice as { signature?: string; signDate?: string };
    universal.signature = signatureUrl
      ? { url: signatureUrl, remoteId: signature, signDate }
      : undefined;
    const addresses = new Set<string>();
    universal.photos = universal.photos.filter(
      ({ url }) => !addresses.has(url) && addresses.add(url),
    );
    return universal;
  } catch {
    throw new Error(FAILURE);
  }
}
