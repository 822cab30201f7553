import { expect, it } from 'vitest';
import * as paypal from './paypal';
import * as stripe from './stripe';

const cards = { name: 'PPCP_CUSTOM', vetting_status: 'SUBSCRIBED', capabilities: ['APPLE_PAY'] };
const active = { status: 'ACTIVE' };
const accepting = (product: paypal.PaypalProduct) => ({
  paypal: { paypalStatus: 2, paypalProducts: [product] },
});

it('tells which PayPal products an account accepts', () => {
  const unlimited = accepting({ ...cards, customCardProcessingCapability: active });
  const limited = accepting({
    ...cards,
    customCardProcessingCapability: { ...active, limits: null },
  });
  expect(paypal.extractAcceptingProducts(unlimited)).toEqual(['UNBRANDED', 'BRANDED']);
  expect(paypal.extractAcceptingProducts(limited)).toEqual(['BRANDED']);
  expect(paypal.extractAcceptingProducts({})).toEqual([]);
  expect([paypal.isApplePayAccepting(limited), paypal.isGooglePayAccepting(limited)]).toEqual([
    true,
    false,
  ]);
  expect(
    paypal.isACHAccepting(accepting({ name: 'PAYMENT_METHODS', vetting_status: 'SUBSCRIBED' })),
  ).toBe(false);
});

it('tells a missing PayPal field from an empty one', () => {
  const states = [{}, { paypal: {} }, { paypal: { userEnabled: null, paypalStatus: null } }];
  expect(states.map(paypal.isPaypalInitial)).toEqual([false, false, true]);
  expect(states.map(paypal.isPaypalEnabled)).toEqual([false, true, true]);
  expect(states.map(paypal.isPaypalOnboardingAvailable)).toEqual([false, true, true]);
});

it('reads a Stripe account', () => {
  const account = { capabilities: { cardPayments: 'active', ach: 'active' } };
  expect(
    stripe.extractAcceptingProductsV1({ stripe: { ...account, stripeStatus: 'ACCEPTING' } }),
  ).toEqual(['card', 'us_bank_account']);
  const restricted = { stripe: { ...account, stripeStatus: 'RESTRICTED' } };
  expect(stripe.extractAcceptingProductsV1(restricted)).toEqual([]);
  expect(stripe.isStripeEligible(restricted)).toBe(true);
});
