import { DocTypes, SettingKeys, settingValueFields } from '../domain';
import { requestSync } from '../seams/sync';
import { foldText } from './database/foldText';
import { and, eq, isIn, RInvoice, RSetting, realm } from './database';

export const SettingType = { Str: 'str', Bool: 'bool', Dec: 'dec', Num: 'num' } as const;
export type SettingType = (typeof SettingType)[keyof typeof SettingType];

export type SettingValue = string | number | boolean;

export interface SettingEntry {
  name: string;
  value: SettingValue | null | undefined;
  type?: SettingType;
}

/** What the number forms accept: letters, then digits. */
export const invoiceNumberRegex = /^[A-Za-z]*[0-9]+$/;

function valueOf(setting: RSetting): SettingValue | undefined {
  const field = settingValueFields[setting.type as SettingType];
  return field && (setting[field] ?? undefined);
}

/** The setting's value; nothing when it was never written. The caller names the type it was written with. */
export function getSetting<T extends SettingValue = SettingValue>(name: string): T | undefined {
  const setting = realm().get(RSetting, name);
  return setting && !setting.deleted ? (valueOf(setting) as T | undefined) : undefined;
}

function naturalType(value: unknown): SettingType {
  if (typeof value === 'string') return SettingType.Str;
  if (typeof value === 'boolean') return SettingType.Bool;
  if (typeof value === 'number' && Number.isFinite(value)) {
    return Number.isInteger(value) ? SettingType.Num : SettingType.Dec;
  }
  throw new TypeError('A setting holds a text, a boolean or a number');
}

/** The wanted type where it can hold the value: a whole number fits "dec", while 5.5 would be cut in "num". */
function typeFor(value: SettingValue, wanted: string | undefined): SettingType {
  const natural = naturalType(value);
  return wanted === SettingType.Dec && natural === SettingType.Num ? SettingType.Dec : natural;
}

/** Belongs to the transaction around it, if there is one; the caller asks for the sync. */
export function writeSetting({ name, value, type }: SettingEntry): RSetting | null {
  if (value === null || value === undefined) return null;
  return realm().write(writer => {
    const fitting = typeFor(value, type ?? realm().get(RSetting, name)?.type);
    return writer.upsert(RSetting, {
      remoteId: name,
      deleted: false,
      updated: new Date(),
      type: fitting,
      valStr: null,
      valBool: null,
      valDec: null,
      valNum: null,
      [settingValueFields[fitting]]: value,
    });
  });
}

/** Writes nothing for an empty value. */
export async function setSetting(
  name: string,
  value: SettingEntry['value'],
  type?: SettingType,
): Promise<RSetting | null> {
  const stored = writeSetting({ name, value, type });
  requestSync();
  return stored;
}

/** Writes the entries one by one: one that fails doesn't stop the others, but the promise then rejects. */
export async function setSettings(entries: readonly SettingEntry[]): Promise<(RSetting | null)[]> {
  const outcomes = await Promise.allSettled(entries.map(async entry => writeSetting(entry)));
  const results = outcomes.map(outcome => {
    if (outcome.status === 'rejected') throw outcome.reason;
    return outcome.value;
  });
  requestSync();
  return results;
}

/** For forms: writes only what is new. The rest may be about to come newer from another device that is offline. */
export const saveChangedSettings: typeof setSettings = entries =>
  // Forms show a setting that was never written as empty.
  setSettings(entries.filter(({ name, value }) => (getSetting(name) || null) !== (value || null)));

export const getAllSettings = (): Record<string, SettingValue | undefined> =>
  Object.fromEntries(
    getSettingsRealmResults().map(setting => [setting.remoteId, valueOf(setting)]),
  );

/** For screens that follow one setting. */
export const getSettingRealmResults = (name: string) =>
  getSettingsRealmResults().filtered(eq('remoteId', name));

export const getSettingsRealmResults = () => realm().all(RSetting).filtered(eq('deleted', false));

export const getInvoiceNoSettingForDoctype = (docType: number) =>
  docType === DocTypes.DOCTYPE_ESTIMATE ? SettingKeys.EstimateLastNo : SettingKeys.InvoiceLastNo;

/** The number after `last`: its digits, wherever they stand, count up as one number. */
export function nextNumber(last: string): string {
  const digits = last.replace(/[^0-9]/g, '');
  // Accounting systems use numbers longer than a JavaScript number is exact.
  const next = String(BigInt(digits || '0') + 1n).padStart(digits.length, '0');
  return last.replace(/[0-9]/g, '') + next;
}

const NUMBERS_AT_ONCE = 100;

/**
 * The next document number. It advances only when the caller stores it. Another device, offline at the time, may have
 * used some of the numbers that follow the last one.
 */
export function incrementLastInvoiceNo(docType: number = DocTypes.DOCTYPE_INVOICE): string {
  const first = docType === DocTypes.DOCTYPE_ESTIMATE ? 'EST0000' : 'INV0000';
  const documents = realm()
    .all(RInvoice)
    .filtered(and(eq('deleted', false), eq('docType', docType)));
  let last = getSetting<string>(getInvoiceNoSettingForDoctype(docType)) || first;
  for (;;) {
    // Many at once: whoever began to count anew may have thousands of documents ahead.
    const next = Array.from({ length: NUMBERS_AT_ONCE }, () => (last = nextNumber(last)));
    const taken = documents.filtered(isIn('invoiceNo', next.map(foldText))).toArray();
    const used = new Set(taken.map(({ invoiceNo }) => foldText(invoiceNo ?? '')));
    const free = next.find(number => !used.has(foldText(number)));
    if (free) return free;
  }
}

export interface PaymentInstructions {
  paypalEmail: string;
  cheque: string;
  bank: string;
  other: string;
  qrCodeEnabled: boolean;
  feesType?: number;
  alwaysAddSurcharge?: boolean;
}

export function getPaymentInstructions(): PaymentInstructions {
  const text = (name: string) => getSetting<string>(name) || '';
  const instructions: PaymentInstructions = {
    paypalEmail: text(SettingKeys.PaymentPaypalEmail),
    cheque: text(SettingKeys.PaymentCheque),
    bank: text(SettingKeys.PaymentBank),
    other: text(SettingKeys.PaymentOther),
    qrCodeEnabled: getSetting<boolean>(SettingKeys.PaymentQRCodeEnabled) ?? false,
  };
  const feesType = getSetting<number>(SettingKeys.PaymentFeesType);
  if (feesType === undefined) return instructions;
  instructions.feesType = feesType;
  const alwaysAdd = getSetting<boolean>(SettingKeys.PaymentAlwaysAddSurcharge);
  if (alwaysAdd !== undefined) instructions.alwaysAddSurcharge = alwaysAdd;
  return instructions;
}
