import type { StripePageProps } from './StripePage.types';

/** A page of the payment service about the user's Stripe account. */
export const StripePage = ({ address, title }: StripePageProps) => (
  <iframe
    src={address}
    title={title}
    data-testid="stripePage"
    referrerPolicy="no-referrer"
    // Whatever the page does, it can't lead the app itself away.
    sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-downloads"
    style={{ border: 0, flex: 1, width: '100%' }}
  />
);
