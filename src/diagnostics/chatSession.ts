import { isPlatformOS, PlatformOS } from '../platform/platformHelpers';
import { supportChatSdk } from '../platform/supportChatSdk';

/** The chat follows the app's user; none of these may ever stand in that user's way. */
async function safely<T>(call: () => Promise<T>): Promise<T | undefined> {
  try {
    return await call();
  } catch {
    return undefined;
  }
}

export const safelyLoginIntercomUser = (attributes: { userId: string; email: string }) =>
  safely(() => supportChatSdk.current.loginUser(attributes));

export const safelyLoginUnidentifiedIntercomUser = () =>
  safely(() => supportChatSdk.current.loginUnidentifiedUser());

export const safelyLogoutIntercomUser = () => safely(() => supportChatSdk.current.logout());

export const safelyUpdateIntercomUser = (attributes: Record<string, unknown>) =>
  safely(() => supportChatSdk.current.updateUser(attributes));

const androidSettlingTime = 2000;

export async function logoutIntercom(): Promise<void> {
  await supportChatSdk.current.logout();
  // On Android the SDK answers before it has forgotten the user.
  if (supportChatSdk.connected && isPlatformOS(PlatformOS.ANDROID)) {
    await new Promise(resolve => setTimeout(resolve, androidSettlingTime));
  }
}

export const sendTokenToIntercom = (token: string) =>
  supportChatSdk.current.sendTokenToIntercom(token);

export const handleIntercomPushMessage = () => supportChatSdk.current.handlePushMessage();

export const logIntercomEvent = (name: string, meta: object) =>
  supportChatSdk.current.logEvent(name, meta);
