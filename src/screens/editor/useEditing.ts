import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { loadPayments } from '../../backend/loadPayments';
import { PassingFeesType } from '../../domain/docTypes';
import { getAllClients } from '../../models/clients';
import type { RInvoiceItem } from '../../models/database';
import { getPaymentInstructions } from '../../models/settings';
import { takeUnfinishedForm } from '../../navigation/unfinishedForm';
import { paymentsStore } from '../../payments/accounts/paymentsStore';
import { openPayments, planPayments } from '../documents/payments/openPayments';
import { createChangeHandlers } from './changes';
import type { FormName, OpenDocument } from './forms';
import type { InvoiceScreenProps } from './InvoiceScreen';
import { openForm, reopenForm } from './openForm';

/** What a tap on each part of the document opens. */
function openers(document: OpenDocument, onInstructionsChanged: () => void) {
  const { editor, changes, navigate, goBack: onBack } = document;
  const open = (screen: FormName, partId?: string) => void openForm(document, screen, partId);
  return {
    open,
    // One function for all lines, so that a line draws again only when it changes.
    openItem: ({ remoteId }: RInvoiceItem) => open('InvoiceItemScreen', remoteId),

    openClient() {
      if (editor.invoice.client) open('InvoiceClientScreen');
      else if (getAllClients().length > 0) {
        navigate('ClientSelectionScreen', { onSelectClient: changes.onSelectClient });
      } else open('NewClientScreen');
    },

    openPayments: () => openPayments(document),
    planPayments: () => planPayments(document),

    openPaymentInstructions: () =>
      navigate('PaymentInstructionsScreen', { onSubmit: onInstructionsChanged, onBack }),

    openSignature: () =>
      navigate('InvoiceSignatureScreen', {
        docType: editor.docType,
        invoiceRemoteId: editor.invoice.remoteId,
        signature: editor.invoice.signature ?? '',
        onSave: changes.onSaveSignature,
        onDelete: changes.onDeleteSignature,
      }),
  };
}

/** Everything that happens on the Edit tab, made once for each open document. */
export function useEditing({ editor, navigation, handleOnboardStepComplete }: InvoiceScreenProps) {
  const intl = useIntl();
  const latest = useRef({ intl, handleOnboardStepComplete });
  latest.current = { intl, handleOnboardStepComplete };
  const [paymentInstructions, setPaymentInstructions] = useState(getPaymentInstructions);

  const [handlers] = useState(() => {
    const getIntl = () => latest.current.intl;
    const goBack = () => navigation.getParent()?.goBack();
    const changes = createChangeHandlers({
      editor,
      getIntl,
      goBack,
      setParams: params => navigation.setParams(params),
      completeGuideStep: () => latest.current.handleOnboardStepComplete?.(),
    });
    const document: OpenDocument = {
      editor,
      changes,
      getIntl,
      goBack,
      navigate: (...target) => navigation.navigate(...(target as never)),
    };
    const deleteItem = (item: RInvoiceItem) => void changes.onDeleteItem(item, false);
    const readInstructions = () => setPaymentInstructions(getPaymentInstructions());
    return { document, changes, deleteItem, ...openers(document, readInstructions) };
  });

  useEffect(() => {
    const unfinished = takeUnfinishedForm();
    if (unfinished) reopenForm(handlers.document, unfinished);
    void loadPayments(editor.invoice.remoteId);
    void offerSurcharge(editor.invoice.setting?.feesType);
    return () => navigation.setParams({ documentId: undefined, documentPaymentMethods: undefined });
  }, [editor, navigation, handlers]);

  return { ...handlers, paymentInstructions };
}

/** Accounts that pass their fees on may want to do so on every invoice. */
async function offerSurcharge(documentFeesType: number | null | undefined): Promise<void> {
  const { feesType, alwaysAddSurcharge } = getPaymentInstructions();
  if (feesType !== PassingFeesType.SURCHARGE || alwaysAddSurcharge || documentFeesType) return;
  if (!(await paymentsStore.getSurchargeConsent())) {
    await paymentsStore.handlePromptTriggerAction('open-invoice-editor');
  }
}
