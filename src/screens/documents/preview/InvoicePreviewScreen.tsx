import { useNavigation } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  Fullscreen,
  LoadingBar,
  LoadingBarText,
  Overlay,
  ScreenSafeBackground,
} from '../../../components/containers';
import { Html } from '../../../components/Html';
import type { HtmlHandle } from '../../../components/Html.types';
import { ActivityIndicatorContainer, Indicator } from '../../../components/banners';
import { logError } from '../../../diagnostics/logError';
import { trackButtonTap } from '../../../diagnostics/trackEvent';
import { SettingKeys } from '../../../domain/settingKeys';
import { errorMessages, invoiceMessages } from '../../../i18n/messages';
import { getColor, getTemplate } from '../../../models/documentDesign';
import { setSetting } from '../../../models/settings';
import type { DocumentEditor } from '../../editor/document/DocumentEditor';
import type { DocumentScreenProps } from '../../editor/screenProps';
import { InvoiceOnlinePaymentButton } from '../../payments/document/InvoiceOnlinePaymentButton';
import type { DocumentPreview } from './DocumentPreview';
import { InvoiceTemplateButton } from '../../designs/InvoiceTemplateButton';
import { useDocumentPreview } from './useDocumentPreview';

const troubleMessages = {
  photosNotSynced: errorMessages.previewPhotosNotSynced,
  failed: invoiceMessages.previewError,
};

const SEND_BUTTON_SPACE = 88;

/** The page with room at its end, so that its last lines can be scrolled clear of the send button. */
const withButtonSpace = (html: string, windowWidth: number) =>
  html.replace(
    /<\/html>$/,
    `<div style="height:${Math.round((100 * SEND_BUTTON_SPACE) / windowWidth)}vw"></div></html>`,
  );

/** What was chosen holds for this document and for new ones. */
async function applyDesign(
  editor: DocumentEditor,
  preview: DocumentPreview,
  color: string,
  template: number,
): Promise<void> {
  editor.updateSetting({ ...(color && { color }), template });
  if (color) await setSetting(SettingKeys.ThemeColor, color);
  await setSetting(SettingKeys.ThemeTemplate, template);
  await editor.handleSave().catch((error: unknown) => logError(error, 'preview'));
  await preview.maybeReload();
}

/** The Preview tab: the document as its client will see it. */
export const InvoicePreviewScreen = observer(({ editor }: DocumentScreenProps) => {
  const intl = useIntl();
  const navigation = useNavigation();
  const { preview, html, isLoading, trouble } = useDocumentPreview(editor);
  const { width } = useWindowDimensions();
  const page = useRef<HtmlHandle>(null);
  useEffect(() => void page.current?.scrollToTop());

  const handlePressTemplate = () => {
    void trackButtonTap({ text: 'Template', source: 'invoice-preview' });
    const template = getTemplate(editor.invoice);
    navigation.navigate('InvoiceTemplateNavigator', {
      color: getColor(editor.invoice),
      selectedColor: editor.invoice.setting?.color ?? '',
      template,
      selectedTemplate: template,
      onBack: (chosenColor: string, chosenTemplate: number) =>
        applyDesign(editor, preview, chosenColor, chosenTemplate),
    });
  };

  return (
    <ScreenSafeBackground accessibilityLabel="Invoice preview">
      {trouble ? (
        <LoadingBar style={styles.trouble}>
          <LoadingBarText testID="errorDisplay">
            {intl.formatMessage(troubleMessages[trouble])}
          </LoadingBarText>
        </LoadingBar>
      ) : null}
      <Html
        ref={page}
        testID="invoicePreviewWebView"
        accessibilityLabel={intl.formatMessage(invoiceMessages.preview)}
        html={withButtonSpace(html, width)}
        hasLinks
        onLoadEnd={preview.handleLoaded}
        onError={preview.fail}
        style={styles.page}
      />
      {isLoading ? (
        <Fullscreen testID="invoicePreviewFullScreen">
          <Overlay>
            <ActivityIndicatorContainer>
              <Indicator />
            </ActivityIndicatorContainer>
          </Overlay>
        </Fullscreen>
      ) : null}
      <View style={styles.besideSendButton}>
        <InvoiceTemplateButton onPress={handlePressTemplate} />
        <InvoiceOnlinePaymentButton invoice={editor.invoice} />
      </View>
    </ScreenSafeBackground>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, marginBottom: -1 },
  besideSendButton: { paddingRight: 76 },
  // Above the page, whose letterhead stays in sight.
  trouble: { position: 'relative' },
});
