import type { NavigationProp } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import type { ScrollView } from 'react-native';
import { FabFooterSpacer, ScreenBackground, ScreenScrollView } from '../../components/containers';
import { HorizontalSeparator, Section } from '../../components/rows';
import { isPaymentsEnabledFlagEnabled } from '../../diagnostics/flags';
import { trackEvent } from '../../diagnostics/trackEvent';
import { DocTypes } from '../../domain/docTypes';
import { invoiceMessages } from '../../i18n/messages';
import { calculate } from '../../models/documents/totals';
import { navigateToInvoice } from '../../navigation/navigationService';
import type { RouteParams } from '../../navigation/routes';
import { paymentsStore } from '../../payments/accounts/paymentsStore';
import { hasPaymentScheduling } from '../documents/payments/openPayments';
import { PaymentSchedulingSection } from '../documents/payments/paymentSections';
import { VersionHistoryBanner } from '../documents/versions/VersionHistoryBanner';
import { BannerWrapper } from '../growth/BannerWrapper';
import { AcornFinancingSection } from '../growth/financing/AcornFinancingSection';
import { InvoicePaymentsDepositSection } from '../payments/document/InvoicePaymentsDepositSection';
import { InvoicePaymentsPassingFeesSection } from '../payments/document/InvoicePaymentsPassingFeesSection';
import { InvoicePaymentsSection } from '../payments/document/InvoicePaymentsSection';
import { InvoicePaymentsStoreWrapper } from '../payments/document/InvoicePaymentsStoreWrapper';
import { EmailType } from '../../delivery/emailType';
import { type FormName, forms } from './forms';
import type { DocumentScreenProps } from './screenProps';
import {
  InvoiceClientComponent,
  InvoiceHeadSection,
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
import { useEditing } from './useEditing';

export interface InvoiceScreenProps extends DocumentScreenProps {
  navigation: NavigationProp<RouteParams, 'Edit'>;
}

const formRows = Object.entries(forms).flatMap(([screen, form]) =>
  'row' in form ? [[screen as FormName, form.row] as const] : [],
);

/** The Edit tab: the document as one column of sections. */
export const InvoiceScreen = observer((props: InvoiceScreenProps) => {
  const { invoice, editor, docType, onboardStep, handleOnboardStepComplete } = props;
  const { formatMessage } = useIntl();
  const { changes, open, paymentInstructions, ...editing } = useEditing(props);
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
              sendLabel={formatMessage(invoiceMessages.sendReminder)}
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
            onPressInvoiceInfo={() => open('InvoiceInfoScreen')}
            onPressBusinessInfo={() => open('InvoiceBusinessInfoScreen')}
          />
          <Section style={invoiceTourStyle(onboardStep, ['tour-client-info'])}>
            <InvoiceClientComponent client={invoice.client} onPress={editing.openClient} />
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
            onDiscountPress={() => open('InvoiceDiscountScreen')}
            onTaxPress={() => open('InvoiceTaxesScreen')}
            onPaymentsPress={editing.openPayments}
          />
          {hasPaymentScheduling(editor) ? (
            <PaymentSchedulingSection onPress={editing.planPayments} />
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
            onPhotoPress={({ remoteId }) => {
              // A new photo opens by itself once it is stored, and the user may be at something else by then.
              if (props.navigation.isFocused()) open('InvoicePhotoScreen', remoteId);
            }}
            onPhotoDelete={photo => void changes.onDeletePhoto(photo, false)}
            onPhotoAdd={changes.onAddPhoto}
          />
          <Section>
            {isInvoice ? (
              <InvoicePaymentInstructions
                paymentInstructions={paymentInstructions}
                onPress={editing.openPaymentInstructions}
              />
            ) : null}
            {formRows.map(([screen, FormRow]) => (
              <FormRow key={screen} invoice={invoice} onPress={() => open(screen)} />
            ))}
          </Section>
          <InvoiceSignature
            invoice={invoice}
            onPressSignature={editing.openSignature}
            onPressClientSignature={changes.onPressClientSignature}
          />
          <RequestReview />
          <InvoicePaymentsPassingFeesSection
            isNew={props.isNew ?? false}
            isConverted={props.convertedDocType ?? false}
            invoice={invoice}
            onButtonPressForMarkup={changes.onAddingMarkupFees}
            setInvoiceFeesType={changes.setInvoiceFeesType}
            followAccountFeesType={() => void changes.followAccountFeesType()}
          />
          {editor.isPartialPaymentsFFenabled() ? null : (
            <InvoicePaymentsDepositSection
              invoice={invoice}
              resetDeposit={changes.resetDeposit}
              onPressDeposit={() => open('InvoiceDepositScreen')}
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
