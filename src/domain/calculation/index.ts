export {
  getDiscount,
  getInvoiceNonZeroItemsCount,
  getInvoiceTax,
  getInvoiceTaxableSubtotal,
  getInvoiceTotal,
  getInvoiceTotalShipping,
  getItemDiscount,
  getItemTax,
  getItemTotal,
  getNonTaxableItems,
  getSubtotal,
  getTaxableAmount,
} from './amounts';
export { getDueDate } from './dueDate';
export { getInvoiceSurcharge, getItemRateWithPaymentFees, ratesWithPaymentFees } from './fees';
export {
  calculate,
  getInvoiceBalance,
  getInvoicePaidSurchargeSum,
  getInvoiceTotalWithPaidSurcharge,
  getLastPaymentDate,
  getNearestUpcomingPayment,
  getPaidAmount,
  getRemainingBalance,
  getUpcomingPaymentAmount,
  isDepositEligible,
  isDepositFlatAmount,
  isDepositPercentage,
  getPaidPayments,
} from './payments';
