// The records of an invented business, the same for the same seed. Runs in Node as it stands, so
// only types are imported.
import type {
  RClient,
  RInvoice,
  RInvoiceItem,
  RItem,
  RMsg,
  RSetting,
} from '../../src/models/database';

export interface BusinessData {
  clients: RClient[];
  items: RItem[];
  documents: RInvoice[];
  messages: RMsg[];
  settings: RSetting[];
}

export interface BusinessSize {
  clients?: number;
  items?: number;
  documents?: number;
  seed?: number;
  now?: Date;
}

const firstNames =
  'Ada Ben Carla Dmitri Elif Femi Grace Hiro Ines Jonas Kim Liam Mara Noor Olga Paul Rosa Sven Tara Umar'.split(
    ' ',
  );
const lastNames =
  'Adler Brooks Costa Dubois Eriksen Fischer Garcia Hughes Ito Jansen Kowalski Lopez Murphy Novak Okafor Patel Quinn Rossi Smith Yılmaz'.split(
    ' ',
  );
const businesses = [
  'Bakery',
  'Cafe',
  'Dental',
  'Garage',
  'Gym',
  'Hotel',
  'Interiors',
  'Law Office',
  'School',
  'Studio',
];
const streets = [
  'Canal Street',
  'Elm Road',
  'Harbour Way',
  'Hill Lane',
  'Market Square',
  'Mill Road',
  'Park Avenue',
  'Station Road',
];
const towns = [
  'Ashford, KY 40202',
  'Brookfield, WI 53005',
  'Fairview, OR 97024',
  'Greenville, SC 29601',
  'Oakdale, MN 55128',
];
const jobs: [string, string, number][] = [
  ['Site visit', 'Inspection and written estimate', 65],
  ['Labour', 'Per hour', 58],
  ['Painting', 'Two coats, per room', 240],
  ['Tiling', 'Per square metre, adhesive included', 47.5],
  ['Socket', 'Supply and fit a double socket', 38.9],
  ['Boiler service', 'Yearly service with certificate', 110],
  ['Gutter cleaning', 'Both sides of the house', 95],
  ['Timber', 'Treated, per metre', 6.35],
  ['Waste removal', 'One van load', 80],
  ['Garden care', 'Mowing and edges, per visit', 42],
];

const day = 86_400_000;
const dayText = (time: number) => new Date(time).toISOString().slice(0, 10);
const inCents = (value: number) => Math.round(value * 100) / 100;

/** A small generator of even quality; the built-in one can't be seeded. */
function seededRandom(seed: number) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}

