import { StackActions, useNavigation } from '@react-navigation/native';
import { add } from 'date-fns/add';
import type { Duration } from 'date-fns';
import { type ReactNode, useState } from 'react';
import { useIntl } from 'react-intl';
import { Dimensions, StyleSheet, View } from 'react-native';
import { Colors } from '../../../assets/theme/palettes';
import {
  BorderButton,
  type ButtonProps,
  FilledButton,
  HeaderButton,
} from '../../../components/buttons';
import {
  DisableScreenScrollView,
  ScreenSafeBackground,
  StatusBar,
} from '../../../components/containers';
import { WarningIcon } from '../../../components/icons';
import { NavBar } from '../../../components/lists';
import { useOnceAtATime } from '../../../components/onceAtATime';
import {
  ExtraLargeInverseText,
  InverseText,
  LargeInverseText,
  Text,
} from '../../../components/text';
import { Env } from '../../../config/env';
import { appMessages } from '../../../i18n/messages/appMessages';
import { settingsMessages } from '../../../i18n/messages/settingsMessages';
import {
  PaymentMethodStatus,
  PaymentsProviderNames,
} from '../../../payments/accounts/paymentMethods';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { succeedsOnline } from '../../../payments/kit/serviceFailures';
import { usePaypalPause } from '../../../payments/kit/usePaypalAccount';

const backdrop = '#000000e6';
const actionWidth = Dimensions.get('window').width <= 320 ? 240 : 320;

/** Asks before PayPal goes off for the whole account, and offers a pause instead. */
export function PaymentsConfirmDisable() {
  const [isPausing, setPausing] = useState(false);
  return isPausing ? (
    <PausePaymentsScreen />
  ) : (
    <DisablePaymentsScreen onPause={() => setPausing(true)} />
  );
}

function useLeaving() {
  const navigation = useNavigation();
  return (count: number) => {
    // The user may have left by the close button while the service was answering.
    if (navigation.isFocused()) navigation.dispatch(StackActions.pop(count));
  };
}

function PaymentsConfirmDisableLayout({ children }: { children: ReactNode }) {
  const leave = useLeaving();
  return (
    <ScreenSafeBackground style={styles.backdrop}>
      <StatusBar barStyle="light-content" backgroundColor={backdrop} />
      <View style={styles.content}>
        <View style={styles.column}>{children}</View>
      </View>
      <NavBar
        left={<View />}
        right={
          <HeaderButton
            iconName="remove-circle"
            accessibilityLabel="Close confirm payments"
            onPress={() => leave(1)}
          />
        }
      />
    </ScreenSafeBackground>
  );
}

const ActionButton = (props: ButtonProps) => (
  <BorderButton color="#ffffff" {...props} style={{ width: actionWidth }} />
);

const OR = () => (
  <View style={styles.or}>
    <View style={styles.line} />
    <InverseText>OR</InverseText>
    <View style={styles.line} />
  </View>
);

function TurnPaymentsOffButton() {
  const { formatMessage } = useIntl();
  const leave = useLeaving();
  const [isRunning, setRunning] = useState(false);
  const turnOff = async () => {
    setRunning(true);
    const isOff = await succeedsOnline(() =>
      paymentsStore.updatePaymentProviderEnabledWithPaymentMethods(
        false,
        PaymentsProviderNames.PAYPAL,
      ),
    );
    if (isOff) leave(1);
    setRunning(false);
  };
  return (
    <ActionButton disabled={isRunning} onPress={() => void turnOff()}>
      <InverseText>{formatMessage(settingsMessages.paymentsConfirmOffButton)}</InverseText>
    </ActionButton>
  );
}

function DisablePaymentsScreen({ onPause }: { onPause: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <DisableScreenScrollView contentContainerStyle={styles.scrolled}>
      <PaymentsConfirmDisableLayout>
        <LargeInverseText role="heading" style={styles.centered}>
          {formatMessage(settingsMessages.paymentsConfirmTitle)}
        </LargeInverseText>
        <View style={styles.warning}>
          <WarningIcon large />
          <Text color={Colors.orange._500} style={styles.warningText}>
            {formatMessage(settingsMessages.paymentsConfirmSubtitle)}
          </Text>
        </View>
        <InverseText style={styles.centered}>
          {formatMessage(settingsMessages.paymentsPauseHint)}
        </InverseText>
        <FilledButton style={{ width: actionWidth }} onPress={onPause}>
          <InverseText style={styles.capitals}>
            {formatMessage(settingsMessages.paymentsPauseAction)}
          </InverseText>
        </FilledButton>
        <OR />
        <TurnPaymentsOffButton />
      </PaymentsConfirmDisableLayout>
    </DisableScreenScrollView>
  );
}

function PausePaymentsScreen() {
  const { formatMessage } = useIntl();
  return (
    <PaymentsConfirmDisableLayout>
      <ExtraLargeInverseText role="heading" style={styles.centered}>
        {formatMessage(settingsMessages.paymentsPauseChoiceTitle)}
      </ExtraLargeInverseText>
      {Env.IS_STAGING ? (
        <PausePaymentsButton label="Staging only - 1 minute" duration={{ minutes: 1 }} />
      ) : null}
      <PausePaymentsButton
        label={formatMessage(appMessages.timeIntervalWeek, { count: 1 })}
        duration={{ weeks: 1 }}
      />
      {[1, 3].map(count => (
        <PausePaymentsButton
          key={count}
          label={formatMessage(appMessages.timeIntervalMonth, { count })}
          duration={{ months: count }}
        />
      ))}
      <OR />
      <TurnPaymentsOffButton />
    </PaymentsConfirmDisableLayout>
  );
}

/** While PayPal pauses, clients are offered none of its methods. The pause stands without it. */
const blockPaypalMethods = () =>
  paymentsStore.fmPaymentsStore
    .changeBlockedMethods(methods =>
      methods
        .filter(
          ({ provider, status }) =>
            provider === PaymentsProviderNames.PAYPAL || status === PaymentMethodStatus.BLOCKED,
        )
        .map(({ id }) => id),
    )
    .catch(() => undefined);

function PausePaymentsButton({ label, duration }: { label: string; duration: Duration }) {
  const leave = useLeaving();
  const [pause] = usePaypalPause({
    onAfterDone: async () => {
      await blockPaypalMethods();
      // With the settings screen that led here.
      leave(2);
    },
  });
  const start = useOnceAtATime(() => succeedsOnline(() => pause(add(Date.now(), duration))));
  return (
    <ActionButton onPress={() => void start()}>
      <InverseText style={styles.capitals}>{label}</InverseText>
    </ActionButton>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: backdrop },
  scrolled: { flexGrow: 1, backgroundColor: '#000000' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 64 },
  column: { width: actionWidth, gap: 20, alignItems: 'center' },
  centered: { textAlign: 'center' },
  capitals: { textTransform: 'uppercase' },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  warningText: { flexShrink: 1 },
  or: {
    flexDirection: 'row',
    width: '100%',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  line: { width: '40%', height: StyleSheet.hairlineWidth, backgroundColor: '#ffffff' },
});
