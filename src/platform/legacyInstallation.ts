import { NativeModules } from 'react-native';

export interface LegacySession {
  sessionToken: string;
  accountId: string;
  objectId: string;
}

/** What a phone may still hold of the app that stood there before this one. */
interface LegacyInstallation {
  getSessionToken(): Promise<LegacySession | undefined>;
  /** The path of a zip archive with its databases. */
  getDatabases(): Promise<string | undefined>;
  getUserInfo(): Promise<{ email?: string } | undefined>;
}

const nothing = async () => undefined;

/** A build has to bring the native module; without it there is nothing to find. */
export const legacyInstallation: LegacyInstallation = (NativeModules.Migration as
  | LegacyInstallation
  | undefined) ?? {
  getSessionToken: nothing,
  getDatabases: nothing,
  getUserInfo: nothing,
};
