import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { Row, Section } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { trackEvent, trackLinkTap } from '../../../diagnostics/trackEvent';
import { PassingFeesType } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import { setSetting } from '../../../models/settings';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { AddFeesButton, LinkButton } from '../../../payments/kit/buttons';
import { AddFeesButtonText, BadgeText, SurchargeLinkButtonText } from '../../../payments/kit/texts';
import { SurchargeLinkButtonContainer } from '../../../payments/kit/views';
import { passingFeesTypeFeature } from '../surchargeFeatures';

function changeToSurcharge(): void {
  void setSetting(SettingKeys.PaymentFeesType, PassingFeesType.SURCHARGE);
  void paymentsStore.handlePromptTriggerAction(TriggerAction.UPGRADE_MARK_UP_TO_SURCHARGE);
  void trackLinkTap({
    text: invoiceMessages.paymentFeesMarkupSurchargeLink.defaultMessage,
    feature: passingFeesTypeFeature,
    value: true,
  });
  void trackEvent({ name: 'surcharge-turned-on' });
}

interface MarkUpInvoiceProps {
  invoiceRemoteId: string;
  isEligibleForPassingFeesSurcharge: boolean;
  /** The lines carry the fees already. */
  isMarkedUp: boolean;
  onButtonPress: () => void;
}

/** Lets the lines of a document carry the payment fees. */
export function MarkUpInvoice({
  invoiceRemoteId,
  isEligibleForPassingFeesSurcharge,
  isMarkedUp,
  onButtonPress,
}: MarkUpInvoiceProps) {
  const { formatMessage } = useIntl();
  useTrackPassingFeesView(invoiceRemoteId, true);
  return (
    <Section>
      <PassingFeesText
        description={formatMessage(
          isEligibleForPassingFeesSurcharge
            ? invoiceMessages.paymentAddFeesDescriptionNew
            : invoiceMessages.paymentAddFeesDescription,
        )}
      />
      <View style={{ gap: 8, padding: 8 }}>
        <AddFeesButton
          disabled={isMarkedUp}
          isMarkingUpPaymentFees={isMarkedUp}
          onPress={onButtonPress}
        >
          <AddFeesButtonText isMarkingUpPaymentFees={isMarkedUp}>
            {formatMessage(
              isMarkedUp
                ? invoiceMessages.paymentAddFeesButtonTitleDisabled
                : invoiceMessages.paymentAddFeesButtonTitle,
            )}
          </AddFeesButtonText>
        </AddFeesButton>
        {isEligibleForPassingFeesSurcharge ? (
          <LinkButton onPress={changeToSurcharge}>
            <SurchargeLinkButtonContainer>
              <SurchargeLinkButtonText>
                {formatMessage(invoiceMessages.paymentFeesMarkupSurchargeLink)}
              </SurchargeLinkButtonText>
              <BadgeText>
                {formatMessage(invoiceMessages.paymentFeesMarkupSurchargeLinkBadge)}
              </BadgeText>
            </SurchargeLinkButtonContainer>
          </LinkButton>
        ) : null}
      </View>
    </Section>
  );
}

/** Shown while no client could pay the document online. */
export function IneligibleForPassingFeesComponent({
  invoiceRemoteId,
}: {
  invoiceRemoteId: string;
}) {
  const { formatMessage } = useIntl();
  useTrackPassingFeesView(invoiceRemoteId, false);
  return (
    <Section>
      <PassingFeesText
        description={formatMessage(invoiceMessages.paymentAddFeesNotEligibleDescription)}
      />
    </Section>
  );
}

const PassingFeesText = ({ description }: { description: string }) => (
  <Row>
    <View style={{ flex: 1, gap: 4 }}>
      <Text>{useIntl().formatMessage(invoiceMessages.paymentAddFeesTitle)}</Text>
      <SecondaryText>{description}</SecondaryText>
    </View>
  </Row>
);

function useTrackPassingFeesView(invoiceRemoteId: string, isEligibleForPF: boolean): void {
  useEffect(() => {
    void trackEvent({
      name: 'paypal-invoicePassingFees-viewed',
      meta: { invoiceRemoteId, isEligibleForPF },
    });
  }, [invoiceRemoteId, isEligibleForPF]);
}
