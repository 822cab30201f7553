import { StyleSheet, View } from 'react-native';
import { Spinner } from '../../../components/banners';
import {
  type GlyphName,
  Icon,
  VersionManualSaveIcon,
  VersionRestoredIcon,
} from '../../../components/icons';
import { useTheme } from '../../../components/theme';
import { MsgStatusTypes } from '../../../models/messages';

const size = 18;

const glyphs: Record<string, { name: GlyphName; type: 'secondary' | 'error' | 'success' }> = {
  [MsgStatusTypes.SENT]: { name: 'email-sent', type: 'secondary' },
  [MsgStatusTypes.DELIVERED]: { name: 'email-delivered', type: 'secondary' },
  [MsgStatusTypes.OPENED]: { name: 'email-open', type: 'secondary' },
  [MsgStatusTypes.DROPPED]: { name: 'email-dropped', type: 'error' },
  [MsgStatusTypes.FAILED_TO_SEND]: { name: 'email-dropped', type: 'error' },
  [MsgStatusTypes.EMAIL_LIMIT_REACHED]: { name: 'email-dropped', type: 'error' },
  [MsgStatusTypes.SIGNED]: { name: 'signature', type: 'success' },
};

function Drawing({ status }: { status: string }) {
  const { text } = useTheme();
  if (status === MsgStatusTypes.SENDING) {
    return <Spinner size={size} color={text.success} />;
  }
  if (status === MsgStatusTypes.VERSION_RESTORED) {
    return <VersionRestoredIcon width={size} height={size} />;
  }
  if (status === MsgStatusTypes.VERSION_SAVED_MANUAL) {
    return <VersionManualSaveIcon width={size} height={size} color={text.secondary} />;
  }
  const glyph = Object.hasOwn(glyphs, status) ? glyphs[status] : undefined;
  return glyph ? <Icon {...glyph} size={size} /> : null;
}

export const StatusIcon = ({ status = '' }: { status?: string }) => (
  <View style={styles.frame}>
    <Drawing status={status} />
  </View>
);

const styles = StyleSheet.create({
  frame: { alignSelf: 'flex-start', marginRight: 8, marginVertical: 4, minHeight: size },
});
