/*
 * Lets the user edit the account's default payment methods and saves them on the way out. Changes
 * stay in local state until leave runs, which the header button, the keyboard and the back key
 * share. It compares the edited list with the one found at opening, saves the difference and
 * closes the screen. A failed save keeps the screen open and raises an alert with the ways on.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { HeaderBackButton } from '../../../components/buttons';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { leaveByKeyboard } from '../../../navigation/leaveByKeyboard';
import { useRouteHandlers } from '../../../navigation/useRouteHandlers';
import {
  type PaymentMethodRecord,
  PaymentMethodStatus,
} from '../../../payments/accounts/paymentMethods';
import { trackPaymentsCtaEvent } from '../../../payments/accounts/paymentsEvents';
import { fmPaymentsStore, paymentsStore } from '../../../payments/accounts/paymentsStore';
import {
  getBlockedPaymentMethodIds,
  getChangedPaymentMethods,
  withStatusesOf,
} from '../../../payments/kit/documentMethods';
import { onBackKey } from '../../../platform/backKey';
import { networkingStore } from '../../../stores/networkingStore';
import { PaymentMethodsScreen } from './PaymentMethodsScreen';
import { getSelectorEventMeta, trackMethodsChange } from './selectorEvents';
import { errorPaymentMethodSelectorSettingsAlert } from './updateFailedAlerts';

interface SelectorRoute {
  route: { params?: object };
  navigation: { goBack(): void };
}

export const paymentMethodSelectorNavigationOptions = ({ route, navigation }: SelectorRoute) => ({
  title: 'Configure Payment Methods',
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel="Payment Methods Selector Back"
      onPress={() => {
        // Read at the press, not at render, so the button uses the onBack that is in the params by
        // then; without one it just goes back.
        const { onBack = navigation.goBack } = (route.params ?? {}) as { onBack?: () => unknown };
        void onBack();
      }}
    />
  ),
});

const mostRetries = 3;

/** Blocks what was switched off, for the whole account. */
async function saveMethods(changed: readonly PaymentMethodRecord[]): Promise<void> {
  // The list to block is worked out from the methods the store passes in, with only the changed
  // records from the screen. The screen's untouched entries are not sent along.
  await fmPaymentsStore.changeBlockedMethods(methods =>
    getBlockedPaymentMethodIds(withStatusesOf(changed, methods)),
  );
  // Only now: a provider without methods is switched off, which hides them from the list.
  paymentsStore.updateAccountLevelPaymentMethods().catch(() => undefined);
}

/** How clients may pay all invoices that say nothing else. Leaving the screen saves. */
export function PaymentMethodSelectorScreen() {
  const intl = useIntl();
  const navigation = useNavigation();
  // The baseline for finding changes. It stays as it was at opening even if the store's list is
  // replaced meanwhile.
  const [opened] = useState(() => paymentsStore.accountLevelPaymentMethods);
  const [meta] = useState(getSelectorEventMeta);
  const [methods, setMethods] = useState(opened);
  // leave is made once and would otherwise see only the first render's values; through the ref it
  // reads the current methods and intl.
  const latest = useRef({ intl, methods });
  latest.current = { intl, methods };

  const [leave] = useState(() => {
    let failures = 0;
    let isLeaving = false;

    const goBack = () => {
      trackPaymentsCtaEvent(meta);
      navigation.goBack();
    };
    const save = async (): Promise<void> => {
      const changed = getChangedPaymentMethods(latest.current.methods, opened);
      // Switching a method off and on again leaves no difference, so the screen closes without a
      // request.
      if (changed.length === 0) return goBack();
      const changedIds = changed.map(({ id }) => id);
      // Passes the records as they were at opening, so they carry the statuses from before the
      // change.
      trackMethodsChange(
        opened.filter(({ id }) => changedIds.includes(id)),
        meta,
      );
      try {
        await networkingStore.blockWhile(() => saveMethods(changed));
        navigation.goBack();
      } catch {
        // Retry is offered after the first, second and third failure. The fourth makes 4 <= 3
        // false, and the alert gets only navigateBack.
        failures += 1;
        errorPaymentMethodSelectorSettingsAlert(latest.current.intl, {
          navigateBack: goBack,
          retry: failures <= mostRetries ? () => void save() : undefined,
        });
      }
    };
    // A second press must neither save again nor close the screen below.
    return () => {
      // Retries call save directly, so this guard doesn't stop them.
      if (isLeaving) return;
      isLeaving = true;
      void save();
    };
  });

  useRouteHandlers({ onBack: leave });
  // The callback has to stay the same between renders, or useFocusEffect would run it again each
  // time. leave never changes, so the handler is set once per focus.
  useFocusEffect(useCallback(() => leaveByKeyboard(leave), [leave]));
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          leave();
          return true;
        }),
      [leave],
    ),
  );

  return (
    <View testID="paymentMethodSelectorScreen" style={{ flex: 1 }}>
      <PaymentMethodsScreen
        headerText={intl.formatMessage(paymentsMessage.setDefaultGlobalPaymentMethods)}
        paymentMethodsList={methods}
        paymentSelectorEventMeta={meta}
        updatePaymentMethodStatus={(id, isAllowed) =>
          setMethods(current =>
            current.map(method =>
              method.id === id
                ? {
                    ...method,
                    status: isAllowed ? PaymentMethodStatus.ALLOWED : PaymentMethodStatus.BLOCKED,
                  }
                : method,
            ),
          )
        }
      />
    </View>
  );
}
