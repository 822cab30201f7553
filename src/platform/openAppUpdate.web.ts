import { fetchNewVersion } from './offlineApp';

/** Reloading alone would show the version that the browser keeps. */
export const openAppUpdate = (): void => {
  void fetchNewVersion()
    .catch(() => undefined)
    .then(() => location.reload());
};
