import { getPaidAmount } from '../domain/calculation';
import { eq, type RInvoice, RPayment, RPullPosition, realm } from '../models/database';
import { getPaymentRecords } from '../models/documents/payments';
import { getPaymentsFromParse } from './paymentFunctions';

/** Every field of a payment record, so that what the backend emptied is emptied here too. */
const emptyPayment = Object.fromEntries(Object.keys(RPayment.fields).map(name => [name, null]));

const given = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));

/** Begins the key of a position that is still to be reached: that of one document's payment records. */
const OWED = `${RPayment.name}/`;

/** Reads a document's payment records from the backend into the local mirror. Never rejects; tells whether they came. */
export async function loadPayments(invoiceRemoteId: string): Promise<boolean> {
  try {
    const { generation } = realm();
    for (const payment of await getPaymentsFromParse(invoiceRemoteId)) {
      // Signed out meanwhile: these records are the previous user's.
      if (realm().generation !== generation) return false;
      try {
        realm().write(writer => writer.upsert(RPayment, { ...emptyPayment, ...given(payment) }));
      } catch (error) {
        console.log('Error loading payments', error);
      }
    }
    return true;
  } catch (error) {
    console.log('Error loading payments', error);
    return false;
  }
}

/**
 * The document's amounts are made of the payment records, if this device has any. So they have to follow when the
 * document tells of a payment that was made elsewhere. Gives whether they had to. Never rejects.
 */
export async function followPayments({
  remoteId,
  payments,
}: Pick<RInvoice, 'remoteId' | 'payments'>): Promise<boolean> {
  const records = getPaymentRecords(remoteId);
  const isKnown = getPaidAmount({ payments: records }).eq(getPaidAmount({ payments }));
  if (records.length === 0 || isKnown) return false;
  const { generation } = realm();
  if (!(await loadPayments(remoteId)) && realm().generation === generation) {
    realm().write(writer =>
      writer.upsert(RPullPosition, { remoteId: `${OWED}${remoteId}`, updatedAt: 0 }),
    );
  }
  return true;
}

/** Fetches the payment records that a sync was to bring along when the network went. */
export async function loadOwedPayments(): Promise<void> {
  const positions = realm().all(RPullPosition);
  for (const key of positions.keys().filter(each => each.startsWith(OWED))) {
    const { generation } = realm();
    const haveCome = await loadPayments(key.slice(OWED.length));
    if (realm().generation !== generation) return;
    if (haveCome) realm().write(writer => writer.remove(positions.filtered(eq('remoteId', key))));
  }
}
