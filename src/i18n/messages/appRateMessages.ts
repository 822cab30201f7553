import { defineMessages } from './defineMessages';

/** The request to rate the app. */
export const appRateMessages = defineMessages({
  title: {
    id: 'appRate.title',
    defaultMessage: 'Please rate Fennimar',
  },
  iosTitle: {
    id: 'appRate.iosTitle',
    defaultMessage: 'Are you loving Fennimar?',
  },
  feedbackPrompt: {
    id: 'appRate.feedbackPrompt',
    defaultMessage: 'Please tell us how we can improve',
  },
  feedbackHint: {
    id: 'appRate.feedbackHint',
    defaultMessage: 'Feedback',
  },
  noThanks: {
    id: 'appRate.noThanks',
    defaultMessage: 'No thanks',
  },
  askLater: {
    id: 'appRate.askLater',
    defaultMessage: 'Ask me later',
  },
  rate: {
    id: 'appRate.rate',
    defaultMessage: 'Rate',
  },
  submitFeedback: {
    id: 'appRate.submitFeedback',
    defaultMessage: 'Submit Feedback',
  },
  thanks: {
    id: 'appRate.thanks',
    defaultMessage: 'Thanks!',
  },
  feedbackAppreciated: {
    id: 'appRate.feedbackAppreciated',
    defaultMessage: 'Thank you. Your feedback is appreciated.',
  },
  storePrompt: {
    id: 'appRate.storePrompt',
    defaultMessage: 'Please help other users by telling them about your experience with Fennimar',
  },
  paymentsTitle: {
    id: 'appRate.paymentsTitle',
    defaultMessage: 'How satisfied are you with your payments experience?',
  },
});
