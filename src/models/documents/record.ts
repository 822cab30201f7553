import { uuid } from '../../platform/uuid';
import { requestSync } from '../../seams/sync';
import {
  type MsgStatus,
  RInvoice,
  type RInvoiceClient,
  type RInvoiceItem,
  type RInvoicePayment,
  type RInvoicePhoto,
  realm,
  removeObjectPrototype,
} from '../database';
import { getInvoiceNoSettingForDoctype, writeSetting } from '../settings';

/** How a recorded payment was made. */
export const PaymentMethod = {
  CASH: 'cash',
  CARD: 'card',
  CHECK: 'check',
  BANK: 'bank',
  CREDIT_CARD: 'creditCard',
  PAYPAL: 'paypal',
  CHEQUE: 'cheque',
  MOBILE_PAYMENT_APP: 'mobilePaymentApp',
  PEER_TO_PEER: 'peerToPeer',
  POS: 'pointOfSale',
  DEBIT: 'debit',
  OTHER: 'other',
} as const;
export type PaymentMethod = (typeof PaymentMethod)[keyof typeof PaymentMethod];

/** A copy that can be edited freely, nested records included, and handed to `saveInvoice`. Finds deleted ones too. */
export function getInvoiceByRemoteId(remoteId: string | null | undefined): RInvoice | undefined {
  const invoice = remoteId ? realm().get(RInvoice, remoteId) : null;
  if (!invoice) return undefined;
  const copy = <T extends object>(nested: T | null | undefined) =>
    nested ? removeObjectPrototype(nested) : null;
  return {
    ...invoice,
    setting: copy(invoice.setting),
    company: copy(invoice.company),
    client: copy(invoice.client),
    sentStatus: copy(invoice.sentStatus),
    items: invoice.items.map(removeObjectPrototype),
    photos: invoice.photos.map(removeObjectPrototype),
    payments: invoice.payments.map(removeObjectPrototype),
  };
}

function writeInvoice(invoice: RInvoice): RInvoice {
  // Spreading refuses a document without its lists, which would otherwise keep the old lines.
  const { items, photos, payments } = invoice;
  const whole = {
    ...invoice,
    items: [...items],
    photos: [...photos],
    payments: [...payments],
  };
  return realm().write(writer => writer.upsert(RInvoice, whole));
}

/** Stores the document as it is given; the caller stamps `updated`. */
export async function saveInvoice(invoice: RInvoice): Promise<RInvoice> {
  const stored = writeInvoice(invoice);
  requestSync();
  return stored;
}

/**
 * Stores a new document and remembers its number as the last one of its kind, both or neither. Belongs to the
 * transaction around it, if there is one; the caller asks for the sync then.
 */
export const writeNewInvoice = (invoice: RInvoice): RInvoice =>
  realm().write(() => {
    const { docType, invoiceNo } = invoice;
    if (invoiceNo) {
      writeSetting({ name: getInvoiceNoSettingForDoctype(docType), value: invoiceNo });
    }
    return writeInvoice(invoice);
  });

export async function saveNewInvoice(invoice: RInvoice): Promise<RInvoice> {
  const stored = writeNewInvoice(invoice);
  requestSync();
  return stored;
}

/** The backend has taken the document back to an older version, which the next sync brings. */
export const expectOlderVersion = (remoteId: string): void =>
  realm().write(writer => writer.giveWay(RInvoice, remoteId));

/** Lets a version that was brought back stand against older edits that other devices still have to send. */
export function keepOlderVersion(remoteId: string): void {
  realm().write(writer => writer.claim(RInvoice, remoteId));
  requestSync();
}

export const deleteInvoice = (invoice: RInvoice): Promise<RInvoice> =>
  saveInvoice({ ...removeObjectPrototype(invoice), deleted: true, updated: new Date() });

/** Notes the latest message status on this device only. */
export function updateLocalSentStatus(
  invoice: Pick<RInvoice, 'remoteId'>,
  status: Pick<MsgStatus, 'eventType' | 'eventTime'> | null | undefined,
): void {
  if (!status) return;
  const localSentStatus = { name: status.eventType, updatedAt: status.eventTime };
  realm().write(writer => writer.upsert(RInvoice, { remoteId: invoice.remoteId, localSentStatus }));
}

type Content = Partial<Pick<RInvoice, 'items' | 'client' | 'photos' | 'payments' | 'signature'>>;

const hasClient = ({ client }: Content) => Boolean(client?.name || client?.email);

export const invoiceHasItemAndClient = (invoice: Content): boolean =>
  Boolean(invoice.items?.length) && hasClient(invoice);

/** Whether anything was entered that is worth keeping. */
export const invoiceHasData = (invoice: Content): boolean =>
  Boolean(
    invoice.items?.length ||
      hasClient(invoice) ||
      invoice.photos?.length ||
      invoice.payments?.length ||
      invoice.signature,
  );

export const defaultInvoiceClient = (): RInvoiceClient => ({ remoteId: uuid() });

export const defaultInvoiceItem = (): RInvoiceItem => ({
  remoteId: uuid(),
  taxable: true,
  taxRate: 0,
  discountType: 0,
  discountRate: 0,
  code: null,
  description: null,
  quantity: null,
  rate: null,
  unit: null,
});

/** The caller adds `photoRemoteId`. */
export const defaultInvoicePhoto = (): Omit<RInvoicePhoto, 'photoRemoteId'> => ({
  remoteId: uuid(),
  name: '',
  description: '',
});

export const defaultInvoicePayment = (): Partial<RInvoicePayment> => ({});

export const getNumberForSms = (client: RInvoiceClient): string | undefined =>
  client.mobile || client.phone || undefined;
