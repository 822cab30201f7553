import type { FormState } from '../../../components/form';
import { keyValueStore } from '../../../config/keyValue';
import { AsyncStorageKeys } from '../../../config/keys';
import type { DocTypes } from '../../../i18n/constants/docTypes';
import { getInvoiceByRemoteId } from '../../../models/documents/record';
import { staticIntl } from '../../../i18n/staticIntl';
import { type ChangeHandlers, createChangeHandlers } from '../changes';
import { DocumentEditor } from '../document/DocumentEditor';

/** The operations that a form hands its values to. */
export type FormChange = keyof Pick<
  ChangeHandlers,
  | 'onChangeInvoiceInfo'
  | 'onChangeClient'
  | 'onChangeItem'
  | 'onChangeDiscount'
  | 'onChangeDeposit'
  | 'onChangeNotes'
  | 'onChangePhoto'
>;

interface Origin {
  documentId: string;
  docType: DocTypes;
  change: FormChange;
}

/** A form is stored this long after a key was pressed, so that typing never waits for it. */
const delay = 300;

let opening: Origin | undefined;
/** Whose form was stored last: an earlier one, whose screen is still sliding away, must not remove it. */
let stored: Origin | undefined;

/** Says whose form is about to open. */
export function beginForm(opened: Origin): void {
  opening = opened;
}

const forget = () =>
  void keyValueStore.removeItem(AsyncStorageKeys.UNFINISHED_FORM).catch(() => undefined);

/**
 * Remembers what is typed into the form that was just opened, in case the app ends before it is left.
 * The form is left when the answer is called.
 */
export function keepUnfinishedForm(form: FormState, getResult: () => unknown[]): () => void {
  const origin = opening;
  if (!origin) return () => undefined;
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

/**
 * Puts into its document what was typed into a form that was open when the app ended. Called once
 * after the start, when the user is signed in.
 */
export async function recoverUnfinishedForm(): Promise<void> {
  const text = await keyValueStore.getItem(AsyncStorageKeys.UNFINISHED_FORM);
  if (!text) return;
  forget();
  const { documentId, docType, change, result } = JSON.parse(text) as Origin & {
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
