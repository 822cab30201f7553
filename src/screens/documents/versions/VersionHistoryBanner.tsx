import { observer } from 'mobx-react-lite';
import { type ComponentRef, type RefObject, useEffect } from 'react';
import { useIntl } from 'react-intl';
import { type ScrollView, StyleSheet } from 'react-native';
import { TailwindColors } from '../../../assets/theme/palettes';
import { Banner, BannerContainer, Spinner } from '../../../components/banners';
import { Icon } from '../../../components/icons';
import type { DocTypes } from '../../../domain/docTypes';
import { appMessages, invoiceMessages } from '../../../i18n/messages';
import { navigate } from '../../../navigation/navigationService';
import { versionHistoryStore } from '../../../stores/versionHistoryStore';
import { timeOfVersion, versionSavedText, versionTitle } from './versionTexts';

interface Props {
  docType: DocTypes;
  invoiceRemoteId: string;
  scrollViewRef?: RefObject<ComponentRef<typeof ScrollView> | null>;
}

function CloseIcon({ onPress }: { onPress: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <Icon
      name="close"
      size={13}
      testID="closeIcon"
      accessibilityLabel={formatMessage(appMessages.dismiss)}
      onPress={onPress}
    />
  );
}

/** A manual save while it runs, and the way to the version once it is there. */
const VersionHistorySavedBanner = observer(({ docType, invoiceRemoteId, scrollViewRef }: Props) => {
  const intl = useIntl();
  const { isSaving, docVersion, clearAll } = versionHistoryStore;
  useEffect(() => {
    if (isSaving) scrollViewRef?.current?.scrollTo({ x: 0, y: 0, animated: true });
  }, [isSaving, scrollViewRef]);

  if (isSaving) {
    return (
      <Banner
        testID="loadingBanner"
        gutter="tight"
        body={intl.formatMessage(invoiceMessages.savingVersion)}
        bodyStyle={styles.bold}
        rightIcon={<Spinner testID="loadingSpinner" size="small" />}
      />
    );
  }
  if (!docVersion.id) return null;
  const open = () => {
    navigate('DocVersionPreviewScreen', {
      versionId: docVersion.id,
      invoiceRemoteId,
      createdAt: versionTitle(intl, docVersion.createdAt),
    });
    clearAll();
  };
  return (
    <Banner
      testID="savedBanner"
      gutter="tight"
      title={versionSavedText(intl, docType)}
      titleStyle={styles.title}
      body={intl.formatMessage(invoiceMessages.view)}
      bodyStyle={[styles.bold, styles.link]}
      rightIcon={<CloseIcon onPress={clearAll} />}
      onPress={open}
    />
  );
});

const VersionHistoryRestoredBanner = observer(() => {
  const intl = useIntl();
  const { docVersion, clearDocVersion } = versionHistoryStore;
  if (!docVersion.restoredCreatedAt) return null;
  return (
    <Banner
      testID="versionHistoryRestoredBanner"
      gutter="tight"
      body={intl.formatMessage(invoiceMessages.versionRestoredBanner, {
        date: timeOfVersion(intl, docVersion.restoredCreatedAt),
      })}
      bodyStyle={[styles.bold, styles.restored]}
      rightIcon={<CloseIcon onPress={clearDocVersion} />}
      onPress={clearDocVersion}
    />
  );
});

/** What became of the open document's versions, at the top of the Edit tab. */
export const VersionHistoryBanner = observer((props: Props) =>
  versionHistoryStore.isAbout(props.invoiceRemoteId) ? (
    <BannerContainer>
      <VersionHistorySavedBanner {...props} />
      <VersionHistoryRestoredBanner />
    </BannerContainer>
  ) : null,
);

const styles = StyleSheet.create({
  bold: { fontWeight: 'bold', lineHeight: 20 },
  title: { fontSize: 14, fontWeight: 'bold', lineHeight: 20 },
  link: { color: '#2563EB' },
  restored: { color: TailwindColors.yellow._800 },
});
