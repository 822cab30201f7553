/** A browser can only write a new message, not show an inbox: the user finds it themselves. */
export const openEmailApp = async (): Promise<void> => undefined;

/** Opens a new e-mail to an address, with its text if there is one. */
export async function writeEmail(address: string, text = ''): Promise<void> {
  location.href = `mailto:${address}?body=${encodeURIComponent(text)}`;
}
