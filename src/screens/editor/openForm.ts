import {
  type DocumentForm,
  forgetUnfinishedForm,
  type Unfinished,
  withOrigin,
} from '../../navigation/unfinishedForm';
import { type FormName, forms, formsOfOtherScreens, type OpenDocument } from './forms';

/**
 * Opens a form with what the document says now, and hands its values to the document. `typed` is what the form held
 * when the app or the session ended. Gives false when the part that it is about is gone.
 */
export function openForm(
  document: OpenDocument,
  screen: FormName,
  partId?: string,
  typed?: object,
): boolean {
  const { editor, goBack: onBack, navigate } = document;
  const { docType, invoice } = editor;
  const form = forms[screen];
  const params = form.params(document, partId);
  if (!params) return false;
  const change = form.change(document) as (...values: never[]) => unknown;
  // The form shows the document as it is now, so its change is one to that.
  const onSubmit = (...values: never[]) => editor.changeSince(invoice, () => change(...values));
  const origin = { documentId: invoice.remoteId, docType, screen, typed };
  navigate(screen, withOrigin({ ...params, onSubmit, onBack }, origin) as never);
  return true;
}

/** Opens a form once more, as it was when the app or the session ended. */
export function reopenForm(document: OpenDocument, form: Unfinished<DocumentForm>): void {
  const { screen, typed } = form;
  const reopen = formsOfOtherScreens[screen];
  if (reopen) {
    reopen(document, form);
    return;
  }
  const { remoteId } = typed as { remoteId?: string };
  const isOpen = screen in forms && openForm(document, screen as FormName, remoteId, typed);
  if (!isOpen) forgetUnfinishedForm();
}
