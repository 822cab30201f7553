import { getPhotoPath } from '../../../backend/photoFiles';
import { createParseInvoiceJsonFromRealmInvoice } from '../../../backend/records/documentFields';
import { SettingKeys } from '../../../domain/settingKeys';
import type { PaymentRecord } from '../../../domain/universalInvoice';
import { dictionaries } from '../../../i18n/dictionaries';
import { localeStore } from '../../../i18n/localeStore';
import type { RInvoice, RPhoto } from '../../../models/database';
import { getPaymentRecords, PAYMENTS_QR_PLACEHOLDER_URL } from '../../../models/documents/payments';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { getUniversalInvoice } from '../../../models/documents/universalInvoice';
import { getPhotoByRemoteId } from '../../../models/photos';
import { getAllSettings, getSetting } from '../../../models/settings';
import {
  canPayThroughPaypal,
  canPayThroughStripe,
} from '../../../payments/accounts/payableThrough';
import { paypalStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import { isConnected } from '../../../platform/networkState';
import { pagePicture } from '../../../platform/pagePicture';

/** Stands for a picture that only the server has, while there is no network: a quiet grey field. */
export const MISSING_PICTURE = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="400" height="200"><rect width="400" height="200" rx="8" fill="#eef0f3"/></svg>',
)}`;

/** Where the page finds a picture: on this device if it can, since fetching it again costs the user's data. */
async function addressOf(
  { fileName, url }: Pick<RPhoto, 'fileName' | 'url'>,
  kind: 'photo' | 'drawing',
): Promise<string | undefined> {
  const stored = fileName && pagePicture(getPhotoPath(fileName), kind).catch(() => undefined);
  const address = (await stored) || url || undefined;
  return address && address === url && !(await isConnected()) ? MISSING_PICTURE : address;
}

/** The addresses of the pictures that a document's page shows; photos without a record are left out. */
export async function getInvoicePhotos(document: RInvoice) {
  const logo = getPhotoByRemoteId(getSetting<string>(SettingKeys.CompanyLogo));
  const signature = getPhotoByRemoteId(document.signature);
  const photos = document.photos.flatMap(({ photoRemoteId, name, description }) => {
    const photo = getPhotoByRemoteId(photoRemoteId);
    return photo ? [{ photo, name: name || '', description: description ?? undefined }] : [];
  });
  const [logoUrl, signatureUrl, ...photoUrls] = await Promise.all([
    logo && addressOf(logo, 'drawing'),
    signature && addressOf(signature, 'drawing'),
    ...photos.map(({ photo }) => addressOf(photo, 'photo')),
  ]);
  return {
    ...(logo && { logo: { url: logoUrl ?? 'no url', deleted: logo.deleted } }),
    ...(signature && {
      signature: {
        remoteId: document.signature ?? undefined,
        url: signatureUrl ?? 'no-url',
        signDate: document.signDate ?? undefined,
      },
    }),
    photos: photos.map(({ name, description }, index) => ({
      url: photoUrls[index] ?? 'no url',
      name,
      description,
    })),
  };
}

export interface PageOptions {
  /** Chooses the page's words. Its numbers and dates follow the settings. */
  locale: string;
  /** Given when the document can be paid online. */
  placeholderUrlForPaymentsQRCode?: string;
  payments?: readonly PaymentRecord[];
}

/** What the page tells of payments. Clients learn there that they pay the fees, whichever provider takes them. */
export function getPaymentOptions(invoice: RInvoice): Omit<PageOptions, 'locale'> {
  const canBePaidOnline =
    canPayThroughPaypal({ paypalStore, invoice }) || canPayThroughStripe({ stripeStore, invoice });
  return {
    placeholderUrlForPaymentsQRCode: canBePaidOnline ? PAYMENTS_QR_PLACEHOLDER_URL : undefined,
    payments: getPaymentRecords(invoice.remoteId),
  };
}

/** The page of a document as its client will see it, with all that the settings add. */
export async function documentToHTML(
  document: RInvoice,
  { locale, ...page }: PageOptions,
): Promise<string> {
  // Browsers fetch what draws pages at the first one.
  const { universalInvoiceToHTML } = await import('../../../renderer');
  const invoice = getUniversalInvoice({
    invoice: createParseInvoiceJsonFromRealmInvoice(document),
    // The currency and the device tell the country, and with it the numbers.
    settings: { ...getAllSettings(), [SettingKeys.LocaleLanguage]: localeStore.numberLocale },
    ...(await getInvoicePhotos(document)),
  });
  return universalInvoiceToHTML({ invoice, dictionary: dictionaries[locale], ...page });
}

/** The page of a stored document; nothing when there is none. */
export async function getPreviewHTML(
  remoteId: string,
  options: PageOptions,
): Promise<string | undefined> {
  const document = getInvoiceByRemoteId(remoteId);
  return document ? documentToHTML(document, options) : undefined;
}
