export interface ReportPageProps {
  /** Holds the session: never log it or show it. */
  uri: string;
  title: string;
  onLoadStart: () => void;
  /** Follows every load, a failed one too. */
  onLoadEnd: () => void;
  onHttpError: (status: number) => void;
  /** The page couldn't be had at all. */
  onError: (code?: number) => void;
}
