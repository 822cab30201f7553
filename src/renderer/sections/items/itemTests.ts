import { TaxTypes } from '../../../domain/docTypes';
import type { CalculationItem, UniversalInvoice } from '../../../domain/universalInvoice';

export const hasItemDiscounts = ({ items }: UniversalInvoice) =>
  items.some(({ discountRate }) => (discountRate ?? 0) > 0);

export const isQuantityRateShown = ({ setting }: UniversalInvoice) => !setting.hideQuantityRate;

export const hasItemTaxColumn = ({ setting, items }: UniversalInvoice) =>
  setting.taxType === TaxTypes.TAX_ITEM &&
  items.some(({ taxable, taxRate }) => taxable && (taxRate ?? 0) > 0);

export const hasItemDiscount = ({ discountRate }: CalculationItem) => Boolean(discountRate);

export const hasItemTax = ({ taxable, taxRate }: CalculationItem) => Boolean(taxable && taxRate);
