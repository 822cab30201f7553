import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Keyboard } from 'react-native';
import { showActionSheet } from '../../../components/actionSheet';
import { SwitchField, useForm } from '../../../components/form';
import { HorizontalSeparator, Row } from '../../../components/rows';
import { Text } from '../../../components/text';
import { trackButtonTap, trackEvent } from '../../../diagnostics/trackEvent';
import { PassingFeesType } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { appMessages } from '../../../i18n/messages/appMessages';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import { getPaymentInstructions, setSettings } from '../../../models/settings';
import { useRealmSettingListener } from '../../../models/useRealmSettingListener';
import {
  PaymentEventComponent,
  PaymentProvider,
  trackPaymentsCtaEvent,
} from '../../../payments/accounts/paymentsEvents';
import { paymentsStore } from '../../../payments/accounts/paymentsStore';
import { TriggerAction } from '../../../payments/accounts/promptTriggers';
import { ConfigurePaymentMethods } from '../methods/ConfigurePaymentMethods';
import { getSelectorEventMeta } from '../methods/selectorEvents';
import { PaymentMethodsEligibility } from '../PaymentMethodsEligibility';
import { alwaysAddSurchargeFeature, passingFeesTypeFeature } from '../surchargeFeatures';
import { optionSettings, type PaymentOptions } from './paymentSettings';
import { QrCodeSection } from './QrCodeSection';
import { AlwaysAddSurchargeSwitchField, SurchargeWrapper } from './surchargePieces';

function getPaymentOptions(): PaymentOptions {
  const { qrCodeEnabled, feesType, alwaysAddSurcharge } = getPaymentInstructions();
  return { qrCodeEnabled, feesType, alwaysAddSurcharge };
}

/** Saved with each change. Prompts, the editor and other devices change the same settings. */
function useOptionsForm() {
  const form = useForm<PaymentOptions>({
    initialValues: useState(getPaymentOptions)[0],
    onSubmit: () => undefined,
  });
  useRealmSettingListener(SettingKeys.PaymentQRCodeEnabled, () =>
    form.setFieldValue('qrCodeEnabled', getPaymentOptions().qrCodeEnabled),
  );
  useRealmSettingListener(SettingKeys.PaymentFeesType, () =>
    form.setFieldValue('feesType', getPaymentOptions().feesType),
  );
  const saveValues = (chosen: Partial<PaymentOptions>) => {
    void setSettings(optionSettings({ ...getPaymentOptions(), ...chosen }));
    Keyboard.dismiss();
  };
  return { form, saveValues };
}

/** In the order of their values. */
const feesTypes = [
  invoiceMessages.paymentInstructionsFeesTypeMarkup,
  invoiceMessages.paymentInstructionsFeesTypeSurchargeShort,
] as const;

/** What the account sets once for the online payment of all documents. */
export function PaymentsOptionsSection() {
  const { formatMessage } = useIntl();
  const { navigate } = useNavigation();
  const { form, saveValues } = useOptionsForm();
  const [selectorMeta] = useState(() => ({
    ...getSelectorEventMeta(),
    component: PaymentEventComponent.tilePaymentMethodSelector,
  }));
  const isSurchargeSelected = form.values.feesType === PassingFeesType.SURCHARGE;

  const chooseMethods = () => {
    const track = (activePaymentProvider: PaymentProvider) =>
      trackPaymentsCtaEvent({ ...selectorMeta, activePaymentProvider });
    if (paymentsStore.isStripeSubsetOfAcceptingAndEnabled) track(PaymentProvider.stripe);
    if (paymentsStore.isPaypalAcceptingAndEnabled) track(PaymentProvider.paypal);
    navigate('PaymentMethodSelectorScreen');
  };

  const chooseFeesType = async () => {
    Keyboard.dismiss();
    const chosen = await showActionSheet({
      options: [...feesTypes, appMessages.cancel].map(message => formatMessage(message)),
      cancelButtonIndex: feesTypes.length,
    });
    const message = feesTypes[chosen ?? feesTypes.length];
    if (!message) {
      void trackButtonTap({
        text: appMessages.cancel.defaultMessage,
        feature: passingFeesTypeFeature,
      });
      return;
    }
    const isSurcharge = chosen === PassingFeesType.SURCHARGE;
    const tap = { text: message.defaultMessage, value: isSurcharge };
    form.setFieldValue('feesType', chosen);
    void trackButtonTap({ ...tap, feature: passingFeesTypeFeature });
    if (isSurcharge) {
      void paymentsStore.handlePromptTriggerAction(TriggerAction.TURN_GLOBAL_SURCHARGE_ON);
      void trackEvent({ name: 'surcharge-turned-on' });
    } else {
      void trackButtonTap({ ...tap, feature: alwaysAddSurchargeFeature });
      form.setFieldValue('alwaysAddSurcharge', false);
    }
    saveValues({ feesType: chosen, ...(!isSurcharge && { alwaysAddSurcharge: false }) });
  };

  return (
    <>
      <PaymentMethodsEligibility>
        <ConfigurePaymentMethods onPress={chooseMethods} paymentSelectorEventMeta={selectorMeta} />
      </PaymentMethodsEligibility>
      <SurchargeWrapper>
        <Row
          clickable
          centerRight
          separator={isSurchargeSelected ? 'both' : 'top'}
          onPress={() => void chooseFeesType()}
          left={<Text>{formatMessage(invoiceMessages.paymentAddFeesTitle)}</Text>}
          rightItemStyle={{ maxWidth: '48%' }}
          right={
            <Text style={{ textAlign: 'right' }}>
              {formatMessage(feesTypes[isSurchargeSelected ? 1 : 0])}
            </Text>
          }
        />
        <AlwaysAddSurchargeSwitchField
          form={form}
          name="alwaysAddSurcharge"
          isSurchargeSelected={isSurchargeSelected}
          label={formatMessage(invoiceMessages.paymentInstructionsFeesTypeSwitchLabel)}
          accessibilityLabel="Always add surcharge"
          onToggle={value => {
            void trackButtonTap({
              text: invoiceMessages.paymentInstructionsFeesTypeSwitchLabel.defaultMessage,
              value,
              feature: alwaysAddSurchargeFeature,
            });
            saveValues({ alwaysAddSurcharge: value });
          }}
        />
      </SurchargeWrapper>
      <QrCodeSection section={false}>
        <HorizontalSeparator />
        <SwitchField
          form={form}
          name="qrCodeEnabled"
          label={formatMessage(invoiceMessages.paymentInstructionsQRCodeTitle)}
          secondaryLabel={formatMessage(invoiceMessages.qrCodeDescription)}
          accessibilityLabel="QR Code toggle switch"
          onToggle={ctaValue => {
            trackPaymentsCtaEvent({ ctaType: 'qr-enable-toggle', ctaValue });
            saveValues({ qrCodeEnabled: ctaValue });
          }}
        />
      </QrCodeSection>
    </>
  );
}
