import { Linking } from 'react-native';

/** Links of the app's own scheme, as the system hands them over. */
export const incomingLinks = {
  listen(onLink: (event: { url: string }) => unknown): () => void {
    const subscription = Linking.addEventListener('url', event => void onLink(event));
    return () => subscription.remove();
  },
  /** The link that started the app, if one did. */
  getInitial: async (): Promise<string | null> => (await Linking.getInitialURL()) ?? null,
};
