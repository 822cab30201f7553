import { addNetworkStateListener, getNetworkStateAsync } from 'expo-network';

/** Reports every change of connectivity. Gives what ends it. */
export function onNetworkState(listener: (isConnected: boolean) => void): () => void {
  const subscription = addNetworkStateListener(({ isConnected }) => listener(isConnected === true));
  return () => subscription.remove();
}

export const isConnected = async (): Promise<boolean> =>
  (await getNetworkStateAsync()).isConnected !== false;
