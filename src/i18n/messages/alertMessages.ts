import { defineMessages } from './defineMessages';

/** Told to people whom the referral programme does not accept. Not part of allMessages. */
export const alertMessages = defineMessages({
  referralIneligibleTitle: {
    id: 'alert.referral.ingeligible.title',
    defaultMessage: 'Referral Ineligibility',
  },
  referralIneligibleBody: {
    id: 'alert.referral.ineligible.body',
    defaultMessage: 'You are not eligible for our referral program yet.',
  },
});
