import { defineMessages } from './defineMessages';

/** What fields say that look something up while one types. Not part of allMessages. */
export const lookupMessages = defineMessages({
  industryChoose: {
    id: 'onboarding.industryChoose',
    defaultMessage: 'Choose one from the list',
  },
});
