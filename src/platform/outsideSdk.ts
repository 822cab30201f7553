/**
 * An outside service's SDK as the app knows it. Builds that carry the SDK and its key
 * `connect` it at start-up; every other build runs with the quiet stand-in, so that callers
 * never ask whether the service is there.
 */
export interface OutsideSdk<T extends object> {
  readonly current: T;
  readonly connected: boolean;
  connect(sdk: T): void;
  disconnect(): void;
}

export function outsideSdk<T extends object>(quiet: T): OutsideSdk<T> {
  let connectedSdk: T | undefined;
  return {
    get current() {
      return connectedSdk ?? quiet;
    },
    get connected() {
      return connectedSdk !== undefined;
    },
    connect(sdk) {
      connectedSdk = sdk;
    },
    disconnect() {
      connectedSdk = undefined;
    },
  };
}
