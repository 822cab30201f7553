export interface StripePageProps {
  /** Holds a token: never log it or show it. */
  address: string;
  title: string;
  onError: () => void;
}
