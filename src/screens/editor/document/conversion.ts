import { runInAction } from 'mobx';
import type { IntlShape } from 'react-intl';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { DocTypes } from '../../../domain/docTypes';
import { SettingKeys } from '../../../domain/settingKeys';
import type { RInvoice } from '../../../models/database';
import { makeEstimateFromInvoice } from '../../../models/documents/makeEstimate';
import { makeInvoiceFromEstimate } from '../../../models/documents/makeInvoice';
import { deleteInvoice, saveInvoice } from '../../../models/documents/record';
import { getInvoiceNoSettingForDoctype, getSetting, setSetting } from '../../../models/settings';
import { getPlatform } from '../../../platform/platformHelpers';
import type { DocumentEditor } from './DocumentEditor';

/**
 * Turns the open document into one of the other kind and closes it. The new one is stored first: if
 * anything fails, the open document stays as it was and the new one goes again. Resolves to nothing
 * while another conversion runs.
 */
export async function convertDocument(
  editor: DocumentEditor,
  intl: IntlShape,
): Promise<RInvoice | undefined> {
  if (editor.isLoading || editor.isClosed) return undefined;
  setLoading(editor, true);
  let created: RInvoice | undefined;
  let isMarked = false;
  const source = editor.invoice;
  try {
    if (editor.docType === DocTypes.DOCTYPE_ESTIMATE) {
      created = await saveInvoice(await makeInvoiceFromEstimate(source, intl));
      // An accepted estimate is done with, but stays.
      editor.updateSetting({ fullyPaid: true });
    } else {
      created = await saveInvoice(await makeEstimateFromInvoice(source, intl));
      editor.update({ deleted: true });
    }
    await editor.handleSave();
    isMarked = true;
    editor.isClosed = true;
    const { docType, invoiceNo } = created;
    if (invoiceNo) await setSetting(getInvoiceNoSettingForDoctype(docType), invoiceNo);
    reportNewDocument(docType);
    return created;
  } catch (error) {
    editor.isClosed = false;
    editor.update({ deleted: source.deleted, setting: source.setting });
    if (created) await deleteInvoice(created).catch(() => undefined);
    if (isMarked) await editor.handleSave().catch(() => undefined);
    throw error;
  } finally {
    setLoading(editor, false);
  }
}

const setLoading = (editor: DocumentEditor, isLoading: boolean) =>
  runInAction(() => {
    editor.isLoading = isLoading;
  });

function reportNewDocument(docType: number): void {
  void trackEvent({
    name: 'invoice-create',
    meta: {
      'doc-type': docType,
      platform: getPlatform(),
      template: getSetting(SettingKeys.ThemeTemplate) ?? 1,
      color: getSetting(SettingKeys.ThemeColor),
    },
  });
}
