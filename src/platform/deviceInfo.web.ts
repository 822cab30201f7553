import { APP_NAME, BUNDLE_ID, type DeviceInfo } from './deviceInfo.types';

export const getBundleId: DeviceInfo['getBundleId'] = () => BUNDLE_ID;
export const getAppName: DeviceInfo['getAppName'] = () => APP_NAME;
export const getDeviceLocale: DeviceInfo['getDeviceLocale'] = () =>
  globalThis.navigator?.language || 'en-US';
export const getSystemName: DeviceInfo['getSystemName'] = () => 'web';
export const getSystemVersion: DeviceInfo['getSystemVersion'] = () => '';
export const getPlatformVersion: DeviceInfo['getPlatformVersion'] = () => '';
export const getManufacturer: DeviceInfo['getManufacturer'] = () => '';
export const getModel: DeviceInfo['getModel'] = () => '';
export const getBrand: DeviceInfo['getBrand'] = () => '';
export const getSecurityPatch: DeviceInfo['getSecurityPatch'] = () => '';
export const isPad: DeviceInfo['isPad'] = () => false;

/** A screen with room to spare is laid out like a tablet's. */
export const isTablet: DeviceInfo['isTablet'] = () =>
  globalThis.screen !== undefined && Math.min(screen.width, screen.height) >= 600;
