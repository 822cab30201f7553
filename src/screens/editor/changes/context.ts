import type { IntlShape } from 'react-intl';
import { succeeds } from '../../../components/succeeds';
import type { RInvoiceSetting } from '../../../models/database';
import type { PaymentMethodRecord } from '../../../payments/accounts/paymentMethods';
import { uuid } from '../../../platform/uuid';
import type { DocumentEditor } from '../document/DocumentEditor';

/** What the Edit tab's route keeps of the open document. */
export interface EditRouteParams {
  documentPaymentMethods?: PaymentMethodRecord[];
  /** The document's id in the backend. */
  documentId?: string;
}

/** What the operations that change the open document work with. Everything is asked for when it is needed. */
export interface ChangeContext {
  editor: DocumentEditor;
  getIntl: () => IntlShape;
  /** Closes the screen above the editor. */
  goBack: () => void;
  setParams: (params: EditRouteParams) => void;
  /** Moves the first-invoice guide on, while it runs. */
  completeGuideStep: () => void;
}

/** Nobody waits for a save, but whoever types has to know when the phone has no room for it. The next one takes all along. */
export const save = ({ editor, getIntl }: ChangeContext): void =>
  void succeeds(editor.handleSave, getIntl());

/** For changes that can move an amount. */
export function recomputeAndSave(context: ChangeContext): void {
  context.editor.handleCalculateTotals();
  save(context);
}

/** Nothing given for a field clears it. */
export function mergeSetting(editor: DocumentEditor, fields: Partial<RInvoiceSetting>): void {
  const given = Object.entries(fields).map(([name, value]) => [name, value ?? null]);
  const setting = editor.invoice.setting ?? { remoteId: uuid() };
  editor.update({ setting: { ...setting, ...Object.fromEntries(given) } });
}
