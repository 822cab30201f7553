import type { IntlShape } from 'react-intl';
import type { Form } from '../../components/form';
import { numberError, requiredError } from '../../components/validators';
import { TaxTypes } from '../../domain/docTypes';
import { SettingKeys } from '../../domain/settingKeys';
import { formatNumber, parseNumber } from '../../i18n/formatting';
import { invoiceMessages } from '../../i18n/messages';
import { getSetting, type SettingEntry, SettingType } from '../../models/settings';

/** One tax of a document, or of those to come. */
export interface Taxes {
  taxType?: number | null;
  taxLabel?: string | null;
  /** In percent. */
  taxRate?: number | null;
  taxInclusive?: boolean;
}

/** The same while it is edited. */
export interface TaxForm extends Taxes {
  taxRateString: string;
}

const RATE_PLACES = 3;

export const storedTaxes = (): Required<Taxes> => ({
  taxType: getSetting<number>(SettingKeys.TaxType) ?? TaxTypes.TAX_NONE,
  taxLabel: getSetting<string>(SettingKeys.TaxLabel) ?? '',
  taxRate: getSetting<number>(SettingKeys.TaxRate) ?? 0,
  taxInclusive: getSetting<boolean>(SettingKeys.TaxInclusive) ?? false,
});

export const taxFormOf = (intl: IntlShape, taxes: Taxes): TaxForm => ({
  ...taxes,
  taxRateString:
    taxes.taxRate === undefined || taxes.taxRate === null
      ? ''
      : formatNumber(intl, taxes.taxRate, RATE_PLACES),
});

export const hasRate = ({ taxType }: Taxes): boolean =>
  taxType === TaxTypes.TAX_SUBTOTAL || taxType === TaxTypes.TAX_DEDUCTED;

export function taxErrors(intl: IntlShape, form: TaxForm) {
  if (!hasRate(form)) return {};
  const labelField = intl.formatMessage(invoiceMessages.taxLabelLabel);
  const rateField = intl.formatMessage(invoiceMessages.taxRateLabel);
  const rateError = () => {
    if (!form.taxRateString) return requiredError(intl, rateField);
    return parseNumber(form.taxRateString) > 0 ? undefined : numberError(intl, rateField);
  };
  return {
    taxLabel: form.taxLabel?.trim() ? undefined : requiredError(intl, labelField),
    taxRateString: rateError(),
  };
}

/** What the form says. A rate that can't be read, which only a hidden field may hold, stays as it was. */
export function taxesFrom({ taxRateString, ...taxes }: TaxForm): Taxes {
  if (!taxRateString) return { ...taxes, taxRate: undefined };
  const taxRate = parseNumber(taxRateString, RATE_PLACES);
  return Number.isNaN(taxRate) ? taxes : { ...taxes, taxRate };
}

/**
 * The defaults with what was typed, if only for one document: an old one may still have last year's rate. Where that makes no
 * tax, such as for a kind that was chosen here and has no rate yet, they become all that the form says.
 */
export function taxesToCome(intl: IntlShape, { typedOver, values }: Form<TaxForm>): TaxForm {
  const taxes = typedOver(taxFormOf(intl, storedTaxes()));
  return Object.values(taxErrors(intl, taxes)).some(Boolean) ? values : taxes;
}

/** The defaults of new documents. An emptied label or rate leaves the stored one alone. */
export function taxSettings(form: TaxForm): SettingEntry[] {
  const { taxType, taxLabel, taxInclusive } = form;
  const entries: SettingEntry[] = [
    { name: SettingKeys.TaxType, value: taxType ?? TaxTypes.TAX_NONE },
    { name: SettingKeys.TaxInclusive, value: taxInclusive ?? false, type: SettingType.Bool },
  ];
  if (taxLabel)
    entries.push({ name: SettingKeys.TaxLabel, value: taxLabel, type: SettingType.Str });
  const rate = form.taxRateString ? parseNumber(form.taxRateString, RATE_PLACES) : Number.NaN;
  if (!Number.isNaN(rate))
    entries.push({ name: SettingKeys.TaxRate, value: rate, type: SettingType.Dec });
  return entries;
}
