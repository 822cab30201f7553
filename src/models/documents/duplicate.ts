/*
 * Builds copies of documents in which each block gets a key of its own. copyContents gathers what
 * survives a change between estimate and invoice, and duplicateInvoice makes a whole new document
 * of the same kind. Both wait for the photo copies first, since the new links need the new photos'
 * keys. duplicateInvoice ends in updateTotals, because its figures have to follow from the copied
 * lines and the empty payments.
 */
import { dateToString } from '../../domain/dateTexts';
import { DocTypes, InvoiceTermTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { uuid } from '../../platform/uuid';
import { removeObjectPrototypeAndRemoteId } from '../database/plainCopy';
import type { RInvoice, RInvoicePhoto, RInvoiceSetting } from '../database/records';
import { duplicatePhoto } from '../photos';
import { getSetting, incrementLastInvoiceNo } from '../settings';
import { defaultInvoiceCompany } from './newDocument';
import { getDueDate } from './terms';
import { updateTotals } from './totals';

/** Blocks of two documents must never share a key: a change to one would reach the other. */
export const copyWithNewRemoteId = <T extends object>(record: T): T & { remoteId: string } =>
  ({ ...removeObjectPrototypeAndRemoteId(record), remoteId: uuid() }) as T & { remoteId: string };

/**
 * The photos are copied side by side, and Promise.all keeps the order of the links. One failing
 * copy rejects the whole call; a missing list gives an empty one.
 */
export const duplicateInvoicePhotos = (
  links?: readonly RInvoicePhoto[] | null,
): Promise<RInvoicePhoto[]> =>
  Promise.all(
    (links ?? []).map(async link => {
      const photo = link.photoRemoteId ? await duplicatePhoto(link.photoRemoteId) : null;
      // The photo key comes after the spread so that it replaces the old one. If no copy could be
      // made, the link keeps pointing at the original photo.
      return { ...copyWithNewRemoteId(link), photoRemoteId: photo?.remoteId ?? link.photoRemoteId };
    }),
  );

/**
 * Unlike a photo link, a signature that can't be copied becomes null and doesn't fall back to the
 * old key.
 */
export async function duplicateInvoiceSignature(
  photoRemoteId?: string | null,
): Promise<string | null> {
  const photo = photoRemoteId ? await duplicatePhoto(photoRemoteId) : null;
  return photo?.remoteId ?? null;
}

/** What an invoice and the estimate made from it, or the other way round, have in common. */
export async function copyContents(document: RInvoice) {
  // Title, number, dates, payments and setting are left out of the result, so the callers have to
  // supply them.
  const photos = await duplicateInvoicePhotos(document.photos);
  const signature = await duplicateInvoiceSignature(document.signature);
  // Callers spread this over a default document, so a null client or company replaces the default
  // one too.
  return {
    poNumber: document.poNumber,
    signDate: document.signDate,
    signature,
    client: document.client ? copyWithNewRemoteId(document.client) : null,
    company: document.company ? copyWithNewRemoteId(document.company) : null,
    items: (document.items ?? []).map(copyWithNewRemoteId),
    photos,
  };
}

/**
 * Fields are named one by one, so a field not listed is dropped, as the deposit's are. A new
 * setting field that copies should keep needs its own line here. The note is today's default for
 * the kind of document, not the source's text.
 */
function duplicateSetting(setting: RInvoiceSetting, docType: number): RInvoiceSetting {
  const noteKey =
    docType === DocTypes.DOCTYPE_ESTIMATE
      ? SettingKeys.DefaultEstimateNote
      : SettingKeys.DefaultInvoiceNote;
  return {
    remoteId: uuid(),
    logoUrl: setting.logoUrl,
    taxLabel: setting.taxLabel,
    taxRate: setting.taxRate,
    taxType: setting.taxType,
    color: setting.color,
    template: setting.template,
    taxInclusive: setting.taxInclusive,
    discountRate: setting.discountRate,
    discountAmount: setting.discountAmount,
    discountType: setting.discountType,
    termsDay: setting.termsDay,
    optionItemCode: setting.optionItemCode,
    optionShipping: setting.optionShipping,
    pdfTheme: setting.pdfTheme,
    estimateSignatureRequired: setting.estimateSignatureRequired,
    comment: (getSetting(noteKey) as string | undefined) || '',
    fullyPaid: false,
    paymentSuppressed: null,
    stripePaymentSuppressed: null,
    estimateId: null,
    estimateSignedText: null,
    estimateSignedAt: null,
  };
}

/** A new, unsent and unpaid document like the given one. The caller saves it and stores its number as the last. */
export async function duplicateInvoice(document: RInvoice): Promise<RInvoice> {
  // One instant serves for the creation time, the update time and the invoice date, so they can't
  // disagree around midnight.
  const now = new Date();
  const invoiceDate = dateToString(now);
  const { docType, setting } = document;
  // Only a missing term becomes due on receipt. A stored 0 is kept, and getDueDate then gives no
  // date, which is stored as null.
  const terms = setting?.termsDay ?? InvoiceTermTypes.DUE_ON_RECEIPT;
  // Awaited before the next number is worked out, so a failed photo copy ends the call first.
  const photos = await duplicateInvoicePhotos(document.photos);
  return updateTotals<RInvoice>({
    remoteId: uuid(),
    invoiceNo: incrementLastInvoiceNo(docType),
    docType,
    deleted: false,
    createDate: now,
    updated: now,
    updatedAt: null,
    invoiceDate,
    dueDate: docType === DocTypes.DOCTYPE_INVOICE ? (getDueDate(invoiceDate, terms) ?? null) : null,
    setting: setting ? duplicateSetting(setting, docType) : null,
    title: document.title,
    poNumber: document.poNumber,
    signDate: null,
    signature: null,
    client: document.client ? copyWithNewRemoteId(document.client) : null,
    company: defaultInvoiceCompany(),
    items: (document.items ?? []).map(copyWithNewRemoteId),
    photos,
    payments: [],
    sentStatus: null,
    localSentStatus: null,
    platform: null,
  });
}
