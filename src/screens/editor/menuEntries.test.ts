/*
 * Checks which entries the document menu offers, and in which order, for several mixes of kind,
 * paid status and id.
 */
import { expect, it } from 'vitest';
import { DocTypes } from '../../domain/docTypes';
import { PaidStatus } from '../../models/documents/paidStatus';
import { menuEntries } from './menuEntries';

const action = () => undefined;
/**
 * Handlers that aren't given here, such as the one for sharing, produce no entry, so the expected
 * titles don't depend on what the platform supports.
 */
const actions = {
  onDelete: action,
  onDuplicate: action,
  onMakeInvoice: action,
  onMakeEstimate: action,
  onMarkPaid: action,
  onMarkUnpaid: action,
};

it.each([
  [0, PaidStatus.NoTotal, undefined, 'Duplicate, Convert to estimate'],
  [0, PaidStatus.Unpaid, 'a', 'Delete, Mark paid, Duplicate, Convert to estimate'],
  [0, PaidStatus.PartiallyPaid, 'a', 'Delete, Mark paid, Duplicate'],
  [0, PaidStatus.Paid, 'a', 'Delete, Mark unpaid, Duplicate'],
  [1, PaidStatus.IsNotInvoice, 'a', 'Delete, Duplicate, Make Invoice'],
])(
  'a document of kind %i that is %s offers what fits',
  (docType, invoicePaidStatus, id, titles) => {
    const entries = menuEntries({
      ...actions,
      docType: docType as DocTypes,
      id,
      invoicePaidStatus,
    });
    // Joined into one string, so a wrong order fails as well as a wrong entry.
    expect(entries.map(({ title }) => title.defaultMessage).join(', ')).toBe(titles);
  },
);
