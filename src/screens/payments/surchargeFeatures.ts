// What the analytics service calls the ways to pass fees on.

/** One document takes the surcharge. */
export const coverTransactionFeesFeature = 'payments-surcharge-invoice-cover-transaction-fees';
/** Markup or surcharge, for the whole account. */
export const passingFeesTypeFeature = 'payments-surcharge-settings-passing-fees-type';
export const alwaysAddSurchargeFeature = 'payments-surcharge-settings-always-add-surcharge';
