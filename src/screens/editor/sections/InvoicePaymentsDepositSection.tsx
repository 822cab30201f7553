import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { Row, Section, SectionTitleText } from '../../../components/rows';
import { Text } from '../../../components/text';
import { DepositTypes, DocTypes } from '../../../domain/docTypes';
import { formatCurrency } from '../../../i18n/formatting';
import { invoiceMessages } from '../../../i18n/messages';
import type { RInvoice } from '../../../models/database';

interface DepositProps {
  invoice: RInvoice;
  onPressDeposit: () => void;
}

/** What an invoice asks to be paid first. Once anything was paid there is nothing to ask any more. */
export const InvoicePaymentsDepositSection = observer(
  ({ invoice, onPressDeposit }: DepositProps) => {
    const { formatMessage } = useIntl();
    const { docType, payments, setting } = invoice;
    if (docType !== DocTypes.DOCTYPE_INVOICE || payments.length > 0) return null;

    const { depositType, depositRate, depositAmount } = setting ?? {};
    const deposit =
      depositType === DepositTypes.PERCENT && depositRate
        ? `${depositRate}%`
        : depositType === DepositTypes.FLAT && depositAmount
          ? formatCurrency(depositAmount)
          : formatMessage(invoiceMessages.paymentDepositsNoDeposit);
    return (
      <Section>
        <Row
          separator
          left={
            <SectionTitleText>
              {formatMessage(invoiceMessages.paymentDepositsTitle)}
            </SectionTitleText>
          }
        />
        <Row
          clickable
          accessibilityLabel="Invoice change deposit"
          onPress={onPressDeposit}
          left={<Text>{`${formatMessage(invoiceMessages.paymentAmount)}:`}</Text>}
          right={<Text>{deposit}</Text>}
        />
      </Section>
    );
  },
);
