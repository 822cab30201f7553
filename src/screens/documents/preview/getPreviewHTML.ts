import { getPhotoPath } from '../../../backend/photoFiles';
import { createParseInvoiceJsonFromRealmInvoice } from '../../../backend/records/documentFields';
import { SettingKeys } from '../../../domain/settingKeys';
import type { PaymentRecord } from '../../../domain/universalInvoice';
import { dictionaries } from '../../../i18n/dictionaries';
import type { RInvoice, RPhoto } from '../../../models/database';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { getUniversalInvoice } from '../../../models/documents/universalInvoice';
import { getPhotoByRemoteId } from '../../../models/photos';
import { getAllSettings, getSetting } from '../../../models/settings';

/**
 * Where the page finds a picture: on this device if it can, since fetching it again costs the user's data. Only
 * browsers have an address for that.
 */
function addressOf({ fileName, url }: Pick<RPhoto, 'fileName' | 'url'>): string | undefined {
  const path = fileName ? getPhotoPath(fileName) : '';
  return path.startsWith('blob:') ? path : url || undefined;
}

/** The addresses of the pictures that a document's page shows; photos without a record are left out. */
export function getInvoicePhotos(document: RInvoice) {
  const logo = getPhotoByRemoteId(getSetting<string>(SettingKeys.CompanyLogo));
  const signature = getPhotoByRemoteId(document.signature);
  return {
    ...(logo && { logo: { url: addressOf(logo) ?? 'no url', deleted: logo.deleted } }),
    ...(signature && {
      signature: {
        remoteId: document.signature ?? undefined,
        url: addressOf(signature) ?? 'no-url',
        signDate: document.signDate ?? undefined,
      },
    }),
    photos: document.photos.flatMap(({ photoRemoteId, name, description }) => {
      const photo = getPhotoByRemoteId(photoRemoteId);
      if (!photo) return [];
      return {
        url: addressOf(photo) ?? 'no url',
        name: name || '',
        description: description ?? undefined,
      };
    }),
  };
}

export interface PageOptions {
  /** Chooses the page's words. Its numbers and dates follow the settings. */
  locale: string;
  /** Given when the document can be paid online. */
  placeholderUrlForPaymentsQRCode?: string;
  payments?: readonly PaymentRecord[];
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
    settings: getAllSettings(),
    ...getInvoicePhotos(document),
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
