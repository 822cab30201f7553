/**
 * Keeps all keys from the page until the answer is called; a dialog above still has them, and so has the browser. Escape
 * only does what is given here.
 */
export function holdKeys(onBack?: () => void): () => void {
  const swallow = (event: KeyboardEvent) => {
    if (document.querySelector('dialog[open]')) return;
    event.stopImmediatePropagation();
    if (event.type === 'keydown' && event.key === 'Escape') onBack?.();
    const isBrowsers = event.ctrlKey || event.metaKey || event.altKey || /^F\d/.test(event.key);
    if (!isBrowsers) event.preventDefault();
  };
  const kinds = ['keydown', 'keyup'] as const;
  for (const kind of kinds) window.addEventListener(kind, swallow, true);
  return () => {
    for (const kind of kinds) window.removeEventListener(kind, swallow, true);
  };
}
