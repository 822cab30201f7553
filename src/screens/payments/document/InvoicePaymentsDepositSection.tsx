import { observer } from 'mobx-react-lite';
import { useEffect, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { Row, Section, SectionTitleText } from '../../../components/rows';
import { SecondaryText, Text } from '../../../components/text';
import { trackEvent } from '../../../diagnostics/trackEvent';
import {
  isDepositEligible,
  isDepositFlatAmount,
  isDepositPercentage,
} from '../../../domain/calculation';
import { DocTypes } from '../../../domain/docTypes';
import type { CalculationDocument } from '../../../domain/universalInvoice';
import { formatCurrency, withColon } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import type { RInvoice } from '../../../models/database';
import { invoiceToUniversalInvoice } from '../../../models/documents/totals';
import { paymentsStore, paypalStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import {
  isPaypalEligibleForDeposits,
  isStripeEligibleForDeposits,
} from '../../../payments/kit/eligibility';

interface DepositProps {
  invoice: RInvoice;
  resetDeposit: () => void;
  onPressDeposit: () => void;
}

/** What an invoice asks to be paid first. Once anything was paid there is nothing to ask any more. */
export const InvoicePaymentsDepositSection = observer(function InvoicePaymentsDepositSection(
  props: DepositProps,
) {
  const { invoice } = props;
  if (invoice.docType !== DocTypes.DOCTYPE_INVOICE || invoice.payments.length > 0) return null;
  if (!paymentsStore.isAnyPaymentsProviderEligible) return null;
  return (
    <InvoiceDepositPaymentsSetup
      {...props}
      isAccountDepositEligible={
        isPaypalEligibleForDeposits({ paypalStore, invoice }) ||
        isStripeEligibleForDeposits({ stripeStore, invoice })
      }
    />
  );
});

function useShownDeposit(document: CalculationDocument): string {
  const { formatMessage } = useIntl();
  const { depositRate, depositAmount } = document.setting ?? {};
  if (isDepositPercentage(document)) return `${Number(depositRate)}%`;
  if (isDepositFlatAmount(document)) return formatCurrency(depositAmount ?? 0);
  return formatMessage(invoiceMessages.paymentDepositsNoDeposit);
}

const InvoiceDepositPaymentsSetup = observer(function InvoiceDepositPaymentsSetup({
  invoice,
  resetDeposit,
  onPressDeposit,
  isAccountDepositEligible: isEligible,
}: DepositProps & { isAccountDepositEligible: boolean }) {
  const { formatMessage } = useIntl();
  const universal = useMemo(() => invoiceToUniversalInvoice(invoice), [invoice]);
  const deposit = useShownDeposit(universal);

  // While an account's state is unknown, it may well take payments.
  const areAccountsKnown = paymentsStore.areAccountsKnown;
  useEffect(() => {
    if (!isEligible && areAccountsKnown && isDepositEligible(universal)) resetDeposit();
    // Not with each change of the document: this answers to the accounts.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [isEligible, areAccountsKnown]);
  useEffect(() => {
    void trackEvent({
      name: isEligible ? 'payments-depositEnabled-shown' : 'payments-depositDisabled-shown',
      meta: { invoiceId: invoice.remoteId },
    });
  }, [isEligible, invoice.remoteId]);

  return (
    <Section>
      <Row separator={isEligible}>
        <View style={{ flex: 1, gap: 4 }}>
          <SectionTitleText>{formatMessage(invoiceMessages.paymentDepositsTitle)}</SectionTitleText>
          <SecondaryText>
            {formatMessage(
              isEligible
                ? invoiceMessages.paymentDepositsDescription
                : invoiceMessages.paymentDepositsNotEligibleDescription,
            )}
          </SecondaryText>
        </View>
      </Row>
      {isEligible ? (
        <Row
          clickable
          accessibilityLabel="Invoice change deposit"
          onPress={onPressDeposit}
          left={<Text>{withColon(formatMessage(invoiceMessages.paymentAmount))}</Text>}
          right={<Text>{deposit}</Text>}
        />
      ) : null}
    </Section>
  );
});
