/*
 * Decides which payments prompt, if any, answers an action of the user. promptHandlers builds a
 * new ordered list, and PaymentsStore.handlePromptTriggerAction asks the handlers one after
 * another through shouldShowPrompt; the first that agrees gets setShouldShowPrompt(true) and ends
 * the round. Which prompt is open is held in the store behind getSetPromptState, while whatever
 * must outlast a round is read and written through the helpers of platform/keyValue. The base
 * class serves prompts that depend on the action and a flag alone; the subclasses add conditions
 * on accounts, messages and settings.
 */
import {
  getActionCount,
  getPaymentsQRCodePromptLastShown,
  getPaymentsRemindMeLater,
  getPaymentsRemindPromptLastShown,
  setPaymentsQRCodePromptLastShown,
  setPaymentsRemindPromptLastShown,
} from '../../platform/keyValue';
import { hasFeature } from '../../diagnostics/flags';
import { SettingKeys } from '../../domain/settingKeys';
import { getAllMsgs } from '../../models/messages';
import { getSetting } from '../../models/settings';
import type { PaypalStore } from './PaypalStore';
import { PromptFeatureFlag, PromptName, TriggerAction } from './promptTriggers';
import type { StripeStore } from './StripeStore';
import { isEligibleForPassingFeesSurcharge } from './surcharge';

export interface PromptHandlerConfig {
  promptName?: PromptName;
  /** The prompt shows only while this flag is on. */
  featureFlag?: string;
  /** What the handler answers to; without any, to nothing. */
  triggerActions?: readonly TriggerAction[];
  setShouldShowPrompt?: (isShown: boolean) => unknown;
}

/** Decides for one prompt whether an action calls it up. */
export class PromptActionHandler {
  /**
   * init replaces this object as a whole, so nothing of an earlier config survives a later one.
   */
  protected config: PromptHandlerConfig = {};

  constructor(config: PromptHandlerConfig) {
    this.init(config);
  }

  init(config: PromptHandlerConfig): void {
    this.config = config;
  }

  isTriggerActionEligible(action: TriggerAction): boolean {
    return this.config.triggerActions?.includes(action) ?? false;
  }

  /**
   * A handler without a flag passes here, so its prompt depends on its other conditions alone.
   */
  isFeatureFlagEligible(): boolean {
    return !this.config.featureFlag || hasFeature(this.config.featureFlag);
  }

  setShouldShowPrompt(isShown: boolean): void {
    this.config.setShouldShowPrompt?.(isShown);
  }

  /**
   * Async so that subclasses can wait for stored values first. An override replaces both checks
   * and has to repeat those it still needs.
   */
  async shouldShowPrompt(action: TriggerAction): Promise<boolean> {
    return this.isTriggerActionEligible(action) && this.isFeatureFlagEligible();
  }
}

/**
 * The part of PaymentsStore that the handlers use. Declaring it here spares an import from
 * paymentsStore.ts, which itself imports promptHandlers.
 */
export interface PromptStores {
  readonly paypalStore: PaypalStore;
  readonly stripeStore: StripeStore;
  /**
   * Gives a setter bound to one prompt, which a handler can keep in its config and call after an
   * await.
   */
  getSetPromptState(name: PromptName): (isShown: boolean) => unknown;
}

/**
 * Either count must reach this by itself: two prints or two messages are enough, one of each is
 * not.
 */
const printsOrMessagesForQRCode = 2;

class QRCodePromptActionHandler extends PromptActionHandler {
  /**
   * The super call takes the setter from the parameter, because this.stores is assigned only after
   * super returns.
   */
  constructor(private readonly stores: PromptStores) {
    super({
      featureFlag: PromptFeatureFlag.QR_CODE_PROMPT,
      triggerActions: [TriggerAction.EMAIL_SENT, TriggerAction.INVOICE_PRINTED],
      setShouldShowPrompt: stores.getSetPromptState(PromptName.QR_CODE_PROMPT),
    });
  }

  /**
   * PaymentsStore raises the print count before it asks the handlers, so the print being answered
   * is included: after one earlier print, the second gives 2 >= 2.
   */
  override async shouldShowPrompt(action: TriggerAction): Promise<boolean> {
    const [lastShown, prints] = await Promise.all([
      getPaymentsQRCodePromptLastShown(),
      getActionCount(TriggerAction.INVOICE_PRINTED),
    ]);
    const { paypalStore, stripeStore } = this.stores;
    // One provider that accepts payments and is enabled will do. Only a setting of exactly true
    // blocks the prompt; false or undefined lets it through.
    return (
      this.isTriggerActionEligible(action) &&
      this.isFeatureFlagEligible() &&
      !lastShown &&
      (prints >= printsOrMessagesForQRCode || getAllMsgs().length >= printsOrMessagesForQRCode) &&
      (paypalStore.isPaypalAcceptingAndEnabled ||
        stripeStore.isStripeSubsetOfAcceptingAndEnabled) &&
      getSetting(SettingKeys.PaymentQRCodeEnabled) !== true
    );
  }

