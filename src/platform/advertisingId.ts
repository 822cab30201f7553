import { getAdvertisingIdAsync, requestTrackingPermissionsAsync } from 'expo-tracking-transparency';

// What phones answer to an app that may not know the identifier.
const WITHHELD = /^[0-]*$/;

/** Empty when there is none or the user withholds it. */
export async function getAdvertisingId(): Promise<string> {
  const id = await getAdvertisingIdAsync();
  return id && !WITHHELD.test(id) ? id : '';
}

export const requestTrackingPermission = async (): Promise<void> => {
  await requestTrackingPermissionsAsync();
};
