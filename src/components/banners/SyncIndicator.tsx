import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { syncStore } from '../../backend/sync/syncStore';
import { appMessages } from '../../i18n/messages';
import { holdKeys } from '../../platform/heldKeys';
import { useKeepAwake } from '../../platform/keepAwake';
import { networkingStore } from '../../stores/networkingStore';
import { Button } from '../buttons/Button';
import { Fullscreen, Overlay, Spacer } from '../containers/containers';
import { ModalManager } from '../modals/ModalManager';
import { LinkText, SecondaryText } from '../text/texts';
import { ActivityContainer, ActivityIndicatorContainer, Indicator } from './spinner';

interface SyncIndicatorProps {
  app: { readonly loaderText: string };
}

/** Covers the app while a full sync runs, or something else that must not be interrupted. */
export const SyncIndicator = observer(function SyncIndicator({ app }: SyncIndicatorProps) {
  const intl = useIntl();
  const { callOff } = networkingStore;
  const isShown = syncStore.showSyncDialog || networkingStore.isNetworkBlocking;
  // Nothing under the cover may be pressed or left.
  useEffect(() => (isShown ? holdKeys(callOff) : undefined), [isShown, callOff]);
  if (!isShown) return null;
  return (
    <ModalManager modalType="SyncIndicator">
      <Fullscreen>
        <Overlay aria-modal accessibilityLabel="activity indicator" testID="activity indicator">
          <ActivityContainer aria-live="polite">
            <ActivityIndicatorContainer>
              <Indicator />
            </ActivityIndicatorContainer>
            {syncStore.showSyncDialog ? <SyncProgress /> : null}
            {app.loaderText ? (
              <>
                <Spacer />
                <SecondaryText testID="loaderText">{app.loaderText}</SecondaryText>
              </>
            ) : null}
            {callOff ? (
              <>
                <Spacer />
                <Button onPress={callOff}>
                  <LinkText>{intl.formatMessage(appMessages.cancel)}</LinkText>
                </Button>
              </>
            ) : null}
          </ActivityContainer>
        </Overlay>
      </Fullscreen>
    </ModalManager>
  );
});

const SyncProgress = observer(function SyncProgress() {
  useKeepAwake();
  const intl = useIntl();
  return (
    <>
      <Spacer size={2} />
      <SecondaryText testID="messageSync">{intl.formatMessage(appMessages.syncing)}</SecondaryText>
      <Spacer />
      <SecondaryText testID="syncStatus">{syncStore.syncingStatus}</SecondaryText>
    </>
  );
});
