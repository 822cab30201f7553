import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../../../components/buttons';
import { ChevronDownIcon, Icon } from '../../../components/icons';
import { BoldText, Text } from '../../../components/text';
import { Env } from '../../../config/env';
import { AsyncStorageKeys } from '../../../config/keys';
import { DocTypes } from '../../../domain/docTypes';
import { localeStore } from '../../../i18n/localeStore';
import {
  navigateToFlags,
  navigateToInvoiceWithOnboarding,
} from '../../../navigation/navigationService';
import { copyToClipboard } from '../../../platform/clipboard';
import { keyValueStore } from '../../../platform/keyValue';
import { app } from '../../../stores/appStore';
import { authStore } from '../../../stores/authStore';
import { isOnboardingComplete } from '../../onboarding/progress';
import { skipOnboarding } from './developerActions';

/** Signed-in testers have the tools, unless they put them away on this device. */
async function showIfWanted(): Promise<void> {
  if (!authStore.isAuthenticated) {
    app.setShowDevTools(false);
    return;
  }
  const stored = await keyValueStore.getItem(AsyncStorageKeys.DEV_TOOLS);
  // Signing out may have been quicker than the reading.
  app.setShowDevTools(authStore.isAuthenticated && stored !== 'false');
}

export function LabelText({ label, text }: { label: string; text: string }) {
  return (
    <Text numberOfLines={1} onPress={() => void copyToClipboard(text)}>
      <BoldText>{`${label}: `}</BoldText>
      {text}
    </Text>
  );
}

interface MenuProps {
  showActionMenu: boolean;
  handleMenuIconPress: () => void;
  handleMenuActionPress: (action: () => unknown) => void;
}

const actions = () =>
  isOnboardingComplete()
    ? [
        { label: 'Flags', onPress: navigateToFlags },
        {
          label: 'Trigger Tour',
          onPress: () => navigateToInvoiceWithOnboarding(DocTypes.DOCTYPE_INVOICE),
        },
      ]
    : [{ label: 'Skip Onboarding', onPress: skipOnboarding }];

export function DevActionMenu({
  showActionMenu,
  handleMenuIconPress,
  handleMenuActionPress,
}: MenuProps) {
  return (
    <View style={styles.menu}>
      {showActionMenu ? (
        <View style={styles.list}>
          {actions().map(({ label, onPress }, index) => (
            <Touchable
              key={label}
              style={[styles.action, index > 0 && styles.next]}
              onPress={() => handleMenuActionPress(onPress)}
            >
              <Text>{label}</Text>
            </Touchable>
          ))}
        </View>
      ) : null}
      <Touchable
        accessibilityLabel="Developer actions"
        style={styles.round}
        onPress={handleMenuIconPress}
      >
        <Icon name="overflow" size={20} type="inverse" />
      </Touchable>
    </View>
  );
}

/** A panel over every screen of a staging build: who is signed in, and short cuts for testers. */
export const DevTools = observer(() => {
  const { isAuthenticated, userId, accountId, loginEmail } = authStore;
  const [isOpen, setOpen] = useState(false);
  const [showActionMenu, setShowActionMenu] = useState(false);
  useEffect(() => void showIfWanted(), [isAuthenticated]);
  if (!app.showDevTools) return null;

  const toggleMenu = () => {
    setShowActionMenu(false);
    setOpen(!isOpen);
  };
  if (!isOpen) {
    return (
      <View style={[styles.strip, styles.closed]}>
        <Touchable accessibilityLabel="Open developer tools" onPress={toggleMenu}>
          <ChevronDownIcon style={styles.upwards} />
        </Touchable>
      </View>
    );
  }
  return (
    <View style={[styles.strip, styles.panel]}>
      <View style={styles.head}>
        <Text>{`v${Env.APP_VERSION}`}</Text>
        <Touchable accessibilityLabel="Close developer tools" onPress={toggleMenu}>
          <ChevronDownIcon />
        </Touchable>
      </View>
      <LabelText label="User ID" text={userId ?? ''} />
      <LabelText label="Account ID" text={accountId ?? ''} />
      <LabelText label="Email" text={loginEmail} />
      <LabelText label="Country Code" text={localeStore.countryCode?.toUpperCase() ?? ''} />
      <DevActionMenu
        showActionMenu={showActionMenu}
        handleMenuIconPress={() => setShowActionMenu(!showActionMenu)}
        handleMenuActionPress={action => {
          toggleMenu();
          void action();
        }}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  strip: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  closed: { alignItems: 'center', paddingBottom: 8, pointerEvents: 'box-none' },
  upwards: { transform: [{ rotate: '180deg' }] },
  panel: {
    height: 140,
    padding: 8,
    backgroundColor: '#F9FAFB',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: '#9CA3AF',
  },
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  menu: { position: 'absolute', right: 12, bottom: 12, alignItems: 'flex-end', gap: 8 },
  list: { backgroundColor: '#FFFFFF', borderRadius: 4, boxShadow: '0 2px 8px rgba(0, 0, 0, 0.3)' },
  action: { padding: 12 },
  next: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: '#9CA3AF' },
  round: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#374151',
  },
});
