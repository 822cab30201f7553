import { useIntl } from 'react-intl';
import { ThemedSwitch } from '../../../components/form';
import { Row, Section, SectionTitleText } from '../../../components/rows';
import { BoldText, SecondaryText } from '../../../components/text';
import { trackButtonTap } from '../../../diagnostics/trackEvent';
import { PassingFeesType } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import type { Maybe } from '../../../domain/universalInvoice';
import { formatCurrency } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import { useRealmSettingListener } from '../../../models/useRealmSettingListener';
import { coverTransactionFeesFeature } from '../surchargeFeatures';

interface AddSurchargeProps {
  invoiceRemoteId: string;
  /** New, or just made from another document: does as the account always does. */
  isNew: boolean;
  invoiceFeesType: Maybe<number>;
  setInvoiceFeesType: (feesType: PassingFeesType) => void;
  followAccountFeesType: () => void;
  surcharge: number;
}

/** Whether a client who pays this document online pays the fees on top. */
export function AddSurcharge({
  invoiceRemoteId,
  isNew,
  invoiceFeesType,
  setInvoiceFeesType,
  followAccountFeesType,
  surcharge,
}: AddSurchargeProps) {
  const { formatMessage } = useIntl();
  const title = invoiceMessages.paymentInstructionsFeesTypeTitle;
  useRealmSettingListener(SettingKeys.PaymentAlwaysAddSurcharge, followAccountFeesType, isNew);
  const toggle = (isOn: boolean) => {
    setInvoiceFeesType(isOn ? PassingFeesType.SURCHARGE : PassingFeesType.MARKUP);
    void trackButtonTap({
      text: title.defaultMessage,
      invoiceRemoteId,
      value: isOn,
      feature: coverTransactionFeesFeature,
    });
  };
  return (
    <Section>
      <Row
        centerRight
        left={<SectionTitleText>{formatMessage(title)}</SectionTitleText>}
        right={
          <ThemedSwitch
            accessibilityLabel={formatMessage(title)}
            value={invoiceFeesType === PassingFeesType.SURCHARGE}
            onValueChange={toggle}
          />
        }
        footer={
          <SecondaryText testID="surcharge-description">
            {formatMessage(invoiceMessages.paymentFeesCoverTransactionsFeesDescription, {
              surcharge: (
                <BoldText key="surcharge" style={{ fontSize: undefined }}>
                  {`${formatCurrency(surcharge)} ${formatMessage(
                    invoiceMessages.paymentFeesCoverTransactionsSurchargeLabel,
                  )}`}
                </BoldText>
              ),
            })}
          </SecondaryText>
        }
      />
    </Section>
  );
}
