import type { BundledText } from './bundledText.types';

export type { BundledText } from './bundledText.types';

/** Fetches the file when it is first needed. */
export async function readBundledText(file: BundledText): Promise<string> {
  const reply = await fetch(typeof file === 'object' ? file.uri : String(file));
  if (!reply.ok) throw new Error(`A file of the app can't be fetched: ${reply.status}`);
  return reply.text();
}
