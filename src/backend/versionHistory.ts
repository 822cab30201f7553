import type { UniversalInvoice } from '../domain/universalInvoice';
import { invokeVersionHistory } from './invoke';

type Time = string | number;

/** A stored version as the service names it. */
interface StoredVersion {
  versionId?: string;
  createdAt?: Time | null;
  /** When the version was made that a restore brought back. */
  restoredCreatedAt?: Time | null;
}

interface VersionKey {
  versionId: string;
  invoiceRemoteId: string;
}

export const getDocVersion = ({ versionId, invoiceRemoteId }: VersionKey) =>
  invokeVersionHistory<{ document?: UniversalInvoice }>(
    'GET',
    `document-version/${encodeURIComponent(versionId)}/${encodeURIComponent(invoiceRemoteId)}`,
  );

/** Keeps the document as the server has it just now. */
export const saveManualVersion = ({
  invoiceRemoteId,
  accountId,
}: {
  invoiceRemoteId: string;
  accountId: string;
}) =>
  invokeVersionHistory<{ msgDocVersion?: StoredVersion }>('POST', 'document-version/new', {
    invoiceRemoteId,
    accountId,
  });

/** Makes a stored version the document again; the service keeps the state before as a version too. */
export const restoreDocVersion = ({ versionId, invoiceRemoteId }: VersionKey) =>
  invokeVersionHistory<{ msgDocVersion?: StoredVersion }>('POST', 'document-version/restore', {
    versionId,
    invoiceRemoteId,
  });
