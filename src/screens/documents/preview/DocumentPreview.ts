import { logError } from '../../../diagnostics/logError';
import { MISSING_PICTURE } from './getPreviewHTML';

export interface PreviewState {
  /** The page; empty until the first one is made. */
  readonly html: string;
  readonly isLoading: boolean;
  readonly trouble?: 'photosNotSynced' | 'failed';
}

export interface PreviewSources {
  /** Resolves when the document's edits are stored. */
  settled(): Promise<unknown>;
  /** A text that differs when the page has to. */
  contents(): string;
  arePhotosSynced(): Promise<boolean>;
  sync(): Promise<unknown>;
  draw(): Promise<string>;
}

/** Keeps the page of an open document up to date. */
export class DocumentPreview {
  private state: PreviewState = { html: '', isLoading: true };
  private drawnContents = '';
  private listener: () => void = () => undefined;

  constructor(private readonly sources: PreviewSources) {}

  getState = (): PreviewState => this.state;

  subscribe = (listener: () => void) => {
    this.listener = listener;
    return () => {
      this.listener = () => undefined;
    };
  };

  private set(change: Partial<PreviewState>) {
    this.state = { ...this.state, ...change };
    this.listener();
  }

  /** Makes the page anew if the document or the settings say something else than it does, or it isn't whole. */
  async maybeReload(): Promise<void> {
    const contents = this.sources.contents();
    if (contents === this.drawnContents && !this.state.trouble) return;
    this.drawnContents = contents;
    await this.reload();
  }

  async reload(): Promise<void> {
    this.set({ trouble: undefined });
    // The page is made of the stored document, so an edit has to get there first.
    await this.sources.settled().catch(() => undefined);
    const trouble = await this.uploadPhotos();
    try {
      this.set({ html: await this.sources.draw(), trouble });
    } catch (error) {
      this.fail(error);
    }
    this.set({ isLoading: false });
  }

  /** Pictures show by the addresses that the server gives them. */
  private async uploadPhotos(): Promise<PreviewState['trouble']> {
    try {
      if (await this.sources.arePhotosSynced()) return undefined;
      this.set({ isLoading: true });
      await this.sources.sync();
      return undefined;
    } catch (error) {
      void logError(error, 'preview');
      return 'photosNotSynced';
    }
  }

  handlePaymentsChange(): void {
    if (!this.state.trouble) void this.reload();
  }

  /** The network, or the user, is back. */
  tryAgain(): void {
    if (this.state.trouble || this.state.html.includes(MISSING_PICTURE)) void this.reload();
  }

  handleLoaded = (): void => {
    if (this.state.html) this.set({ isLoading: false });
  };

  fail = (error: unknown): void => {
    void logError(error, 'preview');
    this.set({ trouble: 'failed' });
  };
}
