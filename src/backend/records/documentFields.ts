import { removeNilProperties } from '../../domain/nilProperties';
import type { BackendDate } from '../../domain/universalInvoice';
import type { RInvoice } from '../../models/database/records';
import { documentFields } from '../../models/documents/documentFields';

/** Dates as the backend's JSON writes them, at any depth. */
function asJson(value: unknown): unknown {
  if (value instanceof Date)
    return { __type: 'Date', iso: value.toISOString() } satisfies BackendDate;
  if (Array.isArray(value)) return value.map(asJson);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, asJson(inner)]));
}

/** The JSON that a stored document would have as a new object of the backend. */
export function createParseInvoiceJsonFromRealmInvoice(
  document: Partial<RInvoice>,
): Record<string, unknown> {
  return asJson(removeNilProperties(documentFields(document))) as Record<string, unknown>;
}
