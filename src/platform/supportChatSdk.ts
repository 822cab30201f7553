import { outsideSdk } from './outsideSdk';

export interface SupportChatSdk {
  presentMessenger(): Promise<unknown>;
  presentMessageComposer(message: string): Promise<unknown>;
  loginUser(attributes: { userId?: string; email?: string }): Promise<unknown>;
  loginUnidentifiedUser(): Promise<unknown>;
  logout(): Promise<unknown>;
  updateUser(attributes: Record<string, unknown>): Promise<unknown>;
  sendTokenToIntercom(token: string): Promise<unknown>;
  handlePushMessage(): Promise<unknown>;
  logEvent(name: string, meta: object): Promise<unknown>;
}

const nothing = async () => undefined;

export const supportChatSdk = outsideSdk<SupportChatSdk>({
  // The user asked for the chat and is waiting: silence would look like a frozen app.
  presentMessenger: async () => {
    throw new Error('Support chat is not available in this build');
  },
  presentMessageComposer: async () => {
    throw new Error('Support chat is not available in this build');
  },
  loginUser: nothing,
  loginUnidentifiedUser: nothing,
  logout: nothing,
  updateUser: nothing,
  sendTokenToIntercom: nothing,
  handlePushMessage: nothing,
  logEvent: nothing,
});
