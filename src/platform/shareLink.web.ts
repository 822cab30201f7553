/** Most computers' browsers have no share sheet; there the address goes into a new e-mail. */
export async function shareLink(url: string): Promise<void> {
  if (navigator.canShare?.({ url })) await navigator.share({ url });
  else window.location.assign(`mailto:?body=${encodeURIComponent(url)}`);
}
