import type { NavigationProp } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import type { ScrollView } from 'react-native';
import { FabFooterSpacer, ScreenBackground, ScreenScrollView } from '../../components/containers';
import { HorizontalSeparator, Section } from '../../components/rows';
import { isPaymentsEnabledFlagEnabled } from '../../diagnostics/flags';
import { trackEvent } from '../../diagnostics/trackEvent';
import { DocTypes, PassingFeesType } from '../../domain/docTypes';
import { invoiceMessages } from '../../i18n/messages';
import type { RInvoiceItem } from '../../models/database';
import { getAllClients } from '../../models/clients';
import { loadPayments } from '../../backend/loadPayments';
import { calculate } from '../../models/documents/totals';
import { getPaymentInstructions } from '../../models/settings';
import { navigateToInvoice } from '../../navigation/navigationService';
import type { RouteParams } from '../../navigation/routes';
import { paymentsStore } from '../../payments/accounts/paymentsStore';
import {
  hasPaymentScheduling,
  openPayments,
  openPaymentScheduling,
} from '../documents/payments/openPayments';
import { PaymentSchedulingSection } from '../documents/payments/paymentSections';
import { VersionHistoryBanner } from '../documents/versions/VersionHistoryBanner';
import { BannerWrapper } from '../growth/BannerWrapper';
import { AcornFinancingSection } from '../growth/financing/AcornFinancingSection';
import { InvoicePaymentsDepositSection } from '../payments/document/InvoicePaymentsDepositSection';
import { InvoicePaymentsPassingFeesSection } from '../payments/document/InvoicePaymentsPassingFeesSection';
import { InvoicePaymentsSection } from '../payments/document/InvoicePaymentsSection';
import { InvoicePaymentsStoreWrapper } from '../payments/document/InvoicePaymentsStoreWrapper';
import { createChangeHandlers } from './changes';
import { EmailType } from '../../delivery/emailType';
import { type Opening, openForm, reopenForm } from './openForm';
import type { DocumentScreenProps } from './screenProps';
import {
  InvoiceClientComponent,
  InvoiceHeadSection,
  InvoiceNotes,
  InvoicePaymentButtons,
  InvoicePaymentInstructions,
  InvoicePaymentReminder,
  InvoicePhotosSection,
  InvoiceSignature,
  InvoiceTotalsSection,
  MakeInvoiceButton,
} from './sections';
import { EstimateSignedSection } from './sections/EstimateSignedSection';
import { canBeReminded } from './sections/InvoicePaymentReminder';
import { InvoiceItemSection } from './sections/InvoiceItemSection';
import { RequestReview } from './sections/RequestReview';
import { type ScrollArea, ScrollAreaProvider } from './sections/ScrollArea';
import { TourScreenOverlay } from './sections/TourScreenOverlay';
import { invoiceTourStyle } from './sections/tour';
import { takeUnfinishedForm } from '../../navigation/unfinishedForm';

interface InvoiceScreenProps extends DocumentScreenProps {
  navigation: NavigationProp<RouteParams, 'Edit'>;
}

/** Everything that happens on the Edit tab, made once for each open document. */
function useEditing({ editor, navigation, handleOnboardStepComplete }: InvoiceScreenProps) {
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
    const opening: Opening = {
      editor,
      changes,
      goBack,
      navigate: (...target) => navigation.navigate(...(target as never)),
    };
    // One function for all lines, so that a line draws again only when it changes.
    const openItem = (item: RInvoiceItem) => openForm(opening, 'onChangeItem', item);
    const deleteItem = (item: RInvoiceItem) => void changes.onDeleteItem(item, false);
    return { changes, opening, openItem, deleteItem };
  });

  useEffect(() => {
    const unfinished = takeUnfinishedForm();
    if (unfinished) reopenForm(handlers.opening, unfinished);
    void loadPayments(editor.invoice.remoteId);
    void offerSurcharge(editor.invoice.setting?.feesType);
    return () => navigation.setParams({ documentId: undefined, documentPaymentMethods: undefined });
  }, [editor, navigation, handlers]);

  const openPaymentInstructions = () =>
    handlers.opening.navigate('PaymentInstructionsScreen', {
      onSubmit: () => setPaymentInstructions(getPaymentInstructions()),
      onBack: handlers.opening.goBack,
    });
  return { ...handlers, paymentInstructions, openPaymentInstructions };
}

