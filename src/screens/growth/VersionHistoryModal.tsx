import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import picture from '../../assets/growth/version_history.png';
import { ModalButtonCTA } from '../../components/buttons';
import { TitleText } from '../../components/containers';
import { Icon } from '../../components/icons';
import {
  BaseModalScrollView,
  BaseModalText,
  DialogCard,
  ModalManager,
} from '../../components/modals';
import { InverseText } from '../../components/text';
import { useFlags } from '../../diagnostics/flags';
import { trackEvent } from '../../diagnostics/trackEvent';
import { modalMessages } from '../../i18n/messages';
import { getOS } from '../../platform/platformHelpers';
import { dialogsStore } from '../../stores/dialogsStore';

function close(): void {
  void trackEvent({
    name: 'version-history-modal',
    meta: { action: 'closed', platform: getOS() },
  });
  void dialogsStore.setShouldShowVersionHistoryModal(false);
}

/** Tells once that documents keep their earlier versions. */
export const VersionHistoryModal = observer(function VersionHistoryModal() {
  const isOn = useFlags(['version_history']).version_history.enabled;
  return isOn && dialogsStore.shouldShowVersionHistoryModal ? (
    <ModalManager modalType="VersionHistory">
      <Announcement />
    </ModalManager>
  ) : null;
});

function Announcement() {
  const { formatMessage } = useIntl();
  const { width } = useWindowDimensions();
  return (
    <DialogCard onDismiss={close} style={{ ...cardStyle, width: width * 0.9 }}>
      <TitleText role="heading" accessibilityLabel="Version History title" style={titleStyle}>
        {formatMessage(modalMessages.docVersionTitle)}
      </TitleText>
      <Icon
        name="close"
        size={12}
        color="#111827"
        accessibilityLabel="Close"
        onPress={close}
        style={styles.close}
      />
      <BaseModalScrollView style={styles.scroll}>
        <Image source={picture} resizeMode="contain" style={styles.picture} />
        <View style={styles.body}>
          <BaseModalText style={styles.bold}>
            {formatMessage(modalMessages.docVersionSubtitle)}
          </BaseModalText>
          <BaseModalText>{formatMessage(modalMessages.docVersionTextAsPremiumSub)}</BaseModalText>
        </View>
      </BaseModalScrollView>
      <View style={styles.footer}>
        <ModalButtonCTA onPress={close} style={styles.button}>
          <InverseText style={styles.buttonText}>
            {formatMessage(modalMessages.docVersionContinueButton)}
          </InverseText>
        </ModalButtonCTA>
      </View>
    </DialogCard>
  );
}

// Not in the sheet: in browsers a sheet's longhand gives way to the shorthand that the kit's parts set.
const titleStyle = { paddingTop: 40 };
const cardStyle = { maxWidth: 400, margin: 0, marginVertical: 95, flexShrink: 1 };

const styles = StyleSheet.create({
  close: { position: 'absolute', top: 15, right: 15 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  picture: { width: '100%', height: 'auto', aspectRatio: 1.74 },
  body: { padding: 24, gap: 16 },
  bold: { fontWeight: 'bold' },
  footer: { backgroundColor: '#F3F4F6', padding: 16 },
  button: { borderRadius: 3 },
  buttonText: { fontSize: 13 },
});
