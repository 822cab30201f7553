import { defineMessages } from './defineMessages';

/** Welcome, sign-up, login and the questions about the business. */
export const onboardingMessages = defineMessages({
  businessWebsite: {
    id: 'onboarding.website',
    defaultMessage: 'Website',
  },
  welcome: {
    id: 'onboarding.welcome',
    defaultMessage: 'Welcome',
  },
  tagline: {
    id: 'onboarding.tagline',
    defaultMessage: 'Create professional invoices in seconds!',
  },
  taglineV2: {
    id: 'onboarding.taglineV2',
    defaultMessage: 'Create professional invoices in seconds.',
  },
  detailsTitle: {
    id: 'onboarding.detailsTitle',
    defaultMessage: 'Business Info',
  },
  detailsSubtitle: {
    id: 'onboarding.detailsSubtitle',
    defaultMessage: '(All fields are optional)',
  },
  industryTitle: {
    id: 'onboarding.industryTitle',
    defaultMessage: 'Business Info',
  },
  industrySubtitle: {
    id: 'onboarding.industrySubtitle',
    defaultMessage: 'Tell us a little about yourself',
  },
  industryPrompt: {
    id: 'onboarding.industryPrompt',
    defaultMessage: 'What industry do you work in?',
  },
  industryHint: {
    id: 'onboarding.industryHint',
    defaultMessage: 'Search industries',
  },
  logoTitle: {
    id: 'onboarding.logoTitle',
    defaultMessage: 'Business Logo',
  },
  logoSubtitle: {
    id: 'onboarding.logoSubtitle',
    defaultMessage: 'Appears on all invoices. Can be edited any time',
  },
  chooseImage: {
    id: 'onboarding.chooseImage',
    defaultMessage: 'CHOOSE IMAGE',
  },
  businessName: {
    id: 'onboarding.businessName',
    defaultMessage: 'Business Name',
  },
  businessOwnerName: {
    id: 'onboarding.businessOwnerName',
    defaultMessage: 'Business Owner Name',
  },
  businessEmail: {
    id: 'onboarding.businessEmail',
    defaultMessage: 'Email',
  },
  businessPhone: {
    id: 'onboarding.businessPhone',
    defaultMessage: 'Phone',
  },
  businessMobile: {
    id: 'onboarding.businessMobile',
    defaultMessage: 'Mobile',
  },
  businessAddressLine1: {
    id: 'onboarding.businessAddressLine1',
    defaultMessage: 'Address Line 1',
  },
  businessNumber: {
    id: 'onboarding.businessNumber',
    defaultMessage: 'Business Number',
  },
  businessNumberPlaceholder: {
    id: 'onboarding.businessNumberPlaceholder',
    defaultMessage: 'Business #',
  },
  businessAddressLine2: {
    id: 'onboarding.businessAddressLine2',
    defaultMessage: 'Address Line 2',
  },
  businessAddressLine3: {
    id: 'onboarding.businessAddressLine3',
    defaultMessage: 'Address Line 3',
  },
  getStarted: {
    id: 'onboarding.getStarted',
    defaultMessage: 'GET STARTED',
  },
  login: {
    id: 'onboarding.login',
    defaultMessage: 'Login',
  },
  loginSpaced: {
    id: 'onboarding.loginSpaced',
    defaultMessage: 'Log In',
  },
  loginLabel: {
    id: 'onboarding.loginLabel',
    defaultMessage: 'Already have an account? ',
  },
  welcomeBackTitle: {
    id: 'onboarding.welcomeBackTitle',
    defaultMessage: 'Welcome Back!',
  },
  welcomeBackMessage: {
    id: 'onboarding.welcomeBackMessage',
    defaultMessage: 'Looks like you already have an account.',
  },
  forgotPassword: {
    id: 'onboarding.forgotPassword',
    defaultMessage: 'Forgot Password?',
  },
  forgotYourPassword: {
    id: 'onboarding.forgotYourPassword',
    defaultMessage: 'Forgot your password?',
  },
  forgotPasswordSuccess: {
    id: 'onboarding.forgotPasswordSuccess',
    defaultMessage: 'An email has been sent to {email}',
  },
  forgotPasswordEmailSuccess: {
    id: 'onboarding.forgotPasswordEmailSuccess',
    defaultMessage: 'We’ve sent you an email.',
  },
  contactSupport: {
    id: 'onboarding.contactSupport',
    defaultMessage: 'Contact Support',
  },
  next: {
    id: 'onboarding.next',
    defaultMessage: 'Next',
  },
  finish: {
    id: 'onboarding.finish',
    defaultMessage: 'Finish',
  },
  finishedTitle: {
    id: 'onboarding.finishedTitle',
    defaultMessage: 'All Set!',
  },
  finishedSubtitle: {
    id: 'onboarding.finishedSubtitle',
    defaultMessage: "You're ready to create your first Invoice",
  },
  createInvoice: {
    id: 'onboarding.createInvoice',
    defaultMessage: 'CREATE INVOICE',
  },
  skip: {
    id: 'onboarding.skip',
    defaultMessage: 'SKIP',
  },
  paymentsOnboardingTitle: {
    id: 'onboarding.paymentsOnboardingTitle',
    defaultMessage: 'Payments',
  },
  paymentsOnboardingDescription: {
    id: 'onboarding.paymentsOnboardingDescription',
    defaultMessage:
      'Offer your customers flexible ways to pay using credit or debit cards and PayPal.',
  },
  paymentsOnboardingButton: {
    id: 'onboarding.paymentsOnboardingButton',
    defaultMessage: 'GET STARTED',
  },
  paymentsOnboardingRemindMeLater: {
    id: 'onboarding.paymentsOnboardingRemindMeLater',
    defaultMessage: 'Remind Me Later',
  },
  consentMessageVisible: {
    id: 'onboarding.consentMessageVisible',
    defaultMessage: 'I want to receive calls and emails from Fennimar and its Affiliates about',
  },
  consentMessageHidden: {
    id: 'onboarding.consentMessageHidden',
    defaultMessage: 'their products, services, news, events, and promotions. Read our',
  },
  consentShowMore: {
    id: 'onboarding.consentShowMore',
    defaultMessage: 'show more',
  },
  resetYourPasswordTitle: {
    id: 'onboarding.resetYourPasswordTitle',
    defaultMessage: 'Reset Your Password',
  },
  resetYourPasswordMessage: {
    id: 'onboarding.resetYourPasswordMessage',
    defaultMessage: "Enter your email and we'll send you a link to change your password.",
  },
  loginToFennimar: {
    id: 'onboarding.loginToFennimar',
    defaultMessage: 'Log In to Fennimar',
  },
  createAnAccount: {
    id: 'onboarding.createAnAccount',
    defaultMessage: 'Create An Account',
  },
  loginWithGoogle: {
    id: 'onboarding.loginWithGoogle',
    defaultMessage: 'Log In with Google',
  },
  loginWithFacebook: {
    id: 'onboarding.loginWithFacebook',
    defaultMessage: 'Log In with Facebook',
  },
  signupWithGoogle: {
    id: 'onboarding.signupWithGoogle',
    defaultMessage: 'Sign Up with Google',
  },
  signupWithFacebook: {
    id: 'onboarding.signupWithFacebook',
    defaultMessage: 'Sign Up with Facebook',
  },
  or: {
    id: 'onboarding.or',
    defaultMessage: 'or',
  },
  businessSizePrompt: {
    id: 'onboarding.businessSizePrompt',
    defaultMessage: 'What is the size of your business?',
  },
  numberOfEmployees: {
    id: 'onboarding.numberOfEmployees',
    defaultMessage: 'Number of Employees',
  },
  addressLabel: {
    id: 'onboarding.addressLabel',
    defaultMessage: 'Address',
  },
  industryLabel: {
    id: 'onboarding.industryLabel',
    defaultMessage: 'Industry',
  },
  invalidPhoneNumber: {
    id: 'onboarding.invalidPhoneNumber',
    defaultMessage: 'Invalid phone number',
  },
  businessDetailsSubtitle: {
    id: 'onboarding.businessDetailsSubtitle',
    defaultMessage:
      'Information collected will be used for your invoices, and can be edited later.',
  },
  businessRevenuePrompt: {
    id: 'onboarding.businessRevenuePrompt',
    defaultMessage: 'What is the annual revenue of your business?',
  },
  revenueCurrency: {
    id: 'onboarding.revenueCurrency',
    defaultMessage: 'Revenue Currency',
  },
  preferNotToAnswer: {
    id: 'onboarding.preferNotToAnswer',
    defaultMessage: 'Prefer not to answer',
  },
  paymentsPrompt: {
    id: 'onboarding.paymentsPrompt',
    defaultMessage: 'Fennimar Payments',
  },
  paymentsMessage: {
    id: 'onboarding.paymentsMessage',
    defaultMessage:
      'Offer your customer flexible ways to pay using credit or debit cards, PayPal, and Venmo.',
  },
  logoPrompt: {
    id: 'onboarding.logoPrompt',
    defaultMessage: 'Upload your business logo',
  },
  logoMessage: {
    id: 'onboarding.logoMessage',
    defaultMessage: 'Make your invoice look professional and branded.',
  },
  setUpOnlinePayments: {
    id: 'onboarding.setUpOnlinePayments',
    defaultMessage: 'Set Up Online Payments',
  },
  logoChooseImage: {
    id: 'onboarding.logoChooseImage',
    defaultMessage: 'Choose Image',
  },
  logoChangeImage: {
    id: 'onboarding.logoChangeImage',
    defaultMessage: 'Change Image',
  },
  agreeingTo: {
    id: 'onboarding.agreeingTo',
    defaultMessage: "By continuing, you are agreeing to Fennimar's",
  },
  selectTemplate: {
    id: 'onboarding.selectTemplate',
    defaultMessage: 'Select a template',
  },
  chooseFromTemplates: {
    id: 'onboarding.chooseFromTemplates',
    defaultMessage: 'Choose from professionally crafted templates that align with your brand.',
  },
  suggestedTemplate: {
    id: 'onboarding.suggestedTemplate',
    defaultMessage: 'Suggested template for you',
  },
  changeTemplate: {
    id: 'onboarding.changeTemplate',
    defaultMessage: 'Change Template',
  },
  completedTitle: {
    id: 'onboarding.completedTitle',
    defaultMessage: "You're All Set!",
  },
  completedSubtitle: {
    id: 'onboarding.completedSubtitle',
    defaultMessage: 'Welcome to the world of lightning-fast invoicing.',
  },
  createNewInvoice: {
    id: 'onboarding.createNewInvoice',
    defaultMessage: 'Create New Invoice',
  },
  revenueCAD: {
    id: 'onboarding.revenueCAD',
    defaultMessage: 'Canadian Dollars (CAD)',
  },
  revenueGBP: {
    id: 'onboarding.revenueGBP',
    defaultMessage: 'British Pounds (GBP)',
  },
  revenueAUD: {
    id: 'onboarding.revenueAUD',
    defaultMessage: 'Australian Dollars (AUD)',
  },
  revenueUSD: {
    id: 'onboarding.revenueUSD',
    defaultMessage: 'United States Dollars (USD)',
  },
  revenueEUR: {
    id: 'onboarding.revenueEUR',
    defaultMessage: 'Euros (EUR)',
  },
  revenueOther: {
    id: 'onboarding.revenueOther',
    defaultMessage: 'Other (USD Equivalent)',
  },
});
