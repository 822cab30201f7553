import type { FormState } from '../../../components/form';
import { AsyncStorageKeys } from '../../../config/keys';
import type { DocTypes } from '../../../domain/docTypes';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { isSame } from '../../../models/layChanges';
import { navigateToInvoice } from '../../../navigation/navigationService';
import { keyValueStore } from '../../../platform/keyValue';
import { isOtherTabOpen, ownTab } from '../../../platform/otherTabs';
import type { ChangeHandlers } from '../changes';

/** The operations that a form hands its values to. */
export type FormChange = keyof Pick<
  ChangeHandlers,
  | 'onChangeInvoiceInfo'
  | 'onChangeCompany'
  | 'onSaveFirstClient'
  | 'onChangeClient'
  | 'onChangeItem'
  | 'onChangeDiscount'
  | 'onChangeTax'
  | 'onChangeDeposit'
  | 'onPutPayment'
  | 'onChangeNotes'
  | 'onChangePhoto'
>;

/** Whose form it is, and which operation takes its values. */
export interface FormOrigin {
  documentId: string;
  docType: DocTypes;
  change: FormChange;
  /** What the form held when the app or the session ended, if it is open once more. */
  typed?: object;
}

export type UnfinishedForm = FormOrigin & { typed: object };

/** The parameters of a screen whose form a document opens. */
export const withOrigin = <Params extends object>(params: Params, origin: FormOrigin): Params => ({
  ...params,
  origin,
});

/** A form is stored this long after a key was pressed, also while others follow, so that typing never waits for it. */
const delay = 300;

const keyOf = (tab: string) => `${AsyncStorageKeys.UNFINISHED_FORM}/${tab}`;

/** Whose form was stored last: an earlier one, whose screen is still sliding away, must not remove it. */
let stored: FormOrigin | undefined;

const store = (form: UnfinishedForm) =>
  keyValueStore.setItem(keyOf(ownTab()), JSON.stringify(form)).catch(() => undefined);
const remove = (tab: string) => keyValueStore.removeItem(keyOf(tab)).catch(() => undefined);

/**
 * Remembers what is typed into a form, whether it is valid yet or not, in case the app or the session ends before it
 * is submitted. It is forgotten only when that is asked for.
 */
export function keepUnfinishedForm(origin: FormOrigin, form: FormState) {
  // A form that is open once more is still remembered from before.
  if (origin.typed) stored = origin;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const keep = () => {
    clearTimeout(timer);
    timer = undefined;
    stored = origin;
    // A new picture is stored only with the form.
    const typed = { ...form.values, photoChanged: undefined };
    void store({ ...origin, typed });
  };
  // A phone's screen slides away for a while, and hears that the form has been submitted.
  let forgotten: object | undefined;
  const forget = () => {
    clearTimeout(timer);
    timer = undefined;
    forgotten = form.values;
    if (stored === origin) void remove(ownTab());
  };
  const stopListening = form.subscribe(() => {
    if (forgotten && isSame(form.values, forgotten)) return;
    // Typed and taken back again.
    if (!form.dirty) {
      forget();
      return;
    }
    timer ??= setTimeout(keep, delay);
  });
  /** Stores at once what was typed last: the app may end without another turn. */
  const keepNow = () => {
    if (timer) keep();
  };
  return {
    forget,
    keepNow,
    /** The form is closing. */
    stop() {
      stopListening();
      keepNow();
    },
  };
}

const withDates = (name: string, value: unknown) =>
  typeof value === 'string' && name === 'date' ? new Date(value) : value;

/** The form that this tab had open, or one of a tab that is gone. What another tab is at stays there. */
async function findUnfinishedForm(): Promise<UnfinishedForm | undefined> {
  const start = keyOf('');
  for (const key of await keyValueStore.getAllKeys()) {
    if (!key.startsWith(start)) continue;
    const tab = key.slice(start.length);
    if (await isOtherTabOpen(tab)) continue;
    const text = await keyValueStore.getItem(key);
    await remove(tab);
    if (text) return JSON.parse(text, withDates) as UnfinishedForm;
  }
  return undefined;
}

let waiting: UnfinishedForm | undefined;

/**
 * Opens the document again into whose form something was typed when the app or the session ended. Called when the
 * signed-in part of the app shows.
 */
export async function returnToUnfinishedForm(): Promise<void> {
  const form = await findUnfinishedForm();
  if (!form) return;
  const known = getInvoiceByRemoteId(form.documentId);
  if (known?.deleted) return;
  // From here on it is this tab's, also if that ends before the form shows.
  await store(form);
  waiting = form;
  navigateToInvoice(form.docType, known?.remoteId);
}

/** The form that the document just opened is to open in turn, once. */
export function takeUnfinishedForm(): UnfinishedForm | undefined {
  const form = waiting;
  waiting = undefined;
  return form;
}
