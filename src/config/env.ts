// The build's fixed configuration: every setting that a build can have (EXPO_PUBLIC_…). Without any, the app talks
// to the local backend.
//
// The bundler replaces `process.env.EXPO_PUBLIC_NAME` only where it is written out in full.

import app from '../../app.json';

const localBackend = process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL || 'http://127.0.0.1:4400';

/** Where events are sent; a build for another backend sends them only where its settings say. */
const localEvents = process.env.EXPO_PUBLIC_API_URL ? '' : localBackend;

const isOn = (value: string | undefined) => value === 'true';

export const Env = Object.freeze({
  APP_VERSION: app.expo.version,

  API_URL: process.env.EXPO_PUBLIC_API_URL || localBackend,
  /** Testing builds only: used instead of `API_URL` for downloads and document pages. */
  DIRECT_API_URL: process.env.EXPO_PUBLIC_DIRECT_API_URL || undefined,
  APP_URL: process.env.EXPO_PUBLIC_APP_URL || localBackend,
  FM_PROD_URL: process.env.EXPO_PUBLIC_FM_PROD_URL || `${localBackend}/site`,
  /** The help centre's page about paying by instalments. */
  FINANCING_HELP_URL:
    process.env.EXPO_PUBLIC_FINANCING_HELP_URL || `${localBackend}/site/help/financing`,
  /** Host of the service that fits document pictures to size; without one they show as they are. */
  IMAGE_CDN_HOST: process.env.EXPO_PUBLIC_IMAGE_CDN_HOST || '',
  EVENTS_URL_PRODUCTION: process.env.EXPO_PUBLIC_EVENTS_URL_PRODUCTION || localEvents,
  EVENTS_URL_STAGING: process.env.EXPO_PUBLIC_EVENTS_URL_STAGING || localEvents,
  EVENTS_URL_SANDBOX: process.env.EXPO_PUBLIC_EVENTS_URL_SANDBOX || localEvents,
  VERSION_HISTORY_URL: process.env.EXPO_PUBLIC_VERSION_HISTORY_URL || `${localBackend}/versions`,

  PARSE_APP_ID: process.env.EXPO_PUBLIC_PARSE_APP_ID || 'fennimar-local',
  PARSE_KEY: process.env.EXPO_PUBLIC_PARSE_KEY || '',
  PARSE_URL: process.env.EXPO_PUBLIC_PARSE_URL || `${localBackend}/parse/`,
  PARSE_VERSION: '^3.3.0',

  PAYPAL_URL: process.env.EXPO_PUBLIC_PAYPAL_URL || `${localBackend}/paypal`,
  PAYPAL_DASHBOARD_URL:
    process.env.EXPO_PUBLIC_PAYPAL_DASHBOARD_URL || `${localBackend}/paypal/mep/dashboard`,
  STRIPE_URL: process.env.EXPO_PUBLIC_STRIPE_URL || `${localBackend}/stripe`,
  STRIPE_DASHBOARD_URL:
    process.env.EXPO_PUBLIC_STRIPE_DASHBOARD_URL || `${localBackend}/stripe/dashboard`,
  /** Where users read what Stripe still wants of them. */
  STRIPE_ACCOUNT_STATUS_URL:
    process.env.EXPO_PUBLIC_STRIPE_ACCOUNT_STATUS_URL ||
    `${localBackend}/stripe/dashboard/account/status/`,
  FM_PAYMENTS_URL: process.env.EXPO_PUBLIC_FM_PAYMENTS_URL || `${localBackend}/payments/service`,
  PAYMENTS_WEB_URL: process.env.EXPO_PUBLIC_PAYMENTS_WEB_URL || `${localBackend}/payments/web`,
  /** Milliseconds after which a call to a payments service is aborted. */
  PAYMENTS_API_REQUEST_TIMEOUT: 30_000,

  /** Hosts that served photos once; addresses on them move to the origins below. */
  OLD_PHOTO_HOST_DEVELOPMENT: process.env.EXPO_PUBLIC_OLD_PHOTO_HOST_DEVELOPMENT || '',
  OLD_PHOTO_HOST_PRODUCTION: process.env.EXPO_PUBLIC_OLD_PHOTO_HOST_PRODUCTION || '',
  PHOTO_ORIGIN_STAGING: process.env.EXPO_PUBLIC_PHOTO_ORIGIN_STAGING || localBackend,
  PHOTO_ORIGIN_PRODUCTION: process.env.EXPO_PUBLIC_PHOTO_ORIGIN_PRODUCTION || localBackend,

  IS_STAGING: isOn(process.env.EXPO_PUBLIC_IS_STAGING),
  IS_TESTING: isOn(process.env.EXPO_PUBLIC_IS_TESTING),

  FLAGSMITH_API_URL: process.env.EXPO_PUBLIC_FLAGSMITH_API_URL || `${localBackend}/api/v1/`,
  FLAGSMITH_ENV_ID: process.env.EXPO_PUBLIC_FLAGSMITH_ENV_ID || 'local',
  VERYFI_URL: process.env.EXPO_PUBLIC_VERYFI_URL || '',
  GOOGLE_CLOUD_API_KEY: process.env.EXPO_PUBLIC_GOOGLE_CLOUD_API_KEY || '',
  /**
   * Where addresses are looked up; nowhere without a key, but for the local backend. The vendor's host refuses
   * browsers: for them, name one that passes the questions on.
   */
  GOOGLE_PLACES_URL:
    process.env.EXPO_PUBLIC_GOOGLE_PLACES_URL ||
    (process.env.EXPO_PUBLIC_GOOGLE_CLOUD_API_KEY
      ? 'https://maps.googleapis.com'
      : process.env.EXPO_PUBLIC_API_URL
        ? ''
        : localBackend),
  /** Where users write to in builds without a support chat. */
  SUPPORT_EMAIL: process.env.EXPO_PUBLIC_SUPPORT_EMAIL || 'support@fennimar.example',
  APPLE_APP_ID: process.env.EXPO_PUBLIC_APPLE_APP_ID || '',
  /** The referral campaign; the local backend takes any. */
  FRIENDBUY_CAMPAIGN_ID:
    process.env.EXPO_PUBLIC_FRIENDBUY_CAMPAIGN_ID ||
    (process.env.EXPO_PUBLIC_API_URL ? '' : 'local-campaign'),
  /** Stands for the address of a referral link that isn't known. */
  REFERRAL_LINK_HOST: process.env.EXPO_PUBLIC_REFERRAL_LINK_HOST || undefined,
  AFFILIATE_SIGN_UP_URL:
    process.env.EXPO_PUBLIC_AFFILIATE_SIGN_UP_URL || `${localBackend}/site/affiliates`,
});
