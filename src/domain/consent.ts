// Sent to the server with an account's consent records.

export const ConsentType = {
  SMS_PROMOTIONAL: 'sms_promotional',
  EMAIL_TRANSACTIONAL: 'email_transactional',
  EMAIL_PROMOTIONAL: 'email_promotional',
  PASSING_FEES_SURCHARGE: 'passing_fees_surcharge',
  STRIPE_ONBOARDING: 'stripe_onboarding',
  PAYPAL_ONBOARDING: 'paypal_onboarding',
  REFERRAL_PROGRAM: 'referral_program',
} as const;
export type ConsentType = (typeof ConsentType)[keyof typeof ConsentType];

export const ConsentStatus = {
  CONSENT_GIVEN: 'consent_given',
  CONSENT_REVOKED: 'consent_revoked',
  CONSENT_NOT_GIVEN: 'consent_not_given',
  CONSENT_IMPLICIT: 'consent_implicit',
} as const;
export type ConsentStatus = (typeof ConsentStatus)[keyof typeof ConsentStatus];
