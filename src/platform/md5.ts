import SparkMD5 from 'spark-md5';

const PART = 2 * 1024 * 1024;

/** Lower-case hexadecimal digest, read in parts so that a large file never lies in memory whole. */
export async function md5Of(content: Blob): Promise<string> {
  const digest = new SparkMD5.ArrayBuffer();
  for (let start = 0; start < content.size; start += PART) {
    digest.append(await content.slice(start, start + PART).arrayBuffer());
  }
  return digest.end();
}
