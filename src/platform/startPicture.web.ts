/**
 * Takes away what `public/index.html` shows while the app loads. The app draws over it, a moment from now; between
 * the two the page would flash white.
 */
export const hideStartPicture = (): void =>
  void setTimeout(() => document.getElementById('start')?.remove(), 300);
