import { outsideSdk } from './outsideSdk';

export interface AttributionSdk {
  start(): void;
  /** Lets the service see when the app was removed. */
  updateServerUninstallToken(token: string): void;
  /** Answers once, with an error or with the service's identifier of this installation. */
  getAppsFlyerUID(answer: (error: Error | null, id?: string) => void): void;
}

export const attributionSdk = outsideSdk<AttributionSdk>({
  start: () => {},
  updateServerUninstallToken: () => {},
  getAppsFlyerUID: answer => answer(null, undefined),
});
