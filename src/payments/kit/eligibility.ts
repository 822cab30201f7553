import { canPayThroughPaypal, canPayThroughStripe } from '../accounts/payableThrough';

export { isEligibleForPassingFeesSurcharge as useIsEligibleForPassingFeesSurcharge } from '../accounts/surcharge';

export const isPaypalEligibleForDeposits = canPayThroughPaypal;
export const isPaypalEligibleForPassingFees = canPayThroughPaypal;
export const isStripeEligibleForDeposits = canPayThroughStripe;
export const isStripeEligibleForPassingFees = canPayThroughStripe;
