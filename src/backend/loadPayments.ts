import { getPaidAmount } from '../domain/calculation';
import { type RInvoice, RPayment, realm } from '../models/database';
import { getPaymentRecords } from '../models/documents/payments';
import { getPaymentsFromParse } from './paymentFunctions';

/** Every field of a payment record, so that what the backend emptied is emptied here too. */
const emptyPayment = Object.fromEntries(Object.keys(RPayment.fields).map(name => [name, null]));

const given = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined));

/** Reads a document's payment records from the backend into the local mirror. Never rejects. */
export async function loadPayments(invoiceRemoteId: string): Promise<void> {
  try {
    const { generation } = realm();
    for (const payment of await getPaymentsFromParse(invoiceRemoteId)) {
      // Signed out meanwhile: these records are the previous user's.
      if (realm().generation !== generation) return;
      try {
        realm().write(writer => writer.upsert(RPayment, { ...emptyPayment, ...given(payment) }));
      } catch (error) {
        console.log('Error loading payments', error);
      }
    }
  } catch (error) {
    console.log('Error loading payments', error);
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
  await loadPayments(remoteId);
  return true;
}
