/** Calls through at most every `interval` milliseconds, and always for the last step. */
export function fewerReports(report: (sent: number, total: number) => void, interval = 250) {
  let last = 0;
  return (sent: number, total: number) => {
    const now = Date.now();
    if (sent < total && now - last < interval) return;
    last = now;
    report(sent, total);
  };
}
