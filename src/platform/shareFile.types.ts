export interface ShareRequest {
  /** The file's path. */
  url: string;
  type: string;
  subject: string;
  message?: string;
  /** Whom to preset where the chosen app sends e-mails. */
  email?: string;
}

/** What the share sheet tells of its end; each platform in its own words. */
export interface ShareOutcome {
  /** Where the file went. */
  message?: string;
  dismissedAction?: boolean;
}

export type ShareFile = (request: ShareRequest) => Promise<ShareOutcome>;
