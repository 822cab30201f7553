/*
 * Shows three promotional prompts: QR codes, a reminder to set up payments and an upgrade offer.
 * Each has an outer observer that renders nothing until its flag in paymentsStore.promptState is
 * set, and an inner component that reports the view when it mounts. Leaving clears the flag, which
 * unmounts the inner component, and reports which control was used. The first two change the store
 * directly; the upgrade goes through useShowing because it hides only after waiting for a page.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import paymentMethods from '../../assets/payments/payment_methods.png';
import paymentsQr from '../../assets/payments/payments_qr.png';
import paymentsUnbranded from '../../assets/payments/payments_unbranded.png';
import { BaseModal, BaseModalCTAs, BaseModalText } from '../../components/modals';
import { useTheme } from '../../components/theme';
import { SettingKeys } from '../../domain/settingKeys';
import { paymentsModalMessages } from '../../i18n/messages/paymentsModalMessages';
import { setSetting, SettingType } from '../../models/settings';
import { openLandingPage } from '../accounts/providerPages';
import {
  PaymentsCtaAction,
  PaymentsCtaName,
  PaymentsFeature,
  trackPaymentsCtaEvent,
  trackPaymentsQRCodeEvent,
} from '../accounts/paymentsEvents';
import { paymentsStore } from '../accounts/paymentsStore';
import { PromptName } from '../accounts/promptTriggers';
import { PaymentsIcons } from '../kit/PaymentsIcons';
import {
  BulletListItem,
  PromptContent,
  PromptPicture,
  PromptScroll,
  PromptTitle,
  WidePicture,
} from './PromptCard';
import { useShowing } from './showing';
import { useTrackPromptView } from './viewedEvents';

/**
 * Without "as const" alignItems would widen to string, which the style type of View does not
 * accept.
 */
const padded = { paddingHorizontal: 24, paddingBottom: 20, gap: 20, alignItems: 'center' } as const;

export const PaymentsQRCodeModal = observer(function PaymentsQRCodeModal() {
  // The prompt's hooks live in the inner component, so each raising mounts it anew and reports one
  // view. Called here, they would run while nothing is shown.
  return paymentsStore.promptState[PromptName.QR_CODE_PROMPT] ? <QRCodePrompt /> : null;
});

/**
 * Returns a handler instead of acting at once, so it can be called during rendering. A tap outside
 * and the cancel button differ only in the name they report.
 */
const dismissQRCode = (ctaName: PaymentsCtaName) => () => {
  // Clears the flag only. closePrompt would also forget what was to be done afterwards, such as
  // the way back to the invoice.
  paymentsStore.setPromptState(PromptName.QR_CODE_PROMPT, false);
  trackPaymentsQRCodeEvent({ ctaName });
};

function QRCodePrompt() {
  useTrackPromptView(PaymentsFeature.PAYMENTS_QR_CODE_PROMPT);
  return (
    <BaseModal
      modalType="PaymentsQRCode"
      onDismissOutside={dismissQRCode(PaymentsCtaName.DISMISS_OUTSIDE_MODAL)}
    >
      <PaymentsQRCodeInitial />
    </BaseModal>
  );
}

/**
 * Has no modal of its own and expects to be put inside one. Its cancel button lowers the QR
 * prompt's flag wherever it is rendered.
 */
export function PaymentsQRCodeInitial() {
  const { formatMessage } = useIntl();
  // The card stays: it is left by the other button.
  const turnOn = () => {
    // Not awaited: the press is reported without knowing whether the setting was stored.
    void setSetting(SettingKeys.PaymentQRCodeEnabled, true, SettingType.Bool);
    trackPaymentsQRCodeEvent({ ctaName: PaymentsCtaName.ENABLE_QR_CODE_BUTTON });
  };
  return (
    <>
      <PromptTitle title={formatMessage(paymentsModalMessages.qrCodeBeforeTitle)} />
      <PromptPicture source={paymentsQr} />
      <PromptScroll>
        <View style={padded}>
          <BaseModalText>{formatMessage(paymentsModalMessages.qrCodeBeforeBody)}</BaseModalText>
          <PaymentsIcons gap={20} />
        </View>
      </PromptScroll>

      <BaseModalCTAs
        buttons={[
          {
            type: 'cancel',
            title: formatMessage(paymentsModalMessages.qrCodeBeforeCancelButton),
            onPress: dismissQRCode(PaymentsCtaName.DISMISS_BUTTON),
          },
          {
            type: 'submit',
            title: formatMessage(paymentsModalMessages.qrCodeBeforeSubmitButton),
            onPress: turnOn,
          },
        ]}
      />
    </>
  );
}

/**
 * A tap beside the modal counts as CLICKED too; ctaName is what tells the ways out apart.
 */
