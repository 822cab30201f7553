import { File } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';

const GRANT_READ = 1;

/** Offers a file to the Android apps that open its type. */
export const openFile = (path: string, type: string) =>
  startActivityAsync('android.intent.action.VIEW', {
    data: new File(path).contentUri,
    type,
    flags: GRANT_READ,
  });
