import { makeAutoObservable } from 'mobx';

export type DocVersion = {
  /** Empty when there is none. */
  id: string;
  createdAt: Date | number | string | null;
  /** When the version that was just restored had been made. */
  restoredCreatedAt: Date | number | string | null;
};

const noVersion = (): DocVersion => ({ id: '', createdAt: null, restoredCreatedAt: null });

/** The last manual save or restore of the open document's versions, for the editor's banners. */
export class VersionHistoryStore {
  isSaving = false;
  docVersion = noVersion();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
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
  }
}

export const versionHistoryStore = new VersionHistoryStore();
