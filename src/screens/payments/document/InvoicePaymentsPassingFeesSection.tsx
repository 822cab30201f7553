import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useState } from 'react';
import { DocTypes, PassingFeesType } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import { type RInvoice, useResults } from '../../../models/database';
import {
  getPaymentRecords,
  getPaymentsByInvoiceRemoteId,
} from '../../../models/documents/payments';
import { invoiceToUniversalInvoice } from '../../../models/documents/totals';
import { getSetting } from '../../../models/settings';
import { useRealmSettingListener } from '../../../models/useRealmSettingListener';
import { paymentsStore, paypalStore, stripeStore } from '../../../payments/accounts/paymentsStore';
import {
  isPaypalEligibleForPassingFees,
  isStripeEligibleForPassingFees,
  useIsEligibleForPassingFeesSurcharge,
} from '../../../payments/kit/eligibility';
import { markedUpPrices } from '../../../stores/markedUpPrices';
import { AddSurcharge } from './AddSurcharge';
import { IneligibleForPassingFeesComponent, MarkUpInvoice } from './MarkUpInvoice';

interface PassingFeesProps {
  invoice: RInvoice;
  isNew: boolean;
  /** It was just made from another document. */
  isConverted: boolean;
  onButtonPressForMarkup: () => void;
  setInvoiceFeesType: (feesType: PassingFeesType) => void;
  followAccountFeesType: () => void;
}

const getAccountFeesType = () =>
  getSetting<number>(SettingKeys.PaymentFeesType) ?? PassingFeesType.MARKUP;

/** Lets clients carry the fees of online payments, in the way that the account has chosen. */
export const InvoicePaymentsPassingFeesSection = observer(
  function InvoicePaymentsPassingFeesSection({
    invoice,
    isNew,
    isConverted,
    onButtonPressForMarkup,
    setInvoiceFeesType,
    followAccountFeesType,
  }: PassingFeesProps) {
    const [accountFeesType, setAccountFeesType] = useState(getAccountFeesType);
    useRealmSettingListener(SettingKeys.PaymentFeesType, () =>
      setAccountFeesType(getAccountFeesType()),
    );
    useEffect(() => void markedUpPrices.load(), []);
    const canAddSurcharge = useIsEligibleForPassingFeesSurcharge(paypalStore, stripeStore);

    const { remoteId, docType, setting } = invoice;
    if (!paymentsStore.passingFeesEligible && docType !== DocTypes.DOCTYPE_INVOICE) return null;
    const canBePaidOnline =
      isPaypalEligibleForPassingFees({ paypalStore, invoice }) ||
      isStripeEligibleForPassingFees({ stripeStore, invoice });
    if (!canBePaidOnline) return <IneligibleForPassingFeesComponent invoiceRemoteId={remoteId} />;
    if (!canAddSurcharge || accountFeesType !== PassingFeesType.SURCHARGE) {
      return (
        <MarkUpInvoice
          invoiceRemoteId={remoteId}
          isEligibleForPassingFeesSurcharge={canAddSurcharge}
          isMarkedUp={markedUpPrices.isOn(invoice.items)}
          onButtonPress={onButtonPressForMarkup}
        />
      );
    }
    return (
      <SurchargeOfInvoice
        invoice={invoice}
        isNew={isNew || isConverted}
        invoiceRemoteId={remoteId}
        invoiceFeesType={setting?.feesType}
        setInvoiceFeesType={setInvoiceFeesType}
        followAccountFeesType={followAccountFeesType}
      />
    );
  },
);

type SurchargeProps = Omit<Parameters<typeof AddSurcharge>[0], 'surcharge'> & { invoice: RInvoice };

const SurchargeOfInvoice = observer(function SurchargeOfInvoice({
  invoice,
  ...props
}: SurchargeProps) {
  // Takes in every line, so it is worked out once for each change of the document.
  const universal = useMemo(() => invoiceToUniversalInvoice(invoice), [invoice]);
  // A planned payment changes what is due, and nothing in the document.
  useResults(getPaymentsByInvoiceRemoteId(invoice.remoteId));
  const surcharge = paymentsStore.surchargeAmount(universal, getPaymentRecords(invoice.remoteId));
  return <AddSurcharge {...props} surcharge={surcharge} />;
});
