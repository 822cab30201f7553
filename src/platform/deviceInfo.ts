import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { getLocales } from 'expo-localization';
import { Platform } from 'react-native';
import { APP_NAME, BUNDLE_ID, type DeviceInfo } from './deviceInfo.types';

export const getBundleId: DeviceInfo['getBundleId'] = () => Application.applicationId ?? BUNDLE_ID;
export const getAppName: DeviceInfo['getAppName'] = () => Application.applicationName ?? APP_NAME;
export const getDeviceLocale: DeviceInfo['getDeviceLocale'] = () =>
  getLocales()[0]?.languageTag ?? 'en-US';
export const getSystemName: DeviceInfo['getSystemName'] = () => Platform.OS;
export const getPlatformVersion: DeviceInfo['getPlatformVersion'] = () => Platform.Version ?? '';
export const getSystemVersion: DeviceInfo['getSystemVersion'] = () =>
  Device.osVersion ?? String(getPlatformVersion());
export const getManufacturer: DeviceInfo['getManufacturer'] = () => Device.manufacturer ?? '';
export const getModel: DeviceInfo['getModel'] = () => Device.modelName ?? '';
export const getBrand: DeviceInfo['getBrand'] = () => Device.brand ?? '';
export const isTablet: DeviceInfo['isTablet'] = () =>
  Device.deviceType === Device.DeviceType.TABLET;
export const isPad: DeviceInfo['isPad'] = () => Platform.OS === 'ios' && Platform.isPad;

export const getSecurityPatch: DeviceInfo['getSecurityPatch'] = () => {
  const constants = Platform.constants as { SecurityPatch?: unknown } | undefined;
  return typeof constants?.SecurityPatch === 'string' ? constants.SecurityPatch : '';
};
