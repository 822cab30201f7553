/** A page of the system's browser, whose address may have to be asked for first. */
export interface BrowserPage {
  open(url: string): Promise<void>;
  /** Takes it away again if nothing was opened in it, which then nothing will be. */
  abandon(): void;
}
