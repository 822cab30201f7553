/*
 * Shows the user's referral link in a box that copies it, with a button below that shares it. The
 * link is taken from what is held or, for an eligible user, requested once on mount. A copy also
 * starts a notice, made of a changed label and a green background that later fades. Copying and
 * sharing both need an eligible user and a link that isn't empty.
 */
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { Animated, StyleSheet, View } from 'react-native';
import { Spinner } from '../../../components/banners';
import { SecondaryButton, Touchable } from '../../../components/buttons';
import { Row, Section, StrongRowText } from '../../../components/rows';
import { GlyphDrawing } from '../../../components/icons/Icon';
import { SecondaryText, Text } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { sharedGlyphs } from '../../../assets/icons/glyphs';
import { Env } from '../../../config/env';
import { truncateUrlToDomain } from '../../../config/urls';
import { invoiceMessages, settingsMessages } from '../../../i18n/messages';
import { copyToClipboard } from '../../../platform/clipboard';
import { shareLink } from '../../../platform/shareLink';
import { trackAdvocateAction } from './advocateEvents';
import { getHeldReferralLink, getReferralLink } from './referralService';

/**
 * How long the notice stands before it fades. From the last copy until the box is white again it
 * takes 2500 + 600 = 3100 ms.
 */
const COPIED_MS = 2500;
const FADE_MS = 600;

/** The link, from what is held or else from the service. */
function useReferralLink(eligible: boolean) {
  // Passed as a function and not called here, so React reads the held link on the first render
  // only. An empty string means that there is none.
  const [link, setLink] = useState(getHeldReferralLink);
  const [isLoading, setLoading] = useState(!link);
  useEffect(() => {
    // The effect runs once, so it goes by the eligibility and the link of the first render. A held
    // link saves the request.
    if (!eligible || link) return;
    void getReferralLink()
      .then(setLink)
      .finally(() => setLoading(false));
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return { link, isLoading };
}

/** Tells for a moment that something was copied; each copy starts the moment anew. */
function useCopiedNotice() {
  const [isCopied, setCopied] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Created once and kept over renders. A new value at each render would cut the box off from a
  // fade that is already running.
  const [green] = useState(() => new Animated.Value(0));
  // Clears the timer on unmount, so no notice is ended and no fade started for a box that is gone.
  useEffect(() => () => clearTimeout(timer.current), []);
  const show = () => {
    // The earlier timer must go first, or it would end the new notice too soon. With copies at 0
    // and 2000 ms the notice lasts until 4500 ms and not 2500.
    clearTimeout(timer.current);
    setCopied(true);
    // A fade still running from the last copy would go on pulling the value down to 0, so it is
    // stopped before the green is set to full.
    green.stopAnimation();
    green.setValue(1);
    timer.current = setTimeout(() => {
      // The label changes back at once, while the colour takes another 600 ms.
      setCopied(false);
      Animated.timing(green, { toValue: 0, duration: FADE_MS, useNativeDriver: false }).start();
    }, COPIED_MS);
  };
  // 0 is white and 1 is green. At 0.5 the red channel, for example, is about 233, half-way between
  // 255 and 212.
  const backgroundColor = green.interpolate({
    inputRange: [0, 1],
    outputRange: ['#FFFFFF', '#D4EDDA'],
  });
  return { isCopied, show, backgroundColor };
}

export function ReferralShare({ eligible }: { eligible: boolean }) {
  const { formatMessage } = useIntl();
  const { border, text } = useTheme();
  const { link, isLoading } = useReferralLink(eligible);
  const { isCopied, show, backgroundColor } = useCopiedNotice();
  // Both handlers check this themselves, because the controls are disabled for a missing link but
  // not for an ineligible user who has one.
  const canUse = eligible && link !== '';

  const copy = () => {
    if (!canUse) return;
    void copyToClipboard(link);
    void trackAdvocateAction('link-copy');
    show();
  };
  const share = () => {
    if (!canUse) return;
    // A share that fails passes without a message. The event is posted regardless, so it counts
    // presses and not completed shares.
    shareLink(link).catch(() => undefined);
    void trackAdvocateAction('link-share');
  };

  return (
    <Section>
      <Row strong left={<StrongRowText>{formatMessage(invoiceMessages.send)}</StrongRowText>} />
      <Row left={<Text>{formatMessage(settingsMessages.referAndEarnDescription)}</Text>} />
      <View style={styles.actions}>
        <Touchable testID="referralLink" role="button" disabled={!link || isLoading} onPress={copy}>
          <Animated.View style={[styles.box, { borderColor: border, backgroundColor }]}>
            <View style={styles.texts}>
              <SecondaryText aria-live="polite">
                {formatMessage(
                  isCopied ? settingsMessages.linkCopied : settingsMessages.yourReferralLink,
                )}
              </SecondaryText>
              {isLoading ? (
                <Spinner size="small" style={styles.indicator} />
              ) : (
                <Text numberOfLines={1}>
                  {eligible ? link : truncateUrlToDomain(link, Env.REFERRAL_LINK_HOST)}
                </Text>
              )}
            </View>
            {link ? (
              <GlyphDrawing glyph={sharedGlyphs.clipboard} size={20} color={text.secondary} />
            ) : null}
          </Animated.View>
        </Touchable>
        <SecondaryButton disabled={!link} onPress={share}>
          {formatMessage(settingsMessages.shareLink)}
        </SecondaryButton>
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  actions: { padding: 16, gap: 16 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderWidth: 1,
    borderRadius: 6,
    padding: 12,
  },
  texts: { flex: 1, gap: 4 },
  indicator: { alignSelf: 'flex-start' },
});
