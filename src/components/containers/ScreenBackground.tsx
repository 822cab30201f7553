import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { syncStore } from '../../backend/sync/syncStore';
import { Env } from '../../config/env';
import { LoadingBar, LoadingBarText, ScreenBackgroundComponent } from './containers';

/** Shows testers how the sync is getting on. */
const StagingScreenBackground = observer(function StagingScreenBackground({
  children,
  ...props
}: ComponentProps<typeof ScreenBackgroundComponent>) {
  const { debugSyncText, debugSyncIndicator, syncingStatus } = syncStore;
  return (
    <ScreenBackgroundComponent {...props}>
      {debugSyncText && debugSyncIndicator ? (
        <LoadingBar style={{ pointerEvents: 'none' }}>
          <LoadingBarText>{`${debugSyncText} - ${syncingStatus}`}</LoadingBarText>
        </LoadingBar>
      ) : null}
      {children}
    </ScreenBackgroundComponent>
  );
});

/** The root of a screen. */
export const ScreenBackground =
  Env.IS_STAGING && !Env.IS_TESTING ? StagingScreenBackground : ScreenBackgroundComponent;
