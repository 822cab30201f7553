import { getBrand, getPlatformVersion, getSystemName, isPad, isTablet } from './deviceInfo';

export const PlatformOS = { IOS: 'ios', ANDROID: 'android' } as const;

export const getOS = (): string => getSystemName();
export const isPlatformOS = (os: string): boolean => getOS() === os;
export const isAndroid = (): boolean => isPlatformOS(PlatformOS.ANDROID);
const isIos = () => isPlatformOS(PlatformOS.IOS);

/** The first value on iOS, the second everywhere else. */
export const PlatformValue = <Ios, Others>(ios: Ios, others: Others): Ios | Others =>
  isIos() ? ios : others;

/** What documents and consents name as their origin; they know no other device than these two. */
export const getPlatform = () => PlatformValue(PlatformOS.IOS, PlatformOS.ANDROID);

/** Android's API level; elsewhere the system's version text. */
export const getVersion = getPlatformVersion;

const apiLevel = () => Number.parseInt(String(getVersion()), 10);
const iosMajorVersion = () => Number.parseInt(String(getVersion()), 10);

export const autocapitalizeForNumeric = () => (isAndroid() ? 'words' : 'none');
export const numericKeyboard = () => PlatformValue('numbers-and-punctuation', 'numeric');

export const supportsOpenIn = isAndroid;
export const supportsPrinting = () => !isAndroid() || apiLevel() >= 19;
export const supportsWebviewHttpErrors = () => !isAndroid() || apiLevel() >= 23;

/** Android 8 loses the end of long texts in fields that grow. */
export const needsLimitedMultilineTextInput = () =>
  isAndroid() && (apiLevel() === 26 || apiLevel() === 27);

export const isXiaomi = () => isAndroid() && getBrand() === 'Xiaomi';
export const isAndroid4 = () => isAndroid() && apiLevel() < 21;
export const isAndroid13Above = () => isAndroid() && apiLevel() >= 33;
export const isiOS13Below = () => isIos() && iosMajorVersion() < 14;
export const isIos14 = () => isIos() && iosMajorVersion() === 14;
export const isIpad = isPad;
export const isAndroidTablet = () => isAndroid() && isTablet();

/** How many records one query of the sync may fetch; old phones run out of memory early. */
export const parseBatchSize = () => (isAndroid4() ? Math.floor(Math.random() * 5) + 6 : 1000);
