import { defineMessages } from './defineMessages';

/** Labels of the two legal links. */
export const paywallMessages = defineMessages({
  termsOfUse: {
    id: 'paywall.termsOfUse',
    defaultMessage: 'Terms of Use',
  },
  privacyPolicy: {
    id: 'paywall.privacyPolicy',
    defaultMessage: 'Privacy Policy',
  },
});
