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

let origin: Origin | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

/** Says whose form is about to open. */
export function beginForm(opened: Origin): void {
  origin = opened;
}

/** Remembers what was typed, in case the app ends before the form is left. */
export function keepUnfinishedForm(getResult: () => unknown[]): void {
  const from = origin;
  clearTimeout(timer);
  if (!from) return;
  timer = setTimeout(() => {
    const text = JSON.stringify({ ...from, result: getResult() });
    void keyValueStore.setItem(AsyncStorageKeys.UNFINISHED_FORM, text).catch(() => undefined);
  }, delay);
}

/** The form was left. */
export function endForm(): void {
  origin = undefined;
  forgetUnfinishedForm();
}

export function forgetUnfinishedForm(): void {
  clearTimeout(timer);
  void keyValueStore.removeItem(AsyncStorageKeys.UNFINISHED_FORM).catch(() => undefined);
}

/**
 * Puts into its document what was typed into a form that was open when the app ended. Called once
 * after the start, when the user is signed in.
 */
export async function recoverUnfinishedForm(): Promise<void> {
  const text = await keyValueStore.getItem(AsyncStorageKeys.UNFINISHED_FORM);
  if (!text) return;
  forgetUnfinishedForm();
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
