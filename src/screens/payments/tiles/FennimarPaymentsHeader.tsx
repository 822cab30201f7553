/*
 * Draws the coloured title row of a payments section and, below it, a trust statement with a link
 * to learn more. One set of event details, made from the eligible providers and the surrounding
 * place, serves both the viewed event and the press. Mounting the header also starts the load of
 * the account's payment methods, which the tiles of the same section rely on. While an ACH upgrade
 * is offered, the title row stands alone and can't be pressed.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { TailwindColors } from '../../../assets/theme/palettes';
import { BadgeWithChildren } from '../../../components/banners';
import { Touchable, wideButton } from '../../../components/buttons';
import { Row } from '../../../components/containers';
import { BoldText, HeavyBoldInverseText } from '../../../components/text';
import { useMobileVisualRefresh, useTheme } from '../../../components/theme';
import { appMessages } from '../../../i18n/messages/appMessages';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import { usePaymentsPlace } from '../../../payments/accounts/onboardOriginClaims';
import {
  PaymentEventComponent,
  trackPaymentsOnboardingEvent,
} from '../../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { getEligibleProviders } from '../../../payments/accounts/providerPages';
import { PaymentsBadge } from '../../../payments/kit/accountBadges';
import { useIsACHUpgradeOffered } from '../../../payments/kit/achUpgrade';
import { logFailedLoad } from '../../../payments/kit/serviceFailures';
import { useTrackPaymentsViewedEvent } from '../../../payments/prompts/viewedEvents';
import { PlatformValue } from '../../../platform/platformHelpers';
import { LearnMore, TrustStatement } from './pieces';

/**
 * Takes the colour of the row behind it, so that the badge text matches the background around the
 * badge.
 */
function PaymentsSectionHeaderText({ color }: { color: string }) {
  const { formatMessage } = useIntl();
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: 6 }}>
      <HeavyBoldInverseText>{formatMessage(appMessages.fennimar)}</HeavyBoldInverseText>
      <BadgeWithChildren style={{ backgroundColor: TailwindColors.grey._0, borderRadius: 4 }}>
        <BoldText
          color={color}
          style={{ fontSize: 15, fontWeight: PlatformValue('700', 'bold' as const) }}
        >
          {formatMessage(invoiceMessages.payments).toUpperCase()}
        </BoldText>
      </BadgeWithChildren>
    </View>
  );
}

/** The top of every section about payments; a press tells more about them. */
export const FennimarPaymentsHeader = observer(function FennimarPaymentsHeader({
  backgroundColor,
}: {
  /**
   * Used without the visual refresh; left out, the dark header colour of the theme takes its
   * place.
   */
  backgroundColor?: string;
}) {
  const theme = useTheme();
  const isRefreshed = useMobileVisualRefresh();
  // The refresh wins over the caller's colour: the blue that the settings pass in shows as grey
  // 500 once it is on.
  const color = isRefreshed
    ? TailwindColors.grey._500
    : (backgroundColor ?? theme.background.darkHeader);

  const isACHUpgradeOffered = useIsACHUpgradeOffered();
  const source = usePaymentsPlace();
  const { paypalStore, stripeStore, fmPaymentsStore } = paymentsStore;
  const meta = {
    eligiblePaymentProviders: getEligibleProviders({
      isPaypalEligible: paypalStore.isPaypalEligible,
      isStripeEligible: stripeStore.isStripeEligible,
    }),
    component: PaymentEventComponent.learnMore,
    source,
  };
  useTrackPaymentsViewedEvent(source, meta);

  // Runs on mount and again if the store object is replaced. A failed load is logged and the
  // header stays as it is.
  useEffect(() => {
    // The tiles below read their fees from these.
    fmPaymentsStore.loadAccountPaymentMethods().catch(logFailedLoad);
  }, [fmPaymentsStore]);

  const learnMore = () => {
    // Tracked first and without waiting for the prompt, so the press counts whatever becomes of
    // the action.
    trackPaymentsOnboardingEvent(meta);
    void paymentsStore.handlePromptTriggerAction(TriggerAction.LEARN_MORE_LINK_CLICK);
  };

  const title = (
    <Row
      inverse
      accessibilityLabel="Fennimar Payments"
      style={{ backgroundColor: color }}
      left={<PaymentsSectionHeaderText color={color} />}
      right={<PaymentsBadge />}
    />
  );
  // Stays below the hooks: they must run in the same order on each render, and the view is tracked
  // and the fees are loaded in this case too.
  if (isACHUpgradeOffered) return title;
  return (
    <Touchable {...wideButton} onPress={learnMore}>
      {title}
      <Row>
        <View style={{ flex: 1, gap: 8 }}>
          <TrustStatement />
          <LearnMore />
        </View>
      </Row>
    </Touchable>
  );
});
