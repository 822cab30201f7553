import { useEffect } from 'react';
import { getStripeAccountStatus } from '../../../payments/accounts/providerAccounts';
import type { StripePageProps } from './StripePage.types';

/** A page of the payment service about the user's Stripe account. */
export function StripePage({ address, title, onError }: StripePageProps) {
  useEffect(() => {
    let isShown = true;
    // A frame doesn't tell that its page can't be reached; it shows the browser's own words for good. The page itself
    // may let nobody but frames fetch it, so the same service is asked for something that the app may have.
    getStripeAccountStatus().catch(() => {
      if (isShown) onError();
    });
    return () => {
      isShown = false;
    };
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [address]);
  return (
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
}
