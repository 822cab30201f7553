/*
 * Shows a pressable settings row with the logos of the account's payment methods, or nothing at
 * all. Eligibility decides first: without it no methods are loaded, no logos are picked and no
 * view is tracked. With it, the row draws at once from what paymentsStore holds and asks for a
 * fresh list after rendering. Being an observer, it renders again when that list is replaced.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { RightChevronIcon } from '../../../components/icons';
import { Row } from '../../../components/rows';
import { Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import {
  fmPaymentsStore,
  paymentsStore,
  stripeStore,
} from '../../../payments/accounts/paymentsStore';
import { getPaymentMethodLogos } from '../../../payments/kit/documentMethods';
import { logFailedLoad } from '../../../payments/kit/serviceFailures';
import { useIsEligibleForPaymentMethodSelector } from '../../../payments/kit/useDocumentMethods';
import { useTrackPaymentMethodsViewedEvent } from '../../../payments/prompts';
import { LogoListComponent } from './LogoList';
import type { PaymentSelectorEventMeta } from './selectorEvents';

interface ConfigurePaymentMethodsProps {
  onPress: () => void;
  paymentSelectorEventMeta: PaymentSelectorEventMeta;
}

/** The settings' row with what clients may pay by; leads to the choice. */
export const ConfigurePaymentMethods = observer(
  ({ onPress, paymentSelectorEventMeta }: ConfigurePaymentMethodsProps) => {
    const intl = useIntl();
    const theme = useTheme();
    const isEligible = useIsEligibleForPaymentMethodSelector(stripeStore);
    // Has to be read during render, since that is how the observer learns to follow it.
    const { accountLevelPaymentMethods: methods } = paymentsStore;
    // The memo keeps the same array between renders as long as eligibility and the list stay the
    // same.
    const logos = useMemo(
      () => (isEligible ? getPaymentMethodLogos(methods) : []),
      [isEligible, methods],
    );
    // Depends on eligibility alone: with methods among the dependencies, each loaded list could
    // start another load.
    useEffect(() => {
      // Without an answer the row shows what it knew, or nothing.
      if (isEligible) fmPaymentsStore.loadAccountPaymentMethods().catch(logFailedLoad);
    }, [isEligible]);
    // An empty list doesn't count as viewed, so tracking waits until there are methods.
    useTrackPaymentMethodsViewedEvent({
      isEligibleForTracking: isEligible && methods.length > 0,
      paymentMethodsList: methods,
      meta: paymentSelectorEventMeta,
    });
    // Stands below the hooks, because React needs the same hooks to run in every render, including
    // those that show nothing.
    if (logos.length === 0) return null;
    return (
      <Row
        testID="configure-payment-methods"
        clickable
        onPress={onPress}
        centerRight
        left={
          <View style={{ gap: 8 }}>
            <Text>{intl.formatMessage(paymentsMessage.configurePaymentMethods)}</Text>
            <LogoListComponent logos={logos} size={{ width: 25, height: 16 }} />
          </View>
        }
        right={<RightChevronIcon color={theme.text.secondary} />}
      />
    );
  },
);
