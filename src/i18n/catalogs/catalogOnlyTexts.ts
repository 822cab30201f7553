/**
 * Two dialogs ask for these ids without an English default, so a catalog that has yet to translate them
 * must not leave the id itself on the screen.
 */
export const catalogOnlyTexts = {
  'modal.docVersion.continueButton': 'Continue to Version History',
  'modal.docVersion.subtitle': 'Never lose a change made to your invoice.',
  'modal.docVersion.textAsPremiumSub':
    'Access version history of your invoices and restore any previous version.',
  'modal.docVersion.title': 'Version History',
  'modal.referralConsentBody':
    'Share your unique referral link to friends and receive <b>$20</b> when they successfully purchase a Fennimar plan.',
  'modal.referralConsentTerms':
    'By clicking "Generate your referral link", you agree to the <link>Referral Program Terms & Conditions</link>, which enables you to refer and earn.',
};
