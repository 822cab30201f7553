import { useFocusEffect } from '@react-navigation/native';
import { createContext, useCallback, useContext, useEffect } from 'react';
import { OnboardOrigin } from './onboardOrigin';
import { paymentsStore } from './paymentsStore';

const claims: { origin: OnboardOrigin }[] = [];

const showLatest = () =>
  paymentsStore.setOnboardOrigin(claims.at(-1)?.origin ?? OnboardOrigin.notDefined);

/** Events about payments name this origin until the answer is called; then the one before it holds again. */
export function claimOnboardOrigin(origin: OnboardOrigin): () => void {
  const claim = { origin };
  claims.push(claim);
  showLatest();
  return () => {
    claims.splice(claims.indexOf(claim), 1);
    showLatest();
  };
}

/** For as long as the component lives. */
export function useOnboardOrigin(origin: OnboardOrigin): void {
  useEffect(() => claimOnboardOrigin(origin), [origin]);
}

/** Only while its screen shows: other tabs may hold an open document too. */
export function useOnboardOriginWhileShown(origin: OnboardOrigin): void {
  useFocusEffect(useCallback(() => claimOnboardOrigin(origin), [origin]));
}

const Place = createContext<OnboardOrigin | undefined>(undefined);

/** What is drawn inside tells its events from there, whatever else is open. */
export const PaymentsPlace = Place.Provider;

/** The caller has to observe the payments store. */
export const usePaymentsPlace = (): OnboardOrigin =>
  useContext(Place) ?? paymentsStore.onboardingEventSource;
