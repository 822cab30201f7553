import { useIntl } from 'react-intl';
import { addHistoricalPayment, updateHistoricalPayment } from '../../../backend/paymentFunctions';
import { LoadingIndicatorPrompt } from '../../../components/banners';
import { ScreenSafeBackground, ScreenScrollView } from '../../../components/containers';
import { MultilineFieldLarge } from '../../../components/form';
import { HorizontalSeparator, Section } from '../../../components/rows';
import { trackButtonTap, trackNavTap } from '../../../diagnostics/trackEvent';
import type { DocTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';
import { RPayment } from '../../../models/database';
import { isPaidOnline } from '../../../models/documents/payments';
import { isSame } from '../../../models/merging/values';
import type { ScreenProps } from '../../../navigation/routes';
import { useRecordForm } from '../../../navigation/useRecordForm';
import { useUnfinishedForm } from '../../../navigation/useUnfinishedForm';
import { syncCovered } from '../syncCovered';
import { PaymentDatePickerField, PaymentMethodField, PaymentPlanFields } from './paymentFields';
import {
  amountOfPlan,
  dayOrTime,
  planErrors,
  planFields,
  planOf,
  type PlanValues,
  planValuesOf,
} from './planForm';
import { ReceivedPayment } from './ReceivedPayment';
import { getLatestPayment, latestDocument, usePaymentChange } from './usePaymentChange';

interface Values extends PlanValues {
  paymentMethod?: string;
  date: Date;
  notes: string;
}

/** Records what a client has paid already, or corrects such a record. */
export function ManageHistoricalPaymentScreen({
  navigation,
  route: {
    params: { invoice, payment },
  },
}: ScreenProps<'ManageHistoricalPaymentScreen'>) {
  const intl = useIntl();
  const { isBusy, run } = usePaymentChange(invoice.remoteId);

  const store = async (typed: Values) => {
    const latest = payment && (await getLatestPayment(payment));
    // The backend can only add to a document that it has.
    if (!payment) await syncCovered(invoice.remoteId);
    const { date, notes, paymentMethod, ...values } = latest
      ? form.typedOver(valuesOf(latest))
      : typed;
    const plan = planOf(values);
    // What came in stays what it is, however the total has changed since.
    const isSamePlan = isSame(plan, planOf(planValuesOf(intl, latest)));
    const amount =
      (isSamePlan ? latest?.amount : undefined) ?? amountOfPlan(latestDocument(invoice), plan);
    const record = { ...plan, method: paymentMethod, date, notes, amount };
    if (payment?.objectId) {
      await updateHistoricalPayment({ payment: { objectId: payment.objectId, ...record } });
    } else {
      forgetTyping();
      await addHistoricalPayment({ remoteInvoiceId: invoice.remoteId, payment: record });
    }
    void trackNavTap({
      action: payment ? 'payment-updated-historical' : 'payment-added-historical',
      amount,
      ...plan,
      date: dayOrTime(date),
    });
  };

  const valuesOf = (record?: RPayment): Values => ({
    ...planValuesOf(intl, record),
    paymentMethod: record?.method ?? undefined,
    date: record?.date ?? new Date(),
    notes: record?.notes ?? '',
  });
  const { form } = useRecordForm<RPayment, RPayment | undefined, Values>({
    navigation,
    type: RPayment,
    opened: payment,
    toValues: valuesOf,
    together: planFields,
    validate: values => planErrors(intl, values, null),
    async save(values) {
      const isOver = await run(() => store(values));
      void trackButtonTap({ action: 'proceed-record-payment' });
      return isOver;
    },
  });

  const forgetTyping = useUnfinishedForm(form, {
    documentId: invoice.remoteId,
    docType: invoice.docType as DocTypes,
    screen: 'ManageHistoricalPaymentScreen',
    paymentId: payment?.objectId ?? undefined,
  });

  if (payment && isPaidOnline(payment)) return <ReceivedPayment {...payment} />;
  return (
    <ScreenSafeBackground>
      <ScreenScrollView testID="manageHistoricalPaymentScreen">
        <Section>
          <PaymentPlanFields form={form} />
          <PaymentMethodField
            form={form}
            label={intl.formatMessage(invoiceMessages.paymentMethodLabelNew)}
            testID="paymentMethodButton"
          />
          <HorizontalSeparator />
          <PaymentDatePickerField
            form={form}
            name="date"
            label={invoiceMessages.dateLabel}
            testID="paymentDate"
          />
          <HorizontalSeparator />
          <MultilineFieldLarge
            form={form}
            name="notes"
            accessibilityLabel="Payment notes field"
            testID="paymentNotesField"
            placeholder={intl.formatMessage(invoiceMessages.paymentNotesPlaceholder)}
          />
        </Section>
      </ScreenScrollView>
      {isBusy ? <LoadingIndicatorPrompt /> : null}
    </ScreenSafeBackground>
  );
}
