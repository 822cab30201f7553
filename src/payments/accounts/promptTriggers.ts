/** What the user did that a payments prompt may answer to. */
export const TriggerAction = {
  EMAIL_SENT: 'email-sent',
  INVOICE_PRINTED: 'invoice-printed',
  APP_LOAD: 'app-load',
  TURN_GLOBAL_SURCHARGE_ON: 'turn-global-surcharge-on',
  UPGRADE_MARK_UP_TO_SURCHARGE: 'upgrade-mark-up-to-surcharge',
  OPEN_INVOICE_EDITOR: 'open-invoice-editor',
  PAYPAL_ONBOARD_BOX_CLICK: 'paypal-onboard-box-click',
  STRIPE_ONBOARD_BOX_CLICK: 'stripe-onboard-box-click',
  LEARN_MORE_LINK_CLICK: 'learn-more-link-click',
  PAYPAL_TOGGLE_ON: 'paypal-toggle-on',
  STRIPE_TOGGLE_ON: 'stripe-global-enable-click',
  FIX_CURRENCY_MISMATCH: 'fix-currency-mismatch',
  CHANGE_TO_UNSUPPORTED_CURRENCY: 'change-to-unsupported-currency',
  ONLINE_PAYMENT_PREVIEW: 'online-payment-preview',
} as const;
/**
 * The union of the values above, under the same name as the constant, so one import serves as both
 * type and value. Handlers compare these strings, not the keys, and the two can differ:
 * STRIPE_TOGGLE_ON is 'stripe-global-enable-click'. The value of INVOICE_PRINTED also names the
 * count that is raised and read through platform/keyValue.
 */
export type TriggerAction = (typeof TriggerAction)[keyof typeof TriggerAction];

/**
 * The values are the keys of PromptState, so each must be unique: two prompts with the same value
 * would open and close together.
 */
export const PromptName = {
  QR_CODE_PROMPT: 'qr-code-prompt',
  PAYMENTS_REMINDER_PROMPT: 'payments-reminder-prompt',
  PAYMENTS_UNBRANDED_UPGRADE: 'payments-unbranded-upgrade-prompt',
  SURCHARGE_FOR_ALL_INVOICES: 'surcharge-for-all-invoices',
  PAYPAL_ONBOARD_PROMPT: 'paypal-onboard-prompt',
  STRIPE_ONBOARD_PROMPT: 'stripe-onboard-prompt',
  STRIPE_ENABLING_PROMPT: 'stripe-enable-prompt',
  LEARN_MORE_PROMPT: 'learn-more-prompt',
  ONLINE_PAYMENT_PREVIEW_PROMPT: 'online-payment-preview-prompt',
  PAYPAL_ENABLING_PROMPT: 'paypal-enabling-prompt',
  CURRENCY_MISMATCH_FIX_PROMPT: 'currency-mismatch-fix-prompt',
  CURRENCY_MISMATCH_PROMPT: 'currency-mismatch-prompt',
} as const;
export type PromptName = (typeof PromptName)[keyof typeof PromptName];

/** Flags that must be on for their prompt to show. */
export const PromptFeatureFlag = {
  QR_CODE_PROMPT: 'qr_code_prompt',
  PAYMENTS_REMINDER_PROMPT: 'payments_reminder_prompt',
  PAYMENTS_UNBRANDED_UPGRADE: 'payments_unbranded_upgrade_prompt',
} as const;
/**
 * Narrower than the featureFlag of PromptHandlerConfig, which takes any string.
 */
export type PromptFeatureFlag = (typeof PromptFeatureFlag)[keyof typeof PromptFeatureFlag];

/**
 * Record demands an entry for each prompt, so a lookup gives true or false and not undefined.
 */
export type PromptState = Record<PromptName, boolean>;

/**
 * Builds a new object on each call, with a false entry for each value of PromptName; a prompt
 * added there is included without a change here. The cast is needed because Object.fromEntries
 * loses the exact keys.
 */
export const noPrompts = (): PromptState =>
  Object.fromEntries(Object.values(PromptName).map(name => [name, false])) as PromptState;
