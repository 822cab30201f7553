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
import { type FieldProps, TextField } from '../../../components/form';
import { HorizontalSeparator, Section } from '../../../components/rows';
import { requiredError } from '../../../components/validators';
import { trackButtonTap, trackNavTap, trackScreenView } from '../../../diagnostics/trackEvent';
import { type DocTypes, PaymentTypes } from '../../../domain/docTypes';
import { invoiceMessages } from '../../../i18n/messages';
import { invoiceToUniversalInvoice } from '../../../models/documents/totals';
import type { ScreenProps } from '../../../navigation/routes';
import { useScreenForm } from '../../../navigation/useScreenForm';
import { useUnfinishedForm } from '../../../navigation/useUnfinishedForm';
import { ensureInvoiceInSync } from '../../../seams/sync';
import { MarkPaidButton } from './MarkPaidButton';
import { PaymentDatePickerField, PaymentPlanFields } from './paymentFields';
import { choosePaymentMethod } from './paymentMethods';
import { amountOfPlan, planErrors, planOf, type PlanValues, planValuesOf } from './planForm';
import { usePaymentChange } from './usePaymentChange';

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
  useEffect(() => {
    void trackScreenView({ action: 'manage-payment', isDeposit: route.params.isDeposit });
  });

  const add = async ({ name: label, dueDate, ...values }: Values) => {
    const plan = planOf(values);
    const added = { ...plan, label, remoteInvoiceId: invoice.remoteId };
    // The backend can only add to a document that it has.
    await ensureInvoiceInSync(invoice.remoteId);
    forgetTyping();
    if (isDeposit) await addDeposit(added);
    else await addUpcomingPayment({ ...added, dueDate: dueDate ?? undefined });
    void trackNavTap({ action: 'payment-added', isDeposit, ...plan, dueDate });
  };
  const update = (objectId: string, { dueDate, ...values }: Values) => {
    const changed = { objectId, ...planOf(values) };
    return isDeposit
      ? updateDeposit(changed)
      : updateUpcomingPayment({ ...changed, dueDate: dueDate ?? undefined });
  };

  const form = useScreenForm<Values>({
    navigation,
    getInitialValues: () => ({
      ...planValuesOf(intl, payment),
      name:
        payment?.label ??
        formatMessage(isDeposit ? invoiceMessages.paymentDepositsTitle : invoiceMessages.payment),
      dueDate: payment && !isDeposit ? (payment.dueDate ?? null) : new Date(),
    }),
    validate: values => ({
      ...planErrors(intl, values, invoice.total ?? null),
      dueDate:
        isDeposit || values.dueDate
          ? undefined
          : requiredError(intl, formatMessage(invoiceMessages.dueDateLabel)),
    }),
    save: values => run(() => (payment?.objectId ? update(payment.objectId, values) : add(values))),
  });

  const forgetTyping = useUnfinishedForm(form, {
    documentId: invoice.remoteId,
    docType: invoice.docType as DocTypes,
    change: 'planPayment',
    paymentId: payment?.objectId ?? undefined,
    isDeposit,
  });

  const markPaid = async (objectId: string) => {
    const method = await choosePaymentMethod(intl);
    if (!method) return;
    const { dueDate, ...values } = form.values;
    const plan = planOf(values);
    const paymentType = isDeposit ? PaymentTypes.DEPOSIT : PaymentTypes.NONE;
    const amount = amountOfPlan(invoiceToUniversalInvoice(invoice), {
      ...payment,
      ...plan,
      paymentType,
    });
    const isOver = await run(async () => {
      const paid = { objectId, method, ...plan, amount };
      if (isDeposit) await markPaidDeposit(paid);
      else await markPaidUpcomingPayment({ ...paid, dueDate: dueDate ?? undefined });
      const event = { action: 'payment-marked-paid', isDeposit, ...plan, dueDate, amount };
      void trackButtonTap(event);
    });
    if (isOver) navigation.goBack();
  };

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
        {payment?.objectId ? (
          <MarkPaidButton
            disabled={!form.isValid}
            onPress={() => void markPaid(payment.objectId!)}
          />
        ) : null}
      </ScreenScrollView>
      {isBusy ? <LoadingIndicatorPrompt /> : null}
    </ScreenSafeBackground>
  );
}
