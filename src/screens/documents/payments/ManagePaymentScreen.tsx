import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import {
  addDeposit,
  addUpcomingPayment,
  markPaidDeposit,
  markPaidUpcomingPayment,
  updateDeposit,
  updateUpcomingPayment,
} from '../../../backend/paymentFunctions';
import { LoadingIndicatorPrompt } from '../../../components/banners';
import { ScreenSafeBackground, ScreenScrollView } from '../../../components/containers';
import { type FieldProps, TextField, unwatched } from '../../../components/form';
import { HorizontalSeparator, Section } from '../../../components/rows';
import { requiredError } from '../../../components/validators';
import { trackButtonTap, trackNavTap, trackScreenView } from '../../../diagnostics/trackEvent';
import { type DocTypes, PaymentTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';
import { RInvoice, RPayment, useRecord } from '../../../models/database';
import type { ScreenProps } from '../../../navigation/routes';
import { useRecordForm } from '../../../navigation/useRecordForm';
import { useUnfinishedForm } from '../../../navigation/useUnfinishedForm';
import { syncCovered } from '../syncCovered';
import { MarkPaidButton } from './MarkPaidButton';
import { PaymentDatePickerField, PaymentPlanFields } from './paymentFields';
import { choosePaymentMethod } from './paymentMethods';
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
  name: string;
  dueDate: Date | null;
}

/** What a planned payment is called. Only the backend names it. */
export const NameField = (props: FieldProps) => (
  <TextField {...props} editable={false} style={{ color: '#757575' }} />
);

/** Asks for a deposit or a later part of an invoice, changes that, or marks it paid. */
export function ManagePaymentScreen({ navigation, route }: ScreenProps<'ManagePaymentScreen'>) {
  const { invoice, payment, isDeposit = false } = route.params;
  const intl = useIntl();
  const { formatMessage } = intl;
  const { isBusy, run } = usePaymentChange(invoice.remoteId);
  // Another device may have changed the lines since this was opened.
  const { total } = useRecord(RInvoice, invoice.remoteId) ?? invoice;
  useEffect(() => {
    void trackScreenView({ action: 'manage-payment', isDeposit: route.params.isDeposit });
  });

  const add = async ({ name: label, dueDate, ...values }: Values) => {
    const plan = planOf(values);
    const added = { ...plan, label, remoteInvoiceId: invoice.remoteId };
    // The backend can only add to a document that it has.
    await syncCovered(invoice.remoteId);
    forgetTyping();
    if (isDeposit) await addDeposit(added);
    else await addUpcomingPayment({ ...added, dueDate: dueDate ?? undefined });
    void trackNavTap({ action: 'payment-added', isDeposit, ...plan, dueDate: dayOrTime(dueDate) });
  };
  const update = async (planned: RPayment): Promise<unknown> => {
    const latest = await getLatestPayment(planned);
    // Paid meanwhile: that must be neither changed nor paid once more.
    if (latest.date) return false;
    const { dueDate, ...values } = form.typedOver(valuesOf(latest));
    const changed = { objectId: planned.objectId, ...planOf(values) };
    return isDeposit
      ? updateDeposit(changed)
      : updateUpcomingPayment({ ...changed, dueDate: dueDate ?? undefined });
  };

  const valuesOf = (record?: RPayment): Values => ({
    ...planValuesOf(intl, record),
    name:
      record?.label ??
      formatMessage(isDeposit ? invoiceMessages.paymentDepositsTitle : invoiceMessages.payment),
    dueDate: record && !isDeposit ? (record.dueDate ?? null) : new Date(),
  });
  const { form } = useRecordForm<RPayment, RPayment | undefined, Values>({
    navigation,
    type: RPayment,
    opened: payment,
    toValues: valuesOf,
    together: planFields,
    validate: values => ({
      ...planErrors(intl, values, total ?? null),
      dueDate:
        isDeposit || values.dueDate
          ? undefined
          : requiredError(intl, formatMessage(invoiceMessages.dueDateLabel)),
    }),
    save: values => run(() => (payment ? update(payment) : add(values))),
  });

  const forgetTyping = useUnfinishedForm(form, {
    documentId: invoice.remoteId,
    docType: invoice.docType as DocTypes,
    screen: 'ManagePaymentScreen',
    paymentId: payment?.objectId ?? undefined,
    isDeposit,
  });

  const stored = useRecord(RPayment, payment?.remoteId ?? '');
  // What is being marked paid here just now closes the screen.
  const received = stored?.date && !isBusy ? stored : undefined;
  useEffect(() => {
    // Nothing of what was typed can be stored any more.
    if (received) unwatched(form).resetForm();
  }, [received, form]);

  const markPaid = async (planned: RPayment) => {
    const method = await choosePaymentMethod(intl);
    if (!method) return;
    const isOver = await run(async () => {
      const latest = await getLatestPayment(planned);
      if (latest.date) return false;
      const { dueDate, ...values } = form.typedOver(valuesOf(latest));
      const plan = planOf(values);
      const paymentType = isDeposit ? PaymentTypes.DEPOSIT : PaymentTypes.NONE;
      const amount = amountOfPlan(latestDocument(invoice), {
        ...latest,
        ...plan,
        paymentType,
      });
      const paid = { objectId: planned.objectId, method, ...plan, amount };
      if (isDeposit) await markPaidDeposit(paid);
      else await markPaidUpcomingPayment({ ...paid, dueDate: dueDate ?? undefined });
      void trackButtonTap({
        action: 'payment-marked-paid',
        isDeposit,
        ...plan,
        dueDate: dayOrTime(dueDate),
        amount,
      });
      return true;
    });
    if (isOver) navigation.goBack();
  };

  if (received) return <ReceivedPayment {...received} />;
  return (
    <ScreenSafeBackground>
      <ScreenScrollView testID="managePaymentScreen">
        <Section>
          <NameField
            form={form}
            name="name"
            label={formatMessage(invoiceMessages.paymentName)}
            placeholder={formatMessage(invoiceMessages.payment)}
            testID="label"
          />
          <HorizontalSeparator />
          <PaymentPlanFields form={form} />
          {isDeposit ? null : (
            <PaymentDatePickerField
              form={form}
              name="dueDate"
              label={invoiceMessages.dueDateLabel}
              testID="paymentDueDate"
            />
          )}
        </Section>
        {payment ? (
          <MarkPaidButton disabled={!form.isValid} onPress={() => void markPaid(payment)} />
        ) : null}
      </ScreenScrollView>
      {isBusy ? <LoadingIndicatorPrompt /> : null}
    </ScreenSafeBackground>
  );
}
