import { useEffect, useRef, useState } from 'react';
import { type DimensionValue, Dimensions, Image, StyleSheet, View } from 'react-native';
import { getPhotoPath } from '../../backend/photoFiles';
import { logError } from '../../diagnostics/logError';
import { errorMessages } from '../../i18n/messages';
import { staticIntl } from '../../i18n/staticIntl';
import type { RPhoto } from '../../models/database';
import { downloadRealmPhoto } from '../../backend/sync/photoTransfers';
import { Icon } from '../icons/Icon';
import { late } from '../late';
import { PlaceholderText } from '../text/texts';
import { Indicator } from '../banners/spinner';
import type { ZoomViewProps } from './ZoomView';

const ZoomView = late<ZoomViewProps>(
  async () => (await import('./ZoomView')).ZoomView,
  ({ width, height, children }) => <View style={{ width, height }}>{children}</View>,
);

const frame = Dimensions.get('window');

export interface PhotoImageProps {
  photo?: Partial<RPhoto>;
  /** The local file, when the caller knows it. */
  fileName?: string | null;
  /** The image was fetched; the caller keeps both in its record. */
  photoDownloaded?: (fileName: string, md5: string) => void;
  height?: number;
  enableZoom?: boolean;
}

interface Fetched {
  url: string;
  fileName?: string;
  hasFailed?: boolean;
}

/** The photo's file: the given one, or the one fetched for it. */
function usePhotoFile({ photo, fileName, photoDownloaded }: PhotoImageProps) {
  const [fetched, setFetched] = useState<Fetched>();
  const [lostFile, setLostFile] = useState<string>();
  const latest = useRef({ photo, photoDownloaded });
  latest.current = { photo, photoDownloaded };
  const localFile = fileName === lostFile ? undefined : fileName;
  // What was fetched for another photo says nothing about this one.
  const own = fetched && fetched.url === photo?.url ? fetched : undefined;
  const url = !localFile && !own && !photo?.deleted ? photo?.url : undefined;

  // Fetches once for each photo shown, not at each drawing; after a failure at the next mount.
  useEffect(() => {
    if (!url || !latest.current.photo) return;
    let isCurrent = true;
    downloadRealmPhoto(latest.current.photo).then(
      file => {
        if (!isCurrent) return;
        latest.current.photoDownloaded?.(file.fileName, file.md5);
        setFetched({ url, fileName: file.fileName });
      },
      (error: unknown) => {
        if (!isCurrent) return;
        void logError(error, 'photo');
        setFetched({ url, hasFailed: true });
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [url]);

  const shownFile = localFile || own?.fileName;
  return {
    shownFile,
    /** The system may have cleared the file away, or another browser tab keeps it. */
    onFileLost() {
      if (own) setFetched({ url: own.url, hasFailed: true });
      setLostFile(shownFile);
    },
    hasFailed: own?.hasFailed ?? false,
    isFetching: Boolean(url),
  };
}

export function PhotoImage(props: PhotoImageProps) {
  const { photo, height = 200, enableZoom = false } = props;
  const { shownFile, onFileLost, hasFailed, isFetching } = usePhotoFile(props);

  if (shownFile && !photo?.deleted) {
    const image = (width: DimensionValue) => (
      <Image
        source={{ uri: getPhotoPath(shownFile) }}
        resizeMode="contain"
        testID="photo"
        accessibilityLabel="photo"
        onError={onFileLost}
        style={{ width, height }}
      />
    );
    return enableZoom ? (
      <ZoomView width={frame.width} height={frame.height}>
        {image(frame.width - 40)}
      </ZoomView>
    ) : (
      image('100%')
    );
  }
  if (photo?.deleted || !(hasFailed || isFetching)) {
    return <Icon name="camera" size={50} type="placeholder" style={styles.placeholder} />;
  }
  return hasFailed ? (
    <PlaceholderText accessibilityLabel="error">
      {staticIntl.formatMessage(errorMessages.photoCannotBeLoaded)}
    </PlaceholderText>
  ) : (
    <Indicator />
  );
}

const styles = StyleSheet.create({ placeholder: { marginHorizontal: 8 } });
