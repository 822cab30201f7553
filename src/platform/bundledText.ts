import { Asset } from 'expo-asset';
import { File } from 'expo-file-system';
import type { BundledText } from './bundledText.types';

export type { BundledText } from './bundledText.types';

export async function readBundledText(file: BundledText): Promise<string> {
  const { localUri } = await Asset.fromModule(file as number).downloadAsync();
  if (!localUri) throw new Error('A file of the app is missing');
  return new File(localUri).text();
}