/** The document's client, or the way to one. */
function openClient(opening: Opening): void {
  const { editor, changes, navigate } = opening;
  const { client } = editor.invoice;
  if (client) openForm(opening, 'onChangeClient', client);
  else if (getAllClients().length > 0) {
    navigate('ClientSelectionScreen', { onSelectClient: changes.onSelectClient });
  } else openForm(opening, 'onSaveFirstClient');
}

function openSignature({ editor, changes, navigate }: Opening): void {
  const { docType, invoice } = editor;
  navigate('InvoiceSignatureScreen', {
    docType,
    invoiceRemoteId: invoice.remoteId,
    signature: invoice.signature ?? '',
    onSave: changes.onSaveSignature,
    onDelete: changes.onDeleteSignature,
  });
}

/** Accounts that pass their fees on may want to do so on every invoice. */
async function offerSurcharge(documentFeesType: number | null | undefined): Promise<void> {
  const { feesType, alwaysAddSurcharge } = getPaymentInstructions();
  if (feesType !== PassingFeesType.SURCHARGE || alwaysAddSurcharge || documentFeesType) return;
  if (!(await paymentsStore.getSurchargeConsent())) {
    await paymentsStore.handlePromptTriggerAction('open-invoice-editor');
  }
}

/** The Edit tab: the document as one column of sections. */
export const InvoiceScreen = observer((props: InvoiceScreenProps) => {
  const { invoice, editor, docType, onboardStep, handleOnboardStepComplete } = props;
  const intl = useIntl();
  const editing = useEditing(props);
  const { changes, opening } = editing;
  const amounts = calculate(invoice);
  const { setting } = invoice;
  const isInvoice = docType === DocTypes.DOCTYPE_INVOICE;
  const onboardOrigin = isInvoice ? 'mobile-invoice-editor' : 'mobile-estimate-editor';

  // A step that is over before the tab shows must still be reported, though never while drawing.
  useEffect(() => {
    if (handleOnboardStepComplete && !onboardStep) handleOnboardStepComplete();
  }, [handleOnboardStepComplete, onboardStep]);

  const view = useRef<ComponentRef<typeof ScrollView>>(null);
  const offset = useRef(0);
  const [area] = useState<ScrollArea>({ view, offset });

  return (
    <ScreenBackground>
      <ScrollAreaProvider value={area}>
        <ScreenScrollView
          ref={view}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => {
            offset.current = nativeEvent.contentOffset.y;
          }}
        >
          <BannerWrapper
            isConvertedDocType={props.convertedDocType}
            oldDocId={props.convertedDocId}
            newDocId={invoice.invoiceNo}
          />
          <VersionHistoryBanner
            docType={docType}
            invoiceRemoteId={invoice.remoteId}
            scrollViewRef={view}
          />
          <InvoicePaymentsStoreWrapper
            onboardOrigin={onboardOrigin}
            setInvoiceFeesType={changes.setInvoiceFeesType}
          />
          <TourScreenOverlay onboardStep={onboardStep} />
          {canBeReminded(invoice, amounts) && props.handleEmail ? (
            <InvoicePaymentReminder
              invoice={invoice}
              sendLabel={intl.formatMessage(invoiceMessages.sendReminder)}
              onPress={() => {
                void props.handleEmail?.(EmailType.Reminder);
                void trackEvent({ name: 'send-reminder-button-clicked' });
              }}
            />
          ) : null}
          {!isInvoice && setting?.estimateSignedAt ? (
            <EstimateSignedSection
              estimateSignedAt={setting.estimateSignedAt}
              onPress={() => void props.makeInvoice()}
            />
          ) : null}
          <InvoiceHeadSection
            invoice={invoice}
            onPressInvoiceInfo={() => openForm(opening, 'onChangeInvoiceInfo')}
            onPressBusinessInfo={() => openForm(opening, 'onChangeCompany')}
          />
          <Section style={invoiceTourStyle(onboardStep, ['tour-client-info'])}>
            <InvoiceClientComponent client={invoice.client} onPress={() => openClient(opening)} />
          </Section>
          <InvoiceItemSection
            invoice={invoice}
            amounts={amounts}
            onboardStep={onboardStep}
            onItemPress={editing.openItem}
            onItemDelete={editing.deleteItem}
            onSaveItemOrder={changes.onSaveItemOrder}
          />
          <InvoiceTotalsSection
            invoice={invoice}
            amounts={amounts}
            docType={docType}
            onDiscountPress={() => openForm(opening, 'onChangeDiscount')}
            onTaxPress={() => openForm(opening, 'onChangeTax')}
            onPaymentsPress={() => openPayments(opening)}
          />
          {hasPaymentScheduling(editor) ? (
            <PaymentSchedulingSection onPress={() => openPaymentScheduling(opening, intl)} />
          ) : null}
          {isPaymentsEnabledFlagEnabled() && paymentsStore.isAnyPaymentsProviderEligible ? (
            <InvoicePaymentsSection
              onboardOrigin={onboardOrigin}
              invoiceRemoteId={invoice.remoteId}
              navigateBackToInvoice={() => navigateToInvoice(docType, invoice.remoteId)}
              saveInvoice={editor.handleSave}
              providerMap={{
                stripe: {
                  isSuppressed: setting?.stripePaymentSuppressed,
                  updateSuppressedState: changes.onUpdateStripePaymentSuppressed,
                  updateSuppressedStateAndPaymentMethods:
                    changes.onUpdateStripePaymentSuppressedAndPaymentMethods,
                },
                paypal: {
                  isSuppressed: setting?.paymentSuppressed,
                  updateSuppressedState: changes.onUpdatePaypalPaymentSuppressed,
                  updateSuppressedStateAndPaymentMethods:
                    changes.onUpdatePaypalPaymentSuppressedAndPaymentMethods,
                },
              }}
            />
          ) : null}
          {isInvoice ? null : (
            <AcornFinancingSection
              acornFinancing={setting?.acornFinancing}
              onPressAcornFinancing={changes.onPressAcornFinancing}
            />
          )}
          <InvoicePhotosSection
            photos={invoice.photos}
            onPhotoPress={photo => openForm(opening, 'onChangePhoto', photo)}
            onPhotoDelete={photo => void changes.onDeletePhoto(photo, false)}
            onPhotoAdd={changes.onAddPhoto}
          />
          <Section>
            {isInvoice ? (
              <InvoicePaymentInstructions
                paymentInstructions={editing.paymentInstructions}
                onPress={editing.openPaymentInstructions}
              />
            ) : null}
            <InvoiceNotes invoice={invoice} onPress={() => openForm(opening, 'onChangeNotes')} />
          </Section>
          <InvoiceSignature
            invoice={invoice}
            onPressSignature={() => openSignature(opening)}
            onPressClientSignature={changes.onPressClientSignature}
          />
          <RequestReview />
          <InvoicePaymentsPassingFeesSection
            isNew={props.isNew ?? false}
            isConverted={props.convertedDocType ?? false}
            invoice={invoice}
            onButtonPressForMarkup={changes.onAddingMarkupFees}
            setInvoiceFeesType={changes.setInvoiceFeesType}
          />
          {editor.isPartialPaymentsFFenabled() ? null : (
            <InvoicePaymentsDepositSection
              invoice={invoice}
              resetDeposit={changes.resetDeposit}
              onPressDeposit={() => openForm(opening, 'onChangeDeposit')}
            />
          )}
          <Section style={invoiceTourStyle(onboardStep, ['tour-mark-paid'])}>
            <InvoicePaymentButtons
              invoice={invoice}
              markInvoicePaid={() => void props.showMarkPaidActionSheet()}
              markInvoiceUnpaid={() => void props.markInvoiceUnpaid()}
            />
            {isInvoice ? null : <MakeInvoiceButton makeInvoice={() => void props.makeInvoice()} />}
            <HorizontalSeparator />
          </Section>
          <FabFooterSpacer />
        </ScreenScrollView>
      </ScrollAreaProvider>
    </ScreenBackground>
  );
});