  /**
   * Besides opening the prompt, this stores the mark that shouldShowPrompt reads as lastShown,
   * which keeps it from coming up again.
   */
  override setShouldShowPrompt(isShown: boolean): void {
    super.setShouldShowPrompt(isShown);
    setPaymentsQRCodePromptLastShown();
  }
}

/**
 * Prints don't help here: with two messages the reminder stays away, with three it may show.
 */
const messagesForReminder = 3;

/** For those who chose in the onboarding to be reminded. */
class PaymentsReminderPromptActionHandler extends PromptActionHandler {
  constructor(private readonly stores: PromptStores) {
    super({
      promptName: PromptName.PAYMENTS_REMINDER_PROMPT,
      featureFlag: PromptFeatureFlag.PAYMENTS_REMINDER_PROMPT,
      triggerActions: [TriggerAction.EMAIL_SENT],
      setShouldShowPrompt: stores.getSetPromptState(PromptName.PAYMENTS_REMINDER_PROMPT),
    });
  }

  override async shouldShowPrompt(action: TriggerAction): Promise<boolean> {
    const [remindMeLater, lastShown] = await Promise.all([
      getPaymentsRemindMeLater(),
      getPaymentsRemindPromptLastShown(),
    ]);
    // Either of the two variant flags rules the reminder out, and so does a PayPal account that
    // has left its initial state. That state is read after the stored values have arrived, so it
    // is the current one.
    return (
      this.isTriggerActionEligible(action) &&
      this.isFeatureFlagEligible() &&
      Boolean(remindMeLater) &&
      !hasFeature('paypal_v_stripe_v3_variant') &&
      !hasFeature('paypal_v_stripe_variant') &&
      !lastShown &&
      getAllMsgs().length >= messagesForReminder &&
      this.stores.paypalStore.isPaypalInitial
    );
  }

  override setShouldShowPrompt(isShown: boolean): void {
    super.setShouldShowPrompt(isShown);
    setPaymentsRemindPromptLastShown();
  }
}

/**
 * No mark is stored when this prompt shows, so it can return with each of its actions for as long
 * as the accounts qualify.
 */
class SurchargeForAllInvoicesActionHandler extends PromptActionHandler {
  constructor(private readonly stores: PromptStores) {
    super({
      triggerActions: [
        TriggerAction.TURN_GLOBAL_SURCHARGE_ON,
        TriggerAction.UPGRADE_MARK_UP_TO_SURCHARGE,
        TriggerAction.OPEN_INVOICE_EDITOR,
      ],
      setShouldShowPrompt: stores.getSetPromptState(PromptName.SURCHARGE_FOR_ALL_INVOICES),
    });
  }

  override async shouldShowPrompt(action: TriggerAction): Promise<boolean> {
    const { paypalStore, stripeStore } = this.stores;
    return (
      this.isTriggerActionEligible(action) &&
      isEligibleForPassingFeesSurcharge(paypalStore, stripeStore)
    );
  }
}

/** The user asked for these by what they tapped, so they show each time. */
const shownOnRequest: readonly (readonly [PromptName, TriggerAction])[] = [
  [PromptName.PAYPAL_ONBOARD_PROMPT, TriggerAction.PAYPAL_ONBOARD_BOX_CLICK],
  [PromptName.STRIPE_ONBOARD_PROMPT, TriggerAction.STRIPE_ONBOARD_BOX_CLICK],
  [PromptName.STRIPE_ENABLING_PROMPT, TriggerAction.STRIPE_TOGGLE_ON],
  [PromptName.LEARN_MORE_PROMPT, TriggerAction.LEARN_MORE_LINK_CLICK],
  [PromptName.ONLINE_PAYMENT_PREVIEW_PROMPT, TriggerAction.ONLINE_PAYMENT_PREVIEW],
  [PromptName.PAYPAL_ENABLING_PROMPT, TriggerAction.PAYPAL_TOGGLE_ON],
  [PromptName.CURRENCY_MISMATCH_FIX_PROMPT, TriggerAction.FIX_CURRENCY_MISMATCH],
  [PromptName.CURRENCY_MISMATCH_PROMPT, TriggerAction.CHANGE_TO_UNSUPPORTED_CURRENCY],
];

/** In the order in which they are asked; the first whose rule holds shows its prompt. */
export const promptHandlers = (stores: PromptStores): PromptActionHandler[] => [
  new QRCodePromptActionHandler(stores),
  new PaymentsReminderPromptActionHandler(stores),
  // Nothing calls up the upgrade to unbranded checkout yet.
  new PromptActionHandler({
    promptName: PromptName.PAYMENTS_UNBRANDED_UPGRADE,
    featureFlag: PromptFeatureFlag.PAYMENTS_UNBRANDED_UPGRADE,
    setShouldShowPrompt: stores.getSetPromptState(PromptName.PAYMENTS_UNBRANDED_UPGRADE),
  }),
  new SurchargeForAllInvoicesActionHandler(stores),
  ...shownOnRequest.map(
    ([promptName, action]) =>
      new PromptActionHandler({
        promptName,
        triggerActions: [action],
        setShouldShowPrompt: stores.getSetPromptState(promptName),
      }),
  ),
];
