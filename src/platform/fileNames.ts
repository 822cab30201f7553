/** The name itself, if it names a file right in its folder. */
export function plainFileName(name: string): string {
  // oxlint-disable-next-line no-control-regex
  if (!name || name === '.' || name === '..' || /[/\\\u0000-\u001f]/.test(name)) {
    throw new Error('Not a file name');
  }
  return name;
}

/** Calls through at most every `interval` milliseconds, and always for the last step. */
export function fewer(report: (sent: number, total: number) => void, interval = 250) {
  let last = 0;
  return (sent: number, total: number) => {
    const now = Date.now();
    if (sent < total && now - last < interval) return;
    last = now;
    report(sent, total);
  };
}
