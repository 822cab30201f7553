/** The server always hands out the newest version. */
export const openAppUpdate = (): void => location.reload();
