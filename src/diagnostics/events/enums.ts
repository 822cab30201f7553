import { Env } from '../../config/env';

export enum EventTrackingPaths {
  eventBus = '/eventBus',
}

export enum AppEventPath {
  event = 'event',
  eventAll = 'event-all',
}

export enum Platform {
  android = 'android',
  ios = 'ios',
  server = 'server',
  web = 'web',
}

export enum OS {
  android = 'android',
  iOS = 'iOS',
  linux = 'linux',
  osx = 'osx',
  windows = 'windows',
}

export enum DeviceType {
  desktop = 'desktop',
  mobile = 'mobile',
  tablet = 'tablet',
}

/** Where the events service passes events on to. */
export enum DownstreamSystems {
  amplitude = 'Amplitude',
  appsflyer = 'Appsflyer',
  braze = 'Braze',
  fiveTran = 'FiveTran',
}

/** The backend of each environment. A build knows its own alone. */
export const APIDomainNames = {
  production: Env.API_URL,
  sandbox: Env.API_URL,
  staging: Env.API_URL,
} as const;

export enum AfEvents {
  achievementUnlocked = 'af_achievement_unlocked',
  invoiceComplete = 'fm_invoice_complete',
  invoiceComplete2 = 'fm_invoice_complete2',
  landingPageOpened = 'af_paypal_landingPage_opened',
  levelAchieved = 'af_level_achieved',
  merchantCreated = 'af_paypal_merchant_created',
  merchantStartedAccepting = 'af_paypal_merchant_startedAccepting',
  merchantStartedOnboarding = 'af_paypal_merchant_startedOnboarding',
  paypalOrderCaptureSuccess = 'af_paypal-order-captureSuccess',
  stripeOrderCaptureSuccess = 'af_stripe-order-captureSuccess',
  tutorialCompletion = 'af_tutorial_completion',
}

/** What the attribution service calls our events. */
export const eventNameMap = {
  'invoice-complete': AfEvents.invoiceComplete,
  'invoice-complete2': AfEvents.invoiceComplete2,
  'onboarding-finish': AfEvents.tutorialCompletion,
  'paypal-landingPage-opened': AfEvents.landingPageOpened,
  'paypal-merchant-created': AfEvents.merchantCreated,
  'paypal-merchant-startedAccepting': AfEvents.merchantStartedAccepting,
  'paypal-merchant-startedOnboarding': AfEvents.merchantStartedOnboarding,
  'paypal-order-captureSuccess': AfEvents.paypalOrderCaptureSuccess,
  'stripe-order-captureSuccess': AfEvents.stripeOrderCaptureSuccess,
} as const;

/** What it called them before. */
export const oldEventNameMap = {
  'invoice-complete': AfEvents.achievementUnlocked,
  'invoice-complete2': AfEvents.levelAchieved,
} as const;
