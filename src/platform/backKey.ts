import { BackHandler } from 'react-native';

/** Hears the phone's back key until the answer is called. The latest to listen is asked first; true keeps the key from the others. */
export function onBackKey(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}
