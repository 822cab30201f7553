import { useEffect } from 'react';
import {
  messagingSdk,
  NotificationSubscriptionTypes,
  type MessagingSdk,
} from '../platform/messagingSdk';
import { isiOS13Below } from '../platform/platformHelpers';

export { NotificationSubscriptionTypes };

/** The messaging service's profile of this user, whether or not the build carries the service. */
export const Braze: MessagingSdk = {
  setCustomUserAttribute: (name, value) => messagingSdk.current.setCustomUserAttribute(name, value),
  changeUser: userId => messagingSdk.current.changeUser(userId),
  setEmail: email => messagingSdk.current.setEmail(email),
  setFirstName: name => messagingSdk.current.setFirstName(name),
  setLastName: name => messagingSdk.current.setLastName(name),
  setPhoneNumber: phone => messagingSdk.current.setPhoneNumber(phone),
  setEmailNotificationSubscriptionType: type =>
    messagingSdk.current.setEmailNotificationSubscriptionType(type),
  disableSDK: () => messagingSdk.current.disableSDK(),
};

export enum BrazeCustomAttributes {
  SIGNED_UP = 'signed_up',
  IS_GUEST = 'is_guest',
  PAYMENT_STATUS = 'payment_status',
  COMPANY_NAME = 'company_name',
  INVOICE_ONBOARDING_START = 'invoice_onboarding_start',
  INVOICE_ONBOARDING_FINISH = 'invoice_onboarding_finish',
  ONBOARDING_START = 'onboarding_start',
  ONBOARDING_FINISH = 'onboarding_finish',
  ONBOARDING_BUSINESS = 'onboarding_business',
  ONBOARDING_V2_DETAILS = 'onboarding_v2_details',
  ONBOARDING_V2_SIZE = 'onboarding_v2_size',
  ONBOARDING_V2_REVENUE = 'onboarding_v2_revenue',
  ONBOARDING_V2_PAYMENTS = 'onboarding_v2_payments',
  ONBOARDING_V2_LOGO = 'onboarding_v2_logo',
  ONBOARDING_V2_TEMPLATE = 'onboarding_v2_template',
  ONBOARDING_V3_DETAILS = 'onboarding_v3_details',
  ONBOARDING_V3_LOGO = 'onboarding_v3_logo',
  ONBOARDING_V3_PAYMENTS = 'onboarding_v3_payments',
}

/** Notes that this user has got so far just now. */
export const markMoment = (attribute: BrazeCustomAttributes) =>
  Braze.setCustomUserAttribute(attribute, new Date().toISOString());

export function updateBrazeCustomAttributes(attributes: Record<string, string | boolean>): void {
  for (const [name, value] of Object.entries(attributes)) Braze.setCustomUserAttribute(name, value);
}

/** The service crashes on iOS 13 and older, so it is switched off there before anything uses it. */
export function useBrazeInit(): void {
  useEffect(() => {
    if (isiOS13Below()) Braze.disableSDK();
  }, []);
}

/** Only fields that have no value at all go; null, "", 0 and false are values. */
export function removeUndefinedOrEmpty<T extends Record<string, unknown>>(record: T): Partial<T> {
  return Object.fromEntries(
    Object.entries(record).filter(([, value]) => value !== undefined),
  ) as Partial<T>;
}
