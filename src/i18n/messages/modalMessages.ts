import { defineMessages } from './defineMessages';

/** Dialogs about financing, referrals and document versions. */
export const modalMessages = defineMessages({
  acornFinancingTitle: {
    id: 'modal.acornFinancingTitle',
    defaultMessage: 'Consumer Financing',
  },
  acornFinancingDesc: {
    id: 'modal.acornFinancingDesc',
    defaultMessage:
      'We partner with Acorn Finance, a marketplace of top lenders, offering loans from $1,000 to $100,000, APRs as low as 4.99%*, and funding as early as 1-3 business days.',
  },
  acornFinancingSubDesc: {
    id: 'modal.acornFinancingSubDesc',
    defaultMessage: '*Advertised rates & terms are subject to change without notice',
  },
  acornFinancingBtn: {
    id: 'modal.acornFinancingBtn',
    defaultMessage: 'OK',
  },
  reactivationNew: {
    id: 'modal.reactivationNew',
    defaultMessage: 'New',
  },
  referralConsentTitle: {
    id: 'modal.referralConsentTitle',
    defaultMessage: 'Refer friends and earn $20',
  },
  referralConsentContinueButton: {
    id: 'modal.referralConsentContinueButton',
    defaultMessage: 'Generate your referral link',
  },
  referralConsentTerms: {
    id: 'modal.referralConsentTerms',
    defaultMessage:
      'By clicking "Generate your referral link", you agree to the <link>Referral Program Terms & Conditions</link>, which enables you to refer and earn.',
  },
  referralLimitTitle: {
    id: 'modal.referralLimitTitle',
    defaultMessage: 'Referral Bonus Limit',
  },
  referralLimitBody1: {
    id: 'modal.referralLimitBody1',
    defaultMessage:
      'You have reached your referral reward limit for this week. Further successful referrals will not result in a reward until your limit has refreshed.',
  },
  referralLimitBody2: {
    id: 'modal.referralLimitBody2',
    defaultMessage:
      'In the meantime, sign up for our affiliate program to continue referring and earning.',
  },
  referralLimitDismiss: {
    id: 'modal.referralLimitDismiss',
    defaultMessage: 'Not Now',
  },
  docVersionTitle: {
    id: 'modal.docVersion.title',
    defaultMessage: 'Document Versions',
  },
  docVersionSubtitle: {
    id: 'modal.docVersion.subtitle',
    defaultMessage: 'Never lose a change made to your invoice.',
  },
  docVersionTextAsPremiumSub: {
    id: 'modal.docVersion.textAsPremiumSub',
    defaultMessage: 'Access version history of your invoices and restore any previous version.',
  },
  docVersionContinueButton: {
    id: 'modal.docVersion.continueButton',
    defaultMessage: 'Continue to Version History',
  },
});
