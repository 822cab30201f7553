import { RPayment, realm } from '../models/database';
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
