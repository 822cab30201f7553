import { DocTypes, SettingKeys } from '../../domain';
import { isPlatformOS, PlatformOS } from '../../platform/platformHelpers';
import {
  and,
  contains,
  eq,
  gt,
  isIn,
  ne,
  not,
  RInvoice,
  type RInvoiceClient,
  RPhoto,
  type Results,
  realm,
  type SortOrder,
} from '../database';
import { getSetting } from '../settings';
import { isInPaidList } from './paidStatus';

type Column = keyof (typeof RInvoice)['columns'];
export type Documents = Results<RInvoice, Column>;
export type DocumentOrder = readonly SortOrder<Column>[];

const byDate = [
  ['invoiceDate', 'desc'],
  ['createDate', 'desc'],
] as const satisfies DocumentOrder;

export const InvoiceSortOrders = {
  DEFAULT: byDate,
  OUTSTANDING: [['dueDate', 'asc'], ...byDate],
} as const satisfies Record<string, DocumentOrder>;

export const getAllDocs = (): Documents => realm().all(RInvoice).filtered(eq('deleted', false));

const ofType = (docType: number) => getAllDocs().filtered(eq('docType', docType));

export const getAllInvoices = () => ofType(DocTypes.DOCTYPE_INVOICE);
export const getOutstandingInvoices = () => getAllInvoices().filtered(not(isInPaidList));
export const getPaidInvoices = () => getAllInvoices().filtered(isInPaidList);
export const getInvoicesWithClient = () => getAllInvoices().filtered(ne('clientRemoteId', null));

export const getAllEstimates = () => ofType(DocTypes.DOCTYPE_ESTIMATE);
export const getOpenEstimates = () => getAllEstimates().filtered(eq('fullyPaid', false));
export const getClosedEstimates = () => getAllEstimates().filtered(eq('fullyPaid', true));

/** The newest invoice that was made from the estimate and still stands. */
export const getInvoiceOfEstimate = (estimateId: string): RInvoice | undefined =>
  getAllInvoices()
    .filtered(eq('estimateId', estimateId))
    .sorted(...InvoiceSortOrders.DEFAULT)
    .at(0);

/** The client blocks of all stored documents. */
export const getAllInvoiceClients = (): RInvoiceClient[] =>
  realm()
    .all(RInvoice)
    .toArray()
    .flatMap(({ client }) => client ?? []);

export const doesClientHaveInvoices = (clientRemoteId: string): boolean =>
  getInvoicesWithClient().filtered(eq('clientRemoteId', clientRemoteId)).length > 0;

const withItem = (documents: Documents, text: string) =>
  documents.filtered(contains('itemCodes', text)).sorted(...InvoiceSortOrders.DEFAULT);

export const getInvoicesWithItem = (text: string) => withItem(getAllInvoices(), text);
export const getEstimatesWithItem = (text: string) => withItem(getAllEstimates(), text);

export const getFirstDocumentByType = (docType: number): RInvoice | undefined =>
  ofType(docType)
    .sorted(...InvoiceSortOrders.DEFAULT)
    .at(0);

export const getSortedInvoicesWithDueDate = (documents: Documents, order: DocumentOrder) =>
  documents.filtered(ne('dueDate', null)).sorted(...order);

export const getSortedInvoicesWithoutDueDate = (documents: Documents, order: DocumentOrder) =>
  documents.filtered(eq('dueDate', null)).sorted(...order);

/** What was billed, surcharges of recorded payments included. */
export const getTotalDefault = (documents: Documents) =>
  documents.sum('total') + documents.sum('surcharges');
export const getTotalOutstanding = (documents: Documents) => documents.sum('balanceDue');
export const getTotalPaid = (documents: Documents) =>
  getTotalDefault(documents) - getTotalOutstanding(documents);

export function getHasCreatedInvoice(): boolean {
  const all = realm().all(RInvoice);
  return (
    (isPlatformOS(PlatformOS.IOS) ? all.filtered(and(gt('total', 0), ne('clientName', null))) : all)
      .length > 0
  );
}

type WithPhotos = Pick<RInvoice, 'photos' | 'signature'>;

/** The photos that the document shows, its signature and the company's logo. */
export const getPhotoIdsOfInvoice = ({ photos, signature }: WithPhotos): string[] =>
  [
    ...photos.map(photo => photo.photoRemoteId),
    signature,
    getSetting<string>(SettingKeys.CompanyLogo),
  ].filter(id => typeof id === 'string' && id !== '') as string[];

/** When a photo that the document shows last changed. */
export function getMaxPhotoUpdatedForInvoice(invoice: WithPhotos): Date | undefined {
  const ids = getPhotoIdsOfInvoice(invoice);
  if (ids.length === 0) return undefined;
  const latest = realm().all(RPhoto).filtered(isIn('remoteId', ids)).max('updated');
  return latest === null ? undefined : new Date(latest);
}
