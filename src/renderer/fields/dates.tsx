import { dateToString } from '../../domain/dateTexts';
import { DocTypes, InvoiceTermTypes } from '../../domain/docTypes';
import type { UniversalInvoice } from '../../domain/universalInvoice';
import { getDueDate } from '../../domain/calculation';
import { useDictionary, useInvoice } from '../drawing';
import { useLabels } from '../labels';
import { DateText } from './DateText';
import { LabelledField } from './LabelledField';

const isAbsent = (value: unknown): value is null | undefined =>
  value === null || value === undefined;

export const isDueOnReceipt = ({ setting }: UniversalInvoice): boolean =>
  setting.termsDay === InvoiceTermTypes.DUE_ON_RECEIPT ||
  (isAbsent(setting.termsDay) && !setting.dueDate);

export const isDueDateHidden = ({ meta, setting }: UniversalInvoice): boolean =>
  meta.docType === DocTypes.DOCTYPE_ESTIMATE ||
  setting.termsDay === InvoiceTermTypes.NONE ||
  (setting.termsDay === InvoiceTermTypes.CUSTOM && isAbsent(setting.dueDate));

export function InvoiceDateField() {
  const { invoiceDate } = useInvoice().setting;
  const { getLabel, labels } = useLabels();
  if (!invoiceDate) return null;
  return (
    <LabelledField name="invoice-date" label={getLabel(labels.invoice.date)}>
      <DateText dateString={invoiceDate} data-selector="invoice-date-value" />
    </LabelledField>
  );
}

/** The stored due day, else the day that the terms give: a calendar day as well. */
function dueDayOf({ setting }: UniversalInvoice): string | undefined {
  if (setting.dueDate || isAbsent(setting.termsDay)) return setting.dueDate ?? undefined;
  const due = getDueDate(setting.invoiceDate, setting.termsDay);
  return Number.isNaN(due.getTime()) ? undefined : dateToString(due);
}

export function DueDateValue() {
  const invoice = useInvoice();
  const { dueOnReceipt } = useDictionary();
  return isDueOnReceipt(invoice) ? (
    <span data-selector="invoice-due-value">{dueOnReceipt}</span>
  ) : (
    <DateText dateString={dueDayOf(invoice)} data-selector="invoice-due-value" />
  );
}

export function DueDateField() {
  const invoice = useInvoice();
  const { getLabel, labels } = useLabels();
  if (isDueDateHidden(invoice)) return null;
  return (
    <LabelledField
      name="invoice-due"
      label={getLabel(isDueOnReceipt(invoice) ? labels.invoice.due : labels.invoice.dueDate)}
    >
      <DueDateValue />
    </LabelledField>
  );
}