const tellOf = (feature: PaymentsFeature, ctaName: PaymentsCtaName) =>
  trackPaymentsCtaEvent({ feature, action: PaymentsCtaAction.CLICKED, ctaName });

export const PaymentsReminderModal = observer(function PaymentsReminderModal() {
  return paymentsStore.promptState[PromptName.PAYMENTS_REMINDER_PROMPT] ? <ReminderPrompt /> : null;
});

function ReminderPrompt() {
  const { formatMessage } = useIntl();
  const feature = PaymentsFeature.PAYMENTS_REMINDER_PROMPT;
  useTrackPromptView(feature);
  const leave = (ctaName: PaymentsCtaName) => () => {
    paymentsStore.setPromptState(PromptName.PAYMENTS_REMINDER_PROMPT, false);
    tellOf(feature, ctaName);
  };
  const getStarted = () => {
    void openLandingPage();
    // leave only builds a handler, hence the second pair of parentheses. The reminder goes away
    // without waiting for the page, so a page that fails to open does not keep it up.
    leave(PaymentsCtaName.GET_STARTED_BUTTON)();
  };
  return (
    <BaseModal
      modalType="PaymentsReminder"
      onDismissOutside={leave(PaymentsCtaName.DISMISS_OUTSIDE_MODAL)}
    >
      <PromptTitle title={formatMessage(paymentsModalMessages.paymentsReminderTitle)} />
      <PromptPicture source={paymentMethods} />
      <PromptScroll>
        <View style={padded}>
          <BaseModalText>{formatMessage(paymentsModalMessages.paymentsReminderBody)}</BaseModalText>
        </View>
      </PromptScroll>

      <BaseModalCTAs
        buttons={[
          {
            type: 'cancel',
            title: formatMessage(paymentsModalMessages.paymentsReminderCancelButton),
            onPress: leave(PaymentsCtaName.DISMISS_BUTTON),
          },
          {
            type: 'submit',
            title: formatMessage(paymentsModalMessages.paymentsReminderSubmitButton),
            onPress: getStarted,
          },
        ]}
      />
    </BaseModal>
  );
}

export const PaymentsUnbrandedUpgradeModal = observer(function PaymentsUnbrandedUpgradeModal() {
  return paymentsStore.promptState[PromptName.PAYMENTS_UNBRANDED_UPGRADE] ? (
    <UnbrandedUpgradePrompt />
  ) : null;
});

function UnbrandedUpgradePrompt() {
  const { formatMessage } = useIntl();
  const theme = useTheme();
  // hide does nothing once this component has unmounted. If the user presses upgrade, dismisses
  // the prompt and it is raised again before the page has opened, the late hide belongs to the
  // first showing and the second stays up. This relies on the outer component unmounting the
  // prompt when the flag falls.
  const { hide, oneAtATime } = useShowing(PromptName.PAYMENTS_UNBRANDED_UPGRADE);
  const feature = PaymentsFeature.PAYMENTS_UNBRANDED_UPGRADE_PROMPT;
  useTrackPromptView(feature);
  const leave = (ctaName: PaymentsCtaName) => () => {
    hide();
    tellOf(feature, ctaName);
  };
  // Stays up when the page can't be opened, so that the user can try again.
  const upgrade = () =>
    void oneAtATime(async () => {
      // Reported before the wait, so an attempt counts even when the page fails to open. A second
      // press during the wait does not get here and is not counted.
      tellOf(feature, PaymentsCtaName.GET_STARTED_BUTTON);
      await openLandingPage();
      hide();
    });
  return (
    <BaseModal
      modalType="PaymentsUnbrandedUpgrade"
      shouldShowCloseIcon
      onDismiss={leave(PaymentsCtaName.DISMISS_BUTTON)}
      onDismissOutside={leave(PaymentsCtaName.DISMISS_OUTSIDE_MODAL)}
    >
      <PromptTitle title={formatMessage(paymentsModalMessages.unbrandedUpgradeTitleNew)} />
      <View style={{ borderWidth: 1, borderColor: theme.divider }}>
        <WidePicture source={paymentsUnbranded} />
      </View>
      <PromptContent>
        <BulletListItem title={formatMessage(paymentsModalMessages.unbrandedUpgradeBody2)} />
        <BulletListItem title={formatMessage(paymentsModalMessages.unbrandedUpgradeBody3New)} />
      </PromptContent>
      <BaseModalCTAs
        buttons={[
          {
            type: 'cancel',
            title: formatMessage(paymentsModalMessages.unbrandedUpgradeCancelButton),
            onPress: leave(PaymentsCtaName.DISMISS_BUTTON),
          },
          {
            type: 'submit',
            title: formatMessage(paymentsModalMessages.unbrandedUpgradeSubmitButton),
            onPress: upgrade,
          },
        ]}
      />
    </BaseModal>
  );
}
