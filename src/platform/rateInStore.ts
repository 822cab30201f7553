import { isAvailableAsync, requestReview } from 'expo-store-review';
import { Linking } from 'react-native';
import { storePage } from './storePage';

/** Lets the user rate the app, in the phone's own sheet or else on the app's page in the store. */
export async function rateInStore(): Promise<void> {
  try {
    if (await isAvailableAsync()) return await requestReview();
  } catch {
    // Phones without the store's services; the page may still open.
  }
  await Linking.openURL(storePage());
}
