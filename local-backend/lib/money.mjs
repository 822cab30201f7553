/** Writes amounts with two decimals in each currency, as the app reckons and shows them. */
export const moneyFormat = (language, currency) =>
  new Intl.NumberFormat(language, {
    style: 'currency',
    currency,
    minimumFractionDigits: 2,
    maximumFractionDigits: 2,
  });
