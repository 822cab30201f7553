import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';
import { HeaderBackButton } from '../components/buttons';
import type { MessageDefinition } from '../i18n/messages';
import { staticIntl } from '../i18n/staticIntl';

interface Header {
  title: MessageDefinition;
  backLabel: string;
  backTestID?: string;
  route: { params?: object };
  right?: () => ReactNode;
}

/** A title and a back button that does what the screen says leaving means. */
export const subScreenHeader = ({
  title,
  backLabel,
  backTestID,
  route,
  right,
}: Header): NativeStackNavigationOptions => ({
  title: staticIntl.formatMessage(title),
  headerBackVisible: false,
  headerLeft: () => (
    <HeaderBackButton
      accessibilityLabel={backLabel}
      testID={backTestID}
      onPress={() => void (route.params as { onBack?: () => unknown } | undefined)?.onBack?.()}
    />
  ),
  headerRight: right,
});
