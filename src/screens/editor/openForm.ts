import type { RouteName, RouteParams } from '../../navigation/routes';
import {
  type DocumentForm,
  forgetUnfinishedForm,
  type Unfinished,
  withOrigin,
} from '../../navigation/unfinishedForm';
import { reopenEntry, reopenRecord } from '../documents/payments/openPayments';
import type { ChangeHandlers } from './changes';
import type { DocumentEditor } from './document/DocumentEditor';
import { type FormName, type FormRow, forms, type PartOf } from './forms';

export interface Opening {
  editor: DocumentEditor;
  changes: ChangeHandlers;
  navigate: <Name extends RouteName>(name: Name, params: RouteParams[Name]) => void;
  goBack: () => void;
}

type Change = (...values: unknown[]) => unknown;

function open(
  { editor, changes, navigate, goBack }: Opening,
  name: FormName,
  part?: unknown,
  typed?: object,
): void {
  const { docType, invoice } = editor;
  const { screen, params } = forms[name] as unknown as FormRow<RouteName, unknown>;
  const change = changes[name] as Change;
  const given = {
    ...params({ invoice, docType, changes }, part),
    // The form shows the document as it is now, so its change is one to that.
    onSubmit: (...values: unknown[]) => editor.changeSince(invoice, () => change(...values)),
    onBack: goBack,
  };
  const origin = { documentId: invoice.remoteId, docType, change: name, typed };
  navigate(screen, withOrigin(given, origin) as RouteParams[RouteName]);
}

/** Opens a form of the editor's table; one about a part of the document is given that part. */
export const openForm = <Name extends FormName>(
  opening: Opening,
  name: Name,
  ...[part]: undefined extends PartOf<Name> ? [] : [part: PartOf<Name>]
): void => open(opening, name, part);

type Reopen = (opening: Opening, form: Unfinished<DocumentForm>) => void;

const reopenEmail: Reopen = ({ navigate }, form) => {
  const { documentId: invoiceRemoteId, docType, emailType = '' } = form;
  navigate('InvoiceEmailScreen', withOrigin({ invoiceRemoteId, docType, emailType }, form));
};

/** Forms of the document that other screens open. */
const formsElsewhere: Partial<Record<string, Reopen>> = {
  sendEmail: reopenEmail,
  onPutPayment: reopenEntry,
  planPayment: reopenRecord,
  recordPayment: reopenRecord,
};

const isOwn = (change: string): change is FormName => change in forms;

/** Opens a form once more, as it was when the app or the session ended. */
export function reopenForm(opening: Opening, form: Unfinished<DocumentForm>): void {
  const { change, typed } = form;
  if (!isOwn(change)) {
    (formsElsewhere[change] ?? forgetUnfinishedForm)(opening, form);
    return;
  }
  const { findPart } = forms[change] as FormRow<RouteName, unknown>;
  const part = findPart?.(opening.editor.invoice, (typed as { remoteId?: string }).remoteId);
  if (findPart && !part) forgetUnfinishedForm();
  else open(opening, change, part, typed);
}
