import { CommonActions, useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { LoadingIndicatorPrompt } from '../../components/banners';
import { HeaderBackButton } from '../../components/buttons';
import { clearKeystrokeInvoice, setKeystrokeInvoice } from '../../components/form';
import { documentTitle } from '../../i18n/documentTitle';
import { staticIntl } from '../../i18n/staticIntl';
import { leaveByKeyboard } from '../../navigation/leaveByKeyboard';
import type { ScreenProps } from '../../navigation/routes';
import { onBackKey } from '../../platform/backKey';
import { authStore } from '../../stores/authStore';
import { dialogsStore } from '../../stores/dialogsStore';
import { versionHistoryStore } from '../../stores/versionHistoryStore';
import { askWhetherToRestoreDocument } from '../documents/confirmations';
import { handleManualSave } from '../documents/versions/saveVersion';
import { createDocumentActions } from './document/documentActions';
import { DocumentEditor } from './document/DocumentEditor';
import { DocumentTabs, GuidedDocumentTabs } from './documentTabs';
import { DocumentMenu } from './DocumentMenu';
import { InvoiceSendButton } from './InvoiceSendButton';
import { InvoiceOnboarding } from '../onboarding/guide/InvoiceOnboarding';
import type { DocumentScreenProps } from './screenProps';

type Props = ScreenProps<'InvoiceNavigator'>;

export const invoiceNavigationOptions = ({ route: { params } }: Pick<Props, 'route'>) => ({
  // A web address names a document without its title.
  title: params.title ?? staticIntl.formatMessage(documentTitle(params.docType)),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel="Invoice back"
      testID="invoiceBackButton"
      onPress={() => void params.onBack?.()}
    />
  ),
  headerRight: () => (params.withInvoiceOnboarding ? null : <DocumentMenu params={params} />),
});

const nothing = async () => undefined;

/** Opens the document and puts into the route what the header does with it. */
function useDocument({ navigation, route }: Props) {
  const intl = useIntl();
  const latest = useRef({ intl, params: route.params });
  latest.current = { intl, params: route.params };

  const [opened] = useState(() => {
    const { docType, id } = route.params;
    const editor = new DocumentEditor({
      docType,
      id,
      isToComeBack: () => askWhetherToRestoreDocument(docType, latest.current.intl),
      onSaved(remoteId) {
        if (latest.current.params.id !== remoteId) navigation.setParams({ id: remoteId });
      },
    });
    const actions = createDocumentActions(
      editor,
      {
        goBack: () => navigation.goBack(),
        popToTop: () => navigation.popToTop(),
        openEmail: params => navigation.navigate('InvoiceEmailScreen', params),
      },
      () => latest.current.intl,
    );
    const onBack = () => {
      versionHistoryStore.clearAll();
      navigation.goBack();
      void dialogsStore.maybeShowRatingDialog();
    };
    return { editor, actions, onBack };
  });
  const { editor, actions, onBack } = opened;

  useEffect(() => editor.watch(), [editor]);

  useLayoutEffect(() => {
    const { accountId } = authStore;
    navigation.setParams({
      onBack,
      onOpenIn: actions.handleOpenIn,
      onShare: actions.handleShare,
      onPrint: actions.handlePrint,
      onGetLink: actions.handleGetLink,
      onDuplicate: actions.handleDuplicate,
      onDelete: actions.handleDelete,
      onMakeInvoice: actions.makeInvoice,
      onMakeEstimate: actions.makeEstimate,
      onMarkPaid: actions.showMarkPaidActionSheet,
      onMarkUnpaid: actions.handleMarkUnpaid,
      // Versions belong to an account.
      onSaveVersion: accountId
        ? () =>
            handleManualSave({
              invoiceRemoteId: editor.invoice.remoteId,
              accountId,
              saveDoc: editor.handleSave,
            })
        : undefined,
    });
    setKeystrokeInvoice(editor.invoice.remoteId);
    return clearKeystrokeInvoice;
  }, [navigation, editor, actions, onBack]);

  const { invoicePaidStatus } = editor;
  useLayoutEffect(
    // A tab that the route still names, as after sending, would open again with each change of parameters.
    () => navigation.setParams({ invoicePaidStatus, screen: undefined }),
    [navigation, invoicePaidStatus],
  );
  return opened;
}

/** The phone's back key goes to the Edit tab first; from there it leaves the document. So does Escape, from any tab. */
function useBackKey({ navigation, route }: Props, isGuided: boolean, onBack: () => void) {
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          if (isGuided) return true;
          const tabs = navigation.getState().routes.find(({ key }) => key === route.key)?.state;
          if (tabs?.index) {
            navigation.dispatch({ ...CommonActions.navigate('Edit'), target: tabs.key });
          } else onBack();
          return true;
        }),
      [navigation, route.key, isGuided, onBack],
    ),
  );
  useFocusEffect(
    useCallback(
      () => (isGuided ? undefined : leaveByKeyboard(onBack, { byEnter: false })),
      [isGuided, onBack],
    ),
  );
}

/** Leaves a document that was deleted on another device or in another tab. */
function useLeaveWhenGone({ navigation }: Props, editor: DocumentEditor) {
  const { isGone } = editor;
  useFocusEffect(
    useCallback(() => {
      if (isGone) navigation.goBack();
    }, [isGone, navigation]),
  );
}

/** The one screen in which an invoice or an estimate is written, looked at and sent. */
export const InvoiceNavigator = observer((props: Props) => {
  const { navigation, route } = props;
  const { editor, actions, onBack } = useDocument(props);
  const isGuided = Boolean(route.params.withInvoiceOnboarding);
  useBackKey(props, isGuided, onBack);
  useLeaveWhenGone(props, editor);

  const { handleEmail } = actions;
  const shared = {
    invoice: editor.shown,
    editor,
    docType: editor.docType,
    handleSave: editor.handleSave,
    handleCalculateTotals: editor.handleCalculateTotals,
    handleEmail: handleEmail,
  };

  const regular: DocumentScreenProps = {
    ...shared,
    markInvoicePaid: actions.handleMarkPaid,
    showMarkPaidActionSheet: actions.showMarkPaidActionSheet,
    markInvoiceUnpaid: actions.handleMarkUnpaid,
    makeInvoice: actions.makeInvoice,
    isNew: editor.isNew,
    convertedDocType: route.params.convertedDocType,
    convertedDocId: route.params.convertedDocId,
  };

  return (
    <View style={{ flex: 1 }}>
      {isGuided ? (
        <InvoiceOnboarding
          onOnboardingComplete={() => navigation.setParams({ withInvoiceOnboarding: undefined })}
          render={guide => (
            <GuidedDocumentTabs
              screenProps={{
                ...shared,
                ...guide,
                markInvoicePaid: nothing,
                showMarkPaidActionSheet: nothing,
                markInvoiceUnpaid: nothing,
                makeInvoice: nothing,
              }}
            />
          )}
        />
      ) : (
        <>
          <DocumentTabs screenProps={regular} />
          <InvoiceSendButton
            onEmail={() => void handleEmail()}
            onSms={() => void actions.handleSms()}
          />
        </>
      )}
      {editor.isLoading ? <LoadingIndicatorPrompt /> : null}
    </View>
  );
});
