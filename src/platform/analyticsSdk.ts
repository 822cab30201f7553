/*
 * Declares the analytics calls the app can make and hands outsideSdk a set of functions that do
 * nothing; results may be plain void, so callers can't count on a promise.
 */
import { outsideSdk } from './outsideSdk';

export interface AnalyticsSdk {
  /** Creates the service's instance; until then no event is sent. */
  initialize(): void;
  logEvent(name: string, params: object): Promise<void> | void;
  setUserId(userId: string): Promise<void> | void;
  logScreenView(params: { screen_name: string }): Promise<void> | void;
  initiateOnDeviceConversionMeasurement(email: string): Promise<void> | void;
}

export const analyticsSdk = outsideSdk<AnalyticsSdk>({
  initialize: () => {},
  logEvent: () => {},
  setUserId: () => {},
  logScreenView: () => {},
  initiateOnDeviceConversionMeasurement: () => {},
});
