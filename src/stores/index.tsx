/*
 * Gathers the app's store instances in one object and passes it to components through a React
 * context. A component gets the object from the nearest StoreProvider above it by calling
 * useStores.
 */
import { createContext, type ReactNode, useContext } from 'react';
import { localeStore } from '../i18n/localeStore';
import { syncStore } from '../backend/sync/syncStore';
import { app } from './appStore';
import { authStore } from './authStore';
import { dialogsStore } from './dialogsStore';
import { networkingStore } from './networkingStore';
import { searchStore } from './searchStore';
import { versionHistoryStore } from './versionHistoryStore';

export const stores = {
  app,
  authStore,
  syncStore,
  localeStore,
  dialogsStore,
  searchStore,
  versionHistoryStore,
  networkingStore,
};
export type Stores = typeof stores;

/**
 * The real stores are the default, so useStores also works where no provider is mounted.
 */
const StoresContext = createContext<Stores>(stores);

/** Hands the stores to the screens; tests may hand them others. */
export const StoreProvider = ({
  children,
  value = stores,
}: {
  children: ReactNode;
  value?: Stores;
}) => <StoresContext.Provider value={value}>{children}</StoresContext.Provider>;

export const useStores = (): Stores => useContext(StoresContext);