export function generateData({
  clients: clientCount = 5000,
  items: itemCount = 500,
  documents: documentCount = 20_000,
  seed = 1,
  now = new Date('2026-06-15T12:00:00Z'),
}: BusinessSize = {}): BusinessData {
  const random = seededRandom(seed);
  const whole = (below: number) => Math.floor(random() * below);
  const pick = <T>(list: readonly T[]): T => list[whole(list.length)] as T;
  const hex = (digits: number) =>
    Array.from({ length: digits }, () => whole(16).toString(16)).join('');
  const id = () => `${hex(8)}-${hex(4)}-4${hex(3)}-a${hex(3)}-${hex(12)}`;
  const stamps = (time: number) => ({ updated: new Date(time), deleted: false });

  const clients = Array.from({ length: clientCount }, (_, index): RClient => {
    const [first, last] = [pick(firstNames), pick(lastNames)];
    const isBusiness = random() < 0.4;
    return {
      remoteId: id(),
      ...stamps(now.getTime() - whole(700) * day),
      billingName: isBusiness ? `${last} ${pick(businesses)}` : `${first} ${last}`,
      contact: isBusiness ? `${first} ${last}` : undefined,
      email: `client${index + 1}@example.com`,
      phone: `+1 202 555 ${String(whole(10_000)).padStart(4, '0')}`,
      billingAddress1: `${1 + whole(200)} ${pick(streets)}`,
      billingAddress2: pick(towns),
    };
  });

  const items = Array.from({ length: itemCount }, (_, index): RItem => {
    const [code, description, rate] = jobs[index % jobs.length] as (typeof jobs)[number];
    const round = Math.floor(index / jobs.length);
    return {
      remoteId: id(),
      ...stamps(now.getTime() - whole(700) * day),
      code: round === 0 ? code : `${code} ${round + 1}`,
      description,
      rate: inCents(rate * (1 + round / 20)),
      taxable: true,
    };
  });

  const documents: RInvoice[] = [];
  const messages: RMsg[] = [];
  const counts = [0, 0];
  for (let index = 0; index < documentCount; index += 1) {
    // In the order of their dates, as a business writes them.
    const written = now.getTime() - ((documentCount - index) * 730 * day) / documentCount;
    const docType = random() < 0.2 ? 1 : 0;
    counts[docType] = (counts[docType] ?? 0) + 1;
    const number = String(counts[docType]).padStart(4, '0');
    const client = clients.length > 0 ? pick(clients) : undefined;
    const lines = Array.from({ length: 1 + whole(5) }, (): RInvoiceItem => {
      const { code, description, rate } = pick(items);
      const quantity = 1 + whole(8);
      return { remoteId: id(), code, description, rate, quantity, taxable: true };
    });
    const subtotal = inCents(
      lines.reduce((sum, { rate, quantity }) => sum + (rate ?? 0) * (quantity ?? 0), 0),
    );
    const taxed = random() < 0.5;
    const taxAmount = taxed ? inCents(subtotal * 0.08) : 0;
    const total = inCents(subtotal + taxAmount);
    const termsDay = pick([0, 14, 30]);
    const isPaid = docType === 0 && random() < (written < now.getTime() - 60 * day ? 0.93 : 0.35);
    const paidAt = new Date(Math.min(written + whole(30) * day, now.getTime()));
    const remoteId = id();
    documents.push({
      remoteId,
      ...stamps(isPaid ? paidAt.getTime() : written),
      docType,
      createDate: new Date(written),
      invoiceNo: docType === 0 ? `INV${number}` : `EST${number}`,
      invoiceDate: dayText(written),
      dueDate: docType === 0 ? dayText(written + termsDay * day) : null,
      platform: 'ios',
      subtotal,
      taxAmount,
      total,
      balanceDue: isPaid ? 0 : total,
      setting: {
        remoteId: id(),
        taxType: taxed ? 2 : 0,
        taxRate: taxed ? 8 : 0,
        taxLabel: 'Tax',
        taxInclusive: false,
        discountType: 0,
        discountAmount: 0,
        discountRate: 0,
        termsDay,
        fullyPaid: docType === 1 ? random() < 0.6 : undefined,
      },
      client: client && {
        remoteId: id(),
        clientRemoteId: client.remoteId,
        name: client.billingName,
        email: client.email,
        phone: client.phone,
        contact: client.contact,
        address1: client.billingAddress1,
        address2: client.billingAddress2,
      },
      company: { remoteId: id(), company: 'Harbour Home Repairs', email: 'demo@example.com' },
      items: lines,
      photos: [],
      payments: isPaid ? [{ amount: total, paymentMethod: 'bank', date: paidAt, notes: '' }] : [],
    });
    if (random() < 0.5) {
      const eventTime = new Date(written + 3_600_000);
      messages.push({
        remoteId: id(),
        ...stamps(eventTime.getTime()),
        to: client?.email,
        from: 'demo@example.com',
        invoiceRemoteId: remoteId,
        sendTime: eventTime.getTime(),
        status: { eventType: 'delivered', eventTime, desc: '' },
      });
    }
  }

  const setting = (remoteId: string, valStr: string): RSetting => ({
    remoteId,
    ...stamps(now.getTime()),
    type: 'str',
    valStr,
  });
  const settings = [
    setting('company.name', 'Harbour Home Repairs'),
    setting('contact.email', 'demo@example.com'),
    setting('company.address.line1', '12 Harbour Way'),
    setting('company.address.line2', 'Fairview, OR 97024'),
    setting('invoice.last-no', `INV${String(counts[0]).padStart(4, '0')}`),
    setting('estimate.last-no', `EST${String(counts[1]).padStart(4, '0')}`),
  ];
  return { clients, items, documents, messages, settings };
}
