import { createContext, type RefObject, useContext } from 'react';
import type { ScrollView } from 'react-native';
import type { ComponentRef } from 'react';

/** The scrolling column of the Edit tab, for sections that scroll it themselves. */
export interface ScrollArea {
  view: RefObject<ComponentRef<typeof ScrollView> | null>;
  offset: RefObject<number>;
}

const ScrollAreaContext = createContext<ScrollArea | null>(null);
export const ScrollAreaProvider = ScrollAreaContext.Provider;
export const useScrollArea = () => useContext(ScrollAreaContext);
