import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { providerStates } from './providerStates.mjs';

/** A pause of PayPal ends by itself, and the methods that were blocked for it come back. */
function endPause(account) {
  const { paypal } = account.paypal;
  if (Date.parse(paypal?.disableExpiresAfter) <= Date.now()) {
    Object.assign(paypal, { userEnabled: true, disableExpiresAfter: undefined });
    account.blocked = account.blocked.filter(id => !id.startsWith('paypal$'));
  }
}

/** What the payment services hold, by account id. Stays between two starts as the records do. */
export function createPaymentAccounts(folder) {
  const file = folder && path.join(folder, 'payments.json');
  let accounts = file && existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
  const keep = () => {
    if (file) writeFileSync(file, JSON.stringify(accounts));
  };
  return {
    of(accountId) {
      accounts[accountId] ??= {
        paypal: providerStates.paypal.initial(),
        stripe: providerStates.stripe.initial(),
        orders: [],
        /** Ids of methods, for the account and by document. */
        blocked: [],
        documents: {},
      };
      endPause(accounts[accountId]);
      return accounts[accountId];
    },
    keep,
    clear() {
      accounts = {};
      keep();
    },
  };
}
