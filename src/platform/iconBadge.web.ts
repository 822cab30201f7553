/** The number on the icon of the installed web app; 0 takes it away. */
export const setIconBadge = async (count: number): Promise<void> => {
  if ('setAppBadge' in navigator) await navigator.setAppBadge(count).catch(() => undefined);
};
