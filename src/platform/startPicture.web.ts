/** Takes away what `public/index.html` shows while the app loads. */
export const hideStartPicture = (): void => document.getElementById('start')?.remove();
