import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { saveBase64ToPng } from '../../../backend/photoFiles';
import { getInvoiceByRemoteIdFromParse } from '../../../backend/session';
import { alertError, showAlert } from '../../../components/alerts';
import { Button } from '../../../components/buttons';
import { StatusBar } from '../../../components/containers';
import { PhotoImage } from '../../../components/photos';
import { HorizontalSeparator, VerticalSeparator } from '../../../components/rows';
import { PlaceholderText, Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { logError } from '../../../diagnostics/logError';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { PhotoTypes } from '../../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import type { RPhoto } from '../../../models/database';
import { defaultPhoto, getPhotoByRemoteId, savePhoto } from '../../../models/photos';
import type { ScreenProps } from '../../../navigation/routes';
import { onBackKey } from '../../../platform/backKey';
import { isTablet } from '../../../platform/deviceInfo';
import { DOUBLE_TAP } from '../../../platform/doubleTap';
import { lockLandscape, lockPortrait } from '../../../platform/orientation';
import { getPlatform } from '../../../platform/platformHelpers';
import { useOnceAtATime } from '../../../components/onceAtATime';
import { SignatureCanvas } from './SignatureCanvas';
import type { SignatureCanvasHandle } from './SignatureCanvas.types';

type Props = ScreenProps<'InvoiceSignatureScreen'>;

const backendIdOf = (remoteId: string): Promise<string> =>
  getInvoiceByRemoteIdFromParse(remoteId)
    .then(found => found?.id ?? '')
    // Only an event wants to know; signing works offline.
    .catch(() => '');

/** Phones lie on their side while they are signed on. */
function useLandscape() {
  useEffect(() => {
    if (isTablet()) return;
    // A phone that refuses just stays as it is held.
    lockLandscape().catch(() => undefined);
    return () => void lockPortrait().catch(() => undefined);
  }, []);
}

/** The second of two quick taps must not leave a dot beside the signature. */
function useIsReadyForInk(): boolean {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setReady(true), DOUBLE_TAP);
    return () => clearTimeout(timer);
  }, []);
  return isReady;
}

/** Signing the document, or looking at how it was signed. */
export function InvoiceSignatureScreen({ navigation, route: { params } }: Props) {
  const intl = useIntl();
  const text = intl.formatMessage;
  const theme = useTheme();
  const canvas = useRef<SignatureCanvasHandle>(null);
  const [stored] = useState(() => getPhotoByRemoteId(params.signature));
  const [record, setRecord] = useState<RPhoto>(() => stored ?? defaultPhoto());
  const [isShowingStored, setShowingStored] = useState(stored !== undefined);
  const [hasStrokes, setHasStrokes] = useState(false);

  const isReadyForInk = useIsReadyForInk();
  useLandscape();
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          navigation.goBack();
          return true;
        }),
      [navigation],
    ),
  );

  const save = async () => {
    const drawing = await canvas.current?.read();
    if (!drawing) return;
    const file = await saveBase64ToPng(drawing.replace('data:image/png;base64,', ''));
    const { remoteId, updatedAt, url } = record;
    await savePhoto({
      ...file,
      remoteId,
      updatedAt,
      url,
      type: PhotoTypes.SIGNATURE,
      deleted: false,
      updated: new Date(),
    });
    void reportSigned();
    await params.onSave(remoteId);
    navigation.goBack();
  };
  const reportSigned = async () =>
    trackEvent({
      name: 'invoice-signature-save',
      meta: {
        docType: params.docType,
        documentId: await backendIdOf(params.invoiceRemoteId),
        platform: getPlatform(),
        signatureRemoteId: record.remoteId,
        signatureUrl: record.url ?? null,
        signDate: new Date().toISOString().slice(0, 10),
      },
    });

  const remove = async () => {
    await savePhoto({
      ...record,
      type: PhotoTypes.SIGNATURE,
      fileName: null,
      md5: null,
      deleted: true,
      updated: new Date(),
    });
    await params.onDelete();
    navigation.goBack();
  };
  const failed = (error: unknown) => {
    void logError(error, 'photo');
    alertError(error, intl);
  };
  const run = useOnceAtATime((work: () => Promise<void>) => work().catch(failed));

  const askToRemove = () =>
    showAlert({
      title: '',
      message: 'Delete Signature?',
      buttons: [
        { text: text(appMessages.delete), style: 'destructive', onPress: () => void run(remove) },
        { text: text(appMessages.cancel), style: 'cancel' },
      ],
    });

  const cancel: SignatureButton = {
    label: text(appMessages.cancel),
    name: 'cancel',
    onPress: () => navigation.goBack(),
  };
  const whenStored: SignatureButton[] = [
    cancel,
    { label: text(appMessages.delete), name: 'delete', onPress: askToRemove },
    {
      label: text(invoiceMessages.reSign),
      name: 're-sign',
      onPress: () => {
        setHasStrokes(false);
        setShowingStored(false);
      },
    },
  ];
  const whenDrawing: (SignatureButton | undefined)[] = [
    cancel,
    stored && {
      label: text(appMessages.undo),
      name: 'undo',
      onPress: () => setShowingStored(true),
    },
    {
      label: text(appMessages.clear),
      name: 'clear',
      onPress: () => {
        canvas.current?.clear();
        setHasStrokes(false);
      },
    },
    {
      label: text(invoiceMessages.save),
      name: 'save',
      isInactive: !hasStrokes,
      onPress: () => void run(save),
    },
  ];

  return (
    <SafeAreaView
      edges={['left', 'right', 'bottom']}
      style={[styles.screen, { backgroundColor: theme.background.white }]}
    >
      <StatusBar barStyle="light-content" backgroundColor={theme.colorPrimary} />
      {isShowingStored ? (
        <View style={styles.picture}>
          <PhotoImage
            photo={record}
            fileName={record.fileName ?? undefined}
            height={250}
            photoDownloaded={(fileName, md5) =>
              setRecord(known => ({ ...known, fileName, md5, updated: new Date() }))
            }
          />
        </View>
      ) : (
        <View style={[styles.paper, { pointerEvents: isReadyForInk ? 'auto' : 'none' }]}>
          <SignatureCanvas ref={canvas} onStrokeBegin={() => setHasStrokes(true)} />
        </View>
      )}
      <HorizontalSeparator />
      <View style={styles.buttons}>
        {(isShowingStored ? whenStored : whenDrawing)
          .filter(button => button !== undefined)
          .map((button, index) => (
            <SignatureScreenButton key={button.name} {...button} isFirst={index === 0} />
          ))}
      </View>
    </SafeAreaView>
  );
}

interface SignatureButton {
  label: string;
  name: string;
  isInactive?: boolean;
  onPress: () => void;
}

function SignatureScreenButton({
  label,
  name,
  isInactive,
  isFirst,
  onPress,
}: SignatureButton & { isFirst: boolean }) {
  const Label = isInactive ? PlaceholderText : Text;
  return (
    <>
      {isFirst ? null : <VerticalSeparator />}
      <Button
        flex
        inactive={isInactive}
        accessibilityLabel={`Signature ${name} button`}
        onPress={onPress}
        style={styles.button}
      >
        <Label style={styles.label}>{label}</Label>
      </Button>
    </>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  paper: { flex: 1 },
  picture: { flex: 1, justifyContent: 'center' },
  buttons: { flexDirection: 'row' },
  button: { minHeight: 48 },
  label: { textAlign: 'center' },
});
