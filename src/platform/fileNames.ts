/** The name itself, if it names a file right in its folder. */
export function plainFileName(name: string): string {
  // oxlint-disable-next-line no-control-regex
  if (!name || name === '.' || name === '..' || /[/\\\u0000-\u001f]/.test(name)) {
    throw new Error('Not a file name');
  }
  return name;
}
