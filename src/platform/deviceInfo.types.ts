export interface DeviceInfo {
  getBundleId(): string;
  getAppName(): string;
  /** A language tag such as "de-DE". */
  getDeviceLocale(): string;
  /** "ios", "android" or "web". */
  getSystemName(): string;
  getSystemVersion(): string;
  /** Android's API level; elsewhere the version text. */
  getPlatformVersion(): number | string;
  getManufacturer(): string;
  getModel(): string;
  getBrand(): string;
  isTablet(): boolean;
  isPad(): boolean;
  /** Android only, such as "2026-11-05"; empty where the phone doesn't tell. */
  getSecurityPatch(): string;
}

// The same names that app.json gives the builds.
export const BUNDLE_ID = 'app.fennimar';
export const APP_NAME = 'Fennimar';
