import { observer } from 'mobx-react-lite';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import picture from '../../../assets/growth/acorn-financing-partners.png';
import {
  BaseModal,
  BaseModalContentView,
  BaseModalCTAs,
  BaseModalText,
  BaseModalTitle,
} from '../../../components/modals';
import { modalMessages } from '../../../i18n/messages';
import { PromptScroll, WidePicture } from '../../../payments/prompts/PromptCard';
import { dialogsStore } from '../../../stores/dialogsStore';

const close = () => dialogsStore.setShouldShowAcornFinancingModal(false);

/** Who lends the money that estimates can offer. */
export const AcornFinancingModal = observer(function AcornFinancingModal() {
  const { formatMessage } = useIntl();
  if (!dialogsStore.shouldShowAcornFinancingModal) return null;
  return (
    <BaseModal modalType="AcornFinance" shouldShowCloseIcon onDismiss={close}>
      <BaseModalTitle
        title={formatMessage(modalMessages.acornFinancingTitle)}
        containerStyle={styles.titleFrame}
        titleStyle={styles.title}
      />
      <WidePicture source={picture} />
      <PromptScroll>
        <BaseModalContentView style={styles.band}>
          <BaseModalText>{formatMessage(modalMessages.acornFinancingDesc)}</BaseModalText>
          <BaseModalText style={styles.small}>
            {formatMessage(modalMessages.acornFinancingSubDesc)}
          </BaseModalText>
        </BaseModalContentView>
      </PromptScroll>
      <BaseModalCTAs
        buttons={[
          {
            type: 'submit',
            title: formatMessage(modalMessages.acornFinancingBtn),
            onPress: close,
            textStyle: styles.button,
          },
        ]}
      />
    </BaseModal>
  );
});

const styles = StyleSheet.create({
  titleFrame: { alignItems: 'center' },
  title: { textAlign: 'center', maxWidth: 250 },
  band: { backgroundColor: '#f1f5f9' },
  small: { fontSize: 11, lineHeight: 16 },
  button: { width: '100%', textAlign: 'center' },
});
