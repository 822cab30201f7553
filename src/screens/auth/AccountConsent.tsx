/*
 * Shows a checkbox with a consent text that can be unfolded, and writes the answer into the form
 * it is given. The tick and the unfolding are local state; the answer flows one way, from a press
 * to the form's accountConsent field. The unfolded text ends in a link that opens the privacy
 * policy in the browser.
 */
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { Colors, TailwindColors } from '../../assets/theme/palettes';
import type { FormState } from '../../components/form';
import { ColorText } from '../../components/text';
import { Env } from '../../config/env';
import { onboardingMessages } from '../../i18n/messages/onboardingMessages';
import { paywallMessages } from '../../i18n/messages/paywallMessages';
import { openUrlWithBrowser } from '../../platform/openUrl';

type Props = {
  form: FormState;
  /** For a white page. */
  inverse?: boolean;
};

/** Asks whether the user wants advertising. The words shown are the words stored as consented to. */
export function AccountConsent({ form, inverse }: Props) {
  const intl = useIntl();
  // The box shows this state and never reads the form, which hears nothing before the first press.
  // The form's initial accountConsent must therefore be false or unset for the two to agree.
  const [isChecked, setIsChecked] = useState(false);
  // Goes only from false to true: the button that unfolds the text disappears with the press, and
  // nothing folds it again while the component stays mounted.
  const [isExpanded, setIsExpanded] = useState(false);
  const color = inverse ? Colors.slate._600 : TailwindColors.grey._0;
  // Both calls use the isChecked of the current render, which setIsChecked doesn't alter, so the
  // form and the box get the same new value.
  const toggle = () => {
    form.setFieldValue('accountConsent', !isChecked);
    setIsChecked(!isChecked);
  };
  // Serves as the visible text and as the checkbox's accessibility label, so a screen reader
  // announces the same words.
  const consent = intl.formatMessage(onboardingMessages.consentMessageVisible);

  return (
    <View style={styles.row}>
      <Pressable
        role="checkbox"
        aria-checked={isChecked}
        accessibilityLabel={consent}
        testID="account-consent-checkbox"
        hitSlop={10}
        onPress={toggle}
        style={[styles.box, { borderColor: color }]}
      >
        {isChecked ? <View style={[styles.mark, { backgroundColor: color }]} /> : null}
      </Pressable>
      <ColorText style={[styles.text, { color }]}>
        <ColorText style={[styles.words, { color }]} testID="consent-message-visible">
          {consent}
        </ColorText>
        {isExpanded ? (
          <>
            <ColorText style={[styles.words, { color }]} testID="consent-message-hidden">
              {` ${intl.formatMessage(onboardingMessages.consentMessageHidden)} `}
            </ColorText>
            <ColorText
              role="link"
              testID="consent-privacy-policy"
              style={[styles.words, styles.link, { color }]}
              onPress={() => void openUrlWithBrowser(`${Env.FM_PROD_URL}/privacy`)}
            >
              {intl.formatMessage(paywallMessages.privacyPolicy)}
            </ColorText>
            .
          </>
        ) : (
          <>
            {'... '}
            <ColorText
              role="button"
              testID="consent-show-more"
              style={[styles.words, styles.link, { color }]}
              onPress={() => setIsExpanded(true)}
            >
              {intl.formatMessage(onboardingMessages.consentShowMore)}
            </ColorText>
          </>
        )}
      </ColorText>
    </View>
  );
}

/**
 * A plain object, so that it can be spread into `text` and also stand as a style of its own for
 * the nested pieces.
 */
const words = { fontSize: 14, lineHeight: 20 };

/**
 * The border lies inside the box's 20 points: 20 - 2 × 1.5 leaves 17, and the centred mark of 12
 * keeps 2.5 free on each side.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  box: {
    width: 20,
    height: 20,
    marginTop: 1,
    borderWidth: 1.5,
    borderRadius: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mark: { width: 12, height: 12, borderRadius: 1 },
  text: { flex: 1, ...words },
  words,
  link: { textDecorationLine: 'underline' },
});
