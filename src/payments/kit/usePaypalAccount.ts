import { useCallback, useEffect, useRef, useState } from 'react';
import { logError } from '../../diagnostics/logError';
import { networkingStore } from '../../stores/networkingStore';
import { accountQueue } from '../accounts/ChangeQueue';
import { paypalStore, stripeStore } from '../accounts/paymentsStore';
import type { PaypalAccountStatus } from '../accounts/PaypalStore';
import {
  getPaypalPaymentsOrders,
  type PaypalOrder,
  paypalPause,
} from '../accounts/providerAccounts';
import { forThisAccount } from '../accounts/thisAccount';

/**
 * Makes a hook of a call that changes the user's PayPal account. The screen is covered until its answer is
 * kept and `onAfterDone` has ended; a failed call runs nothing after it.
 */
export const getPaypalGenericHook =
  <Args extends unknown[]>(call: (...args: Args) => Promise<PaypalAccountStatus>) =>
  ({ onAfterDone }: { onAfterDone?: () => unknown } = {}): [(...args: Args) => Promise<void>] => [
    (...args) =>
      networkingStore.blockWhile(async () => {
        await accountQueue.change(() => paypalStore.changePaypalAccount(() => call(...args)));
        await onAfterDone?.();
      }),
  ];

export const usePaypalPause = getPaypalGenericHook(paypalPause);

/** The payments that came through PayPal, loaded each time `isLoadingWanted` turns on. */
export function usePaypalPaymentsOrders(isLoadingWanted: boolean) {
  const [paypalPaymentsOrders, setOrders] = useState<PaypalOrder[]>([]);
  // From the first drawing on, or it would say for a moment that there are none.
  const [isLoading, setLoading] = useState(isLoadingWanted);
  const [error, setError] = useState<Error | null>(null);

  const newest = useRef(0);

  const load = useCallback(async () => {
    const turn = ++newest.current;
    // A late answer to an earlier question tells nothing new.
    const isNewest = () => turn === newest.current;
    setLoading(true);
    try {
      const { orders } = await forThisAccount(getPaypalPaymentsOrders);
      if (!isNewest()) return;
      setOrders(orders ?? []);
      setError(null);
    } catch (failure) {
      void logError(failure, 'client');
      if (isNewest()) setError(failure as Error);
    } finally {
      if (isNewest()) setLoading(false);
    }
  }, []);

  useEffect(() => {
    // oxlint-disable-next-line react/set-state-in-effect
    if (isLoadingWanted) void load();
  }, [isLoadingWanted, load]);

  return { paypalPaymentsOrders, isLoading, error, retry: load };
}

/** Asks both providers how things stand when a screen opens. */
export function useRefreshPaymentSettingsOnMount(): [isLoading: boolean] {
  const [isLoading, setLoading] = useState(true);
  useEffect(() => {
    let isShown = true;
    void Promise.allSettled([
      stripeStore.updateStripeStatus(),
      paypalStore.updatePaypalStatus(),
    ]).then(() => {
      if (isShown) setLoading(false);
    });
    return () => {
      isShown = false;
    };
  }, []);
  return [isLoading];
}
