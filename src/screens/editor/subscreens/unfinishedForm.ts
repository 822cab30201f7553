import type { FormState } from '../../../components/form';
import { keyValueStore } from '../../../platform/keyValue';
import { AsyncStorageKeys } from '../../../config/keys';
import type { DocTypes } from '../../../domain/docTypes';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { staticIntl } from '../../../i18n/staticIntl';
import { type ChangeHandlers, createChangeHandlers } from '../changes';
import { DocumentEditor } from '../document/DocumentEditor';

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
}

/** The parameters of a screen whose form a document opens. */
export const withOrigin = <Params extends object>(params: Params, origin: FormOrigin): Params => ({
  ...params,
  origin,
});

/** A form is stored this long after a key was pressed, so that typing never waits for it. */
const delay = 300;

/** Whose form was stored last: an earlier one, whose screen is still sliding away, must not remove it. */
let stored: FormOrigin | undefined;

const forget = () =>
  void keyValueStore.removeItem(AsyncStorageKeys.UNFINISHED_FORM).catch(() => undefined);

/**
 * Remembers what is typed into a form, in case the app ends before it is left. The form is left when the
 * answer is called.
 */
export function keepUnfinishedForm(
  origin: FormOrigin,
  form: FormState,
  getResult: () => unknown[],
): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const forgetOwn = () => {
    clearTimeout(timer);
    if (stored === origin) forget();
  };
  const stopListening = form.subscribe(() => {
    // Typed and taken back again.
    if (!form.dirty) forgetOwn();
    if (!form.dirty || !form.isValid) return;
    clearTimeout(timer);
    timer = setTimeout(() => {
      // What was typed since may be half a number; the last whole copy is kept then.
      if (!form.isValid) return;
      stored = origin;
      const text = JSON.stringify({ ...origin, result: getResult() });
      void keyValueStore.setItem(AsyncStorageKeys.UNFINISHED_FORM, text).catch(() => undefined);
    }, delay);
  });
  return () => {
    stopListening();
    forgetOwn();
  };
}

const dates = ['date', 'updated', 'updatedAt'];
const withDates = (name: string, value: unknown) =>
  typeof value === 'string' && dates.includes(name) ? new Date(value) : value;

/**
 * Puts into its document what was typed into a form that was open when the app ended. Called once
 * after the start, when the user is signed in.
 */
export async function recoverUnfinishedForm(): Promise<void> {
  const text = await keyValueStore.getItem(AsyncStorageKeys.UNFINISHED_FORM);
  if (!text) return;
  forget();
  const { documentId, docType, change, result } = JSON.parse(text, withDates) as FormOrigin & {
    result: unknown[];
  };
  const known = getInvoiceByRemoteId(documentId);
  if (known?.deleted) return;
  const editor = new DocumentEditor({ docType, id: known?.remoteId });
  // The form may still be open in another browser tab: both must write the same document.
  if (!known) editor.update({ remoteId: documentId });
  const handlers = createChangeHandlers({
    editor,
    getIntl: () => staticIntl,
    goBack: () => undefined,
    completeGuideStep: () => undefined,
    getParams: () => ({}),
    setParams: () => undefined,
  });
  await (handlers[change] as (...values: unknown[]) => unknown)(...result);
  await editor.settled();
}
