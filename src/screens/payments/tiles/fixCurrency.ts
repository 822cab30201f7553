import { localeStore } from '../../../i18n/localeStore';
import type { PaymentProvider } from '../../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';

interface Fix {
  provider: PaymentProvider;
  /** The provider's account is in it. */
  currency: string | null;
  /** For a tile in a document */
  navigateBackToInvoice?: () => void;
}

/** Offers to change the app's currency to that of the provider's account. */
export function offerCurrencyFix({ provider, currency, navigateBackToInvoice }: Fix): void {
  localeStore.setTempCurrency(currency?.toUpperCase());
  if (navigateBackToInvoice) paymentsStore.setNavigateBackToInvoice(navigateBackToInvoice);
  paymentsStore.setPromptTriggerProvider(provider);
  void paymentsStore.handlePromptTriggerAction(TriggerAction.FIX_CURRENCY_MISMATCH);
}
