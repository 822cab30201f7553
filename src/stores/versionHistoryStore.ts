import { makeAutoObservable } from 'mobx';

export type DocVersion = {
  /** Empty when there is none. */
  id: string;
  createdAt: Date | null;
  /** When the version that was just restored had been made. */
  restoredCreatedAt: Date | null;
};

const noVersion = (): DocVersion => ({ id: '', createdAt: null, restoredCreatedAt: null });

/**
 * The last manual save or restore of the open document's versions, for the editor's banners. It belongs to one
 * document: what ends after that was left, or after another was taken up, changes nothing.
 */
export class VersionHistoryStore {
  isSaving = false;
  docVersion = noVersion();
  /** Empty when no document's versions were touched. */
  invoiceRemoteId = '';

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** From here on the store tells of this document. */
  takeUp(invoiceRemoteId: string): void {
    if (this.invoiceRemoteId === invoiceRemoteId) return;
    this.clearAll();
    this.invoiceRemoteId = invoiceRemoteId;
  }

  isAbout(invoiceRemoteId: string): boolean {
    return this.invoiceRemoteId === invoiceRemoteId;
  }

  updateDocVersion(docVersion: DocVersion): void {
    this.docVersion = docVersion;
  }

  updateIsSaving(isSaving: boolean): void {
    this.isSaving = isSaving;
  }

  clearDocVersion(): void {
    this.docVersion = noVersion();
  }

  clearAll(): void {
    this.clearDocVersion();
    this.updateIsSaving(false);
    this.invoiceRemoteId = '';
  }
}

export const versionHistoryStore = new VersionHistoryStore();
