import { outsideSdk } from './outsideSdk';

export enum NotificationSubscriptionTypes {
  OPTED_IN = 'optedin',
  SUBSCRIBED = 'subscribed',
  UNSUBSCRIBED = 'unsubscribed',
}

export interface MessagingSdk {
  setCustomUserAttribute(name: string, value: string | boolean): void;
  changeUser(userId: string): void;
  setEmail(email: string): void;
  setFirstName(name: string): void;
  setLastName(name: string): void;
  setPhoneNumber(phone: string): void;
  setEmailNotificationSubscriptionType(type: NotificationSubscriptionTypes): void;
  disableSDK(): void;
}

export const messagingSdk = outsideSdk<MessagingSdk>({
  setCustomUserAttribute: () => {},
  changeUser: () => {},
  setEmail: () => {},
  setFirstName: () => {},
  setLastName: () => {},
  setPhoneNumber: () => {},
  setEmailNotificationSubscriptionType: () => {},
  disableSDK: () => {},
});
