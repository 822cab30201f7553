/** Addresses come from services' replies; one of another kind could run code or start other apps. */
export function assertWebAddress(url: string): void {
  if (!/^https?:\/\/[^/\\]/i.test(url)) throw new Error('Only web addresses can be opened');
}
