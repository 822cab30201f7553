/*
 * Shows the notice of the weekly referral limit while its flag in `dialogsStore` is up. Each way
 * out posts its own event and lowers the flag, which takes the modal away. Signing up then opens
 * the affiliate page in the browser as well.
 */
import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import {
  BaseModal,
  BaseModalBodyText,
  BaseModalContentView,
  BaseModalCTAs,
  BaseModalTitle,
} from '../../../components/modals';
import { Env } from '../../../config/env';
import { modalMessages, settingsMessages } from '../../../i18n/messages';
import { openUrlWithBrowser } from '../../../platform/openUrl';
import { dialogsStore } from '../../../stores/dialogsStore';
import { trackAdvocateAction } from './advocateEvents';

const close = () => dialogsStore.setShouldShowReferralLimitModal(false);

/**
 * Serves the cancel button and a tap outside alike, so the events don't tell the two apart.
 */
function dismiss(): void {
  void trackAdvocateAction('reward-limit-dismiss');
  close();
}

/**
 * The flag goes down before the browser opens, so the modal isn't still standing there when the
 * user comes back.
 */
function signUp(): void {
  void trackAdvocateAction('reward-limit-signup');
  close();
  void openUrlWithBrowser(Env.AFFILIATE_SIGN_UP_URL);
}

/** Tells that this week's further referrals earn nothing, and what does instead. */
export const ReferralLimitModal = observer(function ReferralLimitModal() {
  const { formatMessage } = useIntl();
  // Read inside the observer, so raising the flag anywhere renders this again. The hook above has
  // to run before this return.
  if (!dialogsStore.shouldShowReferralLimitModal) return null;
  return (
    <BaseModal modalType="ReferralLimit" onDismissOutside={dismiss}>
      <BaseModalTitle
        title={formatMessage(modalMessages.referralLimitTitle)}
        titleStyle={{ textAlign: 'center' }}
      />
      <BaseModalContentView>
        <BaseModalBodyText>{formatMessage(modalMessages.referralLimitBody1)}</BaseModalBodyText>
        <BaseModalBodyText>{formatMessage(modalMessages.referralLimitBody2)}</BaseModalBodyText>
      </BaseModalContentView>
      <BaseModalCTAs
        buttons={[
          {
            type: 'cancel',
            title: formatMessage(modalMessages.referralLimitDismiss),
            onPress: dismiss,
          },
          { type: 'submit', title: formatMessage(settingsMessages.signUp), onPress: signUp },
        ]}
      />
    </BaseModal>
  );
});
