import type { MigrationRecords } from './store';
import type { StoredRecord } from './table';

/** Where photos were served from once, and where they are now. Hosts that a build leaves empty are not moved. */
export interface PhotoHosts {
  oldDevelopmentPrefix: string;
  oldProductionPrefix: string;
  stagingOrigin: string;
  productionOrigin: string;
}

/** Photo records kept a full path once; now they name the file inside the photo folder. */
function removePhotosFilepath(records: MigrationRecords) {
  records.rewrite('RPhoto', ({ filePath, ...photo }) => {
    if (typeof filePath !== 'string' || filePath === '') return undefined;
    const folder = filePath.indexOf('photos/');
    return {
      ...photo,
      fileName: folder < 0 ? filePath : filePath.slice(folder + 'photos/'.length),
    };
  });
}

function removeDuplicateInvoicePhotos(records: MigrationRecords, now: number) {
  records.rewrite('RInvoice', invoice => {
    const photos = (invoice.photos ?? []) as StoredRecord[];
    // A later link with a known key replaces the values but keeps the first one's place.
    const byKey = new Map(photos.map(photo => [photo.remoteId, photo]));
    return byKey.size < photos.length
      ? { ...invoice, photos: [...byKey.values()], updated: now }
      : undefined;
  });
}

function movedPhotoUrl(url: string, hosts: PhotoHosts): string | undefined {
  const [, host] = /^https?:\/\/(.*)/.exec(url) ?? [];
  const startsWith = (prefix: string) => prefix !== '' && host?.startsWith(prefix);
  if (startsWith(hosts.oldDevelopmentPrefix)) return hosts.stagingOrigin + new URL(url).pathname;
  if (startsWith(hosts.oldProductionPrefix)) return hosts.productionOrigin + new URL(url).pathname;
  return undefined;
}

function migratePhotosS3Bucket(records: MigrationRecords, hosts: PhotoHosts) {
  records.rewrite('RPhoto', photo => {
    try {
      const url = typeof photo.url === 'string' ? movedPhotoUrl(photo.url, hosts) : undefined;
      return url === undefined ? undefined : { ...photo, url };
    } catch (error) {
      console.warn('Cannot migrate photo:', error);
      return undefined;
    }
  });
}

function migrateToRequiredDocType(records: MigrationRecords) {
  // Documents older than estimates have no type: they are invoices.
  records.rewrite('RInvoice', invoice =>
    invoice.docType == null ? { ...invoice, docType: 0 } : undefined,
  );
}

/** Brings records written at an older schema version up to date, inside the transaction that opens the file. */
export function onMigration(fromVersion: number, records: MigrationRecords, hosts: PhotoHosts) {
  if (fromVersion < 11) removePhotosFilepath(records);
  if (fromVersion < 19) removeDuplicateInvoicePhotos(records, Date.now());
  if (fromVersion < 20) migratePhotosS3Bucket(records, hosts);
  if (fromVersion < 26) migrateToRequiredDocType(records);
}
