import { outsideSdk } from './outsideSdk';

export interface AttributionSdk {
  start(): void;
  /** Answers once, with an error or with the service's identifier of this installation. */
  /** Lets the service see when the app was removed. */
  updateServerUninstallToken(token: string): void;
  getAppsFlyerUID(answer: (error: Error | null, id?: string) => void): void;
}

export const attributionSdk = outsideSdk<AttributionSdk>({
  start: () => {},
  updateServerUninstallToken: () => {},
  getAppsFlyerUID: answer => answer(null, undefined),
});
