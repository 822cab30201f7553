const cents = amount => Math.round((amount ?? 0) * 100);

/** What is still to be paid of a total. A surcharge is paid on top of it. */
export const openBalance = (total, payments) =>
  payments.reduce(
    (open, { amount, surcharge }) => open - cents(amount) + cents(surcharge),
    cents(total),
  ) / 100;
