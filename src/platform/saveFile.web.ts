import { readFile } from './files.web';

const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** A stored file with its name and type, as the browser hands files on. */
export async function asNamedFile(path: string, type: string): Promise<File> {
  return new File([await readFile(path)], nameOf(path), { type });
}

/** Puts a file into the browser's downloads. */
export function saveFile(file: File): void {
  const address = URL.createObjectURL(file);
  const link = document.createElement('a');
  link.href = address;
  link.download = file.name;
  link.click();
  // The browser reads it after this turn.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
