import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { getUserIdentifier, identifyFlagUser } from '../stores/flagIdentity';
import { localeStore } from '../i18n/localeStore';
import { app } from '../stores/appStore';
import { paypalStore, stripeStore } from '../payments/accounts/paymentsStore';

/** Keeps the flag service informed of who uses the app, and of what its rules look at. */
export const FlagIdentity = observer(() => {
  const identity = getUserIdentifier(app);
  const { currency, locale, dateFormat, taxMonth } = localeStore;
  const { paypal } = paypalStore.paypalStatus;
  const { extra } = stripeStore.stripeStatus;
  useEffect(() => {
    void identifyFlagUser(identity);
  }, [identity, currency, locale, dateFormat, taxMonth, paypal, extra]);
  return null;
});
