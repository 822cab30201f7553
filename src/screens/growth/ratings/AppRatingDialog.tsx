import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { animateNextLayoutChange } from '../../../components/animateNextLayoutChange';
import {
  BodyText,
  ButtonsContainer,
  DialogButton,
  DialogButtonDivider,
  HorizontalSeparator,
  RatingSection,
  TitleText,
} from '../../../components/containers';
import { Icon } from '../../../components/icons';
import { DialogCard, ModalManager } from '../../../components/modals';
import { LinkText } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { Env } from '../../../config/env';
import { AsyncStorageKeys } from '../../../config/keys';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { appMessages, appRateMessages } from '../../../i18n/messages';
import { isBetweenTasks } from '../../../navigation/betweenTasks';
import { keyValueStore } from '../../../platform/keyValue';
import { isPlatformOS, PlatformOS } from '../../../platform/platformHelpers';
import { rateInStore } from '../../../platform/rateInStore';
import { authStore } from '../../../stores/authStore';
import { dialogsStore } from '../../../stores/dialogsStore';
import { FeedbackForm } from './FeedbackForm';

const BEST = 5;

/** Asks for a rating of the app. The best one leads on to the store, any other to a few words for us. */
export const AppRatingDialog = observer(function AppRatingDialog() {
  const hasBeenSeen = useRef(false);
  const isWanted = dialogsStore.shouldShowAppRatingDialog && authStore.isAuthenticated;
  if (Env.IS_TESTING || !isWanted || !isBetweenTasks()) return null;
  const tellOnce = () => {
    if (!hasBeenSeen.current) void trackEvent({ name: 'app-rate-show' });
    hasBeenSeen.current = true;
  };
  return (
    <ModalManager modalType="AppRating">
      <AppRatingCard onSeen={tellOnce} />
    </ModalManager>
  );
});

async function openStoreRating(): Promise<void> {
  try {
    await rateInStore();
    void trackEvent({ name: 'appstore-rate' });
  } catch {
    // The dialog has closed, and there is nothing that the user could do about it.
  }
}

function AppRatingCard({ onSeen }: { onSeen: () => void }) {
  const { formatMessage } = useIntl();
  const isIos = isPlatformOS(PlatformOS.IOS);
  // Zero while none is given.
  const [rating, setRating] = useState(0);
  const [feedback, setFeedback] = useState('');
  // oxlint-disable-next-line react-hooks/exhaustive-deps
  useEffect(onSeen, []);

  const dismiss = () => {
    if (rating) void trackEvent({ name: 'app-rate', meta: { rating } });
    if (feedback) void trackEvent({ name: 'app-review', meta: { rating, feedback } });
    dialogsStore.setShouldShowAppRating(false);
  };
  const goToStore = () => {
    void openStoreRating();
    dismiss();
  };
  const choose = async (chosen: number) => {
    await keyValueStore.setItem(AsyncStorageKeys.LAST_APP_RATE_RATING_GIVEN, 'true');
    // A second tap came first.
    if (!dialogsStore.shouldShowAppRatingDialog) return;
    if (chosen === BEST && isIos) {
      void trackEvent({ name: 'app-rate', meta: { rating: chosen } });
      goToStore();
      return;
    }
    if (chosen !== BEST) animateNextLayoutChange();
    setRating(chosen);
  };

  if (rating === BEST) {
    return (
      <DialogCard onDismiss={dismiss} onDismissOutside={dismiss}>
        <TitleText role="heading">{formatMessage(appRateMessages.thanks)}</TitleText>
        <BodyText>{formatMessage(appRateMessages.storePrompt)}</BodyText>
        <HorizontalSeparator />
        <ButtonsContainer>
          <DialogButton accessibilityLabel="App rate no thanks" onPress={dismiss}>
            <LinkText>{formatMessage(appRateMessages.noThanks)}</LinkText>
          </DialogButton>
          <DialogButtonDivider />
          <DialogButton onPress={goToStore}>
            <LinkText>{formatMessage(appMessages.ok)}</LinkText>
          </DialogButton>
        </ButtonsContainer>
      </DialogCard>
    );
  }
  const question = isIos ? appRateMessages.iosTitle : appRateMessages.title;
  return (
    <DialogCard onDismiss={dismiss} onDismissOutside={dismiss}>
      <TitleText role="heading" accessibilityLabel={rating ? undefined : 'App rate title'}>
        {formatMessage(rating ? appRateMessages.feedbackPrompt : question)}
      </TitleText>
      {isIos ? (
        !rating && <Thumbs onChoose={choose} />
      ) : (
        <Stars rating={rating} onChoose={choose} />
      )}
      {rating ? (
        <FeedbackForm
          feedback={feedback}
          setFeedback={setFeedback}
          onSubmit={dismiss}
          submitLabel="App rate ok"
        />
      ) : (
        <HorizontalSeparator />
      )}
    </DialogCard>
  );
}

type Choose = (rating: number) => Promise<void>;

function Stars({ rating, onChoose }: { rating: number; onChoose: Choose }) {
  const { stars, text } = useTheme();
  return (
    <RatingSection>
      {[1, 2, 3, 4, BEST].map(value => (
        <Icon
          key={value}
          name="star"
          accessibilityLabel={`${value}`}
          size={text.size.extraLarge}
          color={value <= rating ? stars.filled : stars.empty}
          onPress={() => void onChoose(value)}
        />
      ))}
    </RatingSection>
  );
}

function Thumbs({ onChoose }: { onChoose: Choose }) {
  const { colorPrimary, text } = useTheme();
  const thumb = { name: 'thumbs-up', size: text.size.extraLarge, color: colorPrimary } as const;
  return (
    <RatingSection>
      <Icon
        {...thumb}
        accessibilityLabel="Thumbs down"
        onPress={() => void onChoose(1)}
        style={{ transform: [{ rotate: '180deg' }] }}
      />
      <Icon
        {...thumb}
        accessibilityLabel="Thumbs up"
        onPress={() => void onChoose(BEST)}
        style={{ transform: [{ scaleX: -1 }] }}
      />
    </RatingSection>
  );
}
