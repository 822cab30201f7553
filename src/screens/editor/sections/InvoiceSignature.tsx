import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { ThemedSwitch } from '../../../components/form';
import { NavigationRow, Row, Section } from '../../../components/rows';
import { FieldLabel, PlaceholderText, Text } from '../../../components/text';
import { useFlags } from '../../../diagnostics/flags';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { stringToDate } from '../../../domain/dateTexts';
import { DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { formatDate } from '../../../i18n/formatting';
import { localeStore } from '../../../i18n/localeStore';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';
import { setSetting } from '../../../models/settings';
import { getPlatform } from '../../../platform/platformHelpers';

interface InvoiceSignatureProps {
  invoice: RInvoice;
  onPressSignature: () => void;
  onPressClientSignature: (required: boolean) => void;
}

export const InvoiceSignature = observer(
  ({ invoice, onPressSignature, onPressClientSignature }: InvoiceSignatureProps) => {
    const intl = useIntl();
    const { client_signatures } = useFlags(['client_signatures']);
    const { signature, signDate, docType, setting } = invoice;
    return (
      <>
        <Section>
          <NavigationRow
            accessibilityLabel="Invoice change signature"
            onPress={onPressSignature}
            left={
              signature && signDate ? (
                <Text>
                  {intl.formatMessage(invoiceMessages.signedOn, {
                    date: formatDate(intl, localeStore.dateFormat, stringToDate(signDate)),
                  })}
                </Text>
              ) : (
                <PlaceholderText>{intl.formatMessage(invoiceMessages.signature)}</PlaceholderText>
              )
            }
          />
        </Section>
        {docType === DocTypes.DOCTYPE_ESTIMATE && client_signatures.enabled ? (
          <ClientSignatureRequest
            isRequired={setting?.estimateSignatureRequired ?? false}
            onChange={onPressClientSignature}
          />
        ) : null}
      </>
    );
  },
);

interface ClientSignatureRequestProps {
  isRequired: boolean;
  onChange: (required: boolean) => void;
}

function ClientSignatureRequest({ isRequired, onChange }: ClientSignatureRequestProps) {
  const intl = useIntl();

  const toggle = () => {
    const value = !isRequired;
    // Later estimates start with the same choice.
    void setSetting(SettingKeys.EstimateSignatureRequired, value);
    onChange(value);
    void trackEvent({
      name: 'settings-updated',
      meta: {
        field: SettingKeys.EstimateSignatureRequired,
        value,
        platform: getPlatform(),
        source: 'estimate-editor',
      },
    });
  };

  return (
    <Section>
      <Row
        clickable
        centerRight
        accessibilityLabel="Request client signature header"
        // The switch itself is what the keyboard reaches.
        tabIndex={-1}
        onPress={toggle}
        left={
          <FieldLabel accessibilityLabel="Request client signature title">
            {intl.formatMessage(invoiceMessages.estimateRequestClientSignature)}
          </FieldLabel>
        }
        right={
          // The row takes every touch, the switch the keys.
          <View style={{ pointerEvents: 'none' }}>
            <ThemedSwitch
              value={isRequired}
              accessibilityLabel="Request client signature toggle"
              onValueChange={toggle}
            />
          </View>
        }
      />
    </Section>
  );
}
