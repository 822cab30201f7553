import { Keyboard } from 'react-native';
import { vi } from 'vitest';
import { alertQueue } from '../../components/dialogs/alertQueue';
import { DocTypes } from '../../domain/docTypes';
import { staticIntl } from '../../i18n/staticIntl';
import type { RInvoiceItem } from '../../models/database';
import { defaultInvoiceItem, getInvoiceByRemoteId } from '../../models/documents/record';
import { createChangeHandlers, type EditRouteParams } from './changes';
import { DocumentEditor } from './document/DocumentEditor';

export const line = (
  code: string,
  rate: number,
  more: Partial<RInvoiceItem> = {},
): RInvoiceItem => ({
  ...defaultInvoiceItem(),
  code,
  rate,
  quantity: 1,
  ...more,
});

/** An open document with everything that the Edit tab can do to it. */
export function openEditor(docType: DocTypes = DocTypes.DOCTYPE_INVOICE, id?: string) {
  // There is no page to take a focus from.
  vi.spyOn(Keyboard, 'dismiss').mockReturnValue(undefined);
  const editor = new DocumentEditor({ docType, id });
  let params: EditRouteParams = {};
  const goBack = vi.fn<() => void>();
  const completeGuideStep = vi.fn<() => void>();
  const changes = createChangeHandlers({
    editor,
    getIntl: () => staticIntl,
    goBack,
    completeGuideStep,
    setParams: more => {
      params = { ...params, ...more };
    },
  });
  return {
    editor,
    changes,
    goBack,
    completeGuideStep,
    getParams: () => params,
    stored: () => getInvoiceByRemoteId(editor.invoice.remoteId),
  };
}

/** Presses a button of the alert that is showing, and gives the alert's text. */
export async function answerAlert(button: string): Promise<string> {
  await vi.waitFor(() => {
    if (!alertQueue.current()) throw new Error('No alert is showing');
  });
  const { request, answer } = alertQueue.current()!;
  const chosen = request.buttons?.find(({ text }) => text === button);
  if (!chosen) throw new Error(`No button "${button}"`);
  answer(chosen);
  return request.message ?? '';
}
