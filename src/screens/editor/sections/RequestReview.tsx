import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import { KeptFromRow, ThemedSwitch } from '../../../components/form';
import { Row, Section, SectionTitleText } from '../../../components/rows';
import { Text, TextInput } from '../../../components/text';
import { useTheme } from '../../../components/theme';
import { trackEvent } from '../../../diagnostics/trackEvent';
import { SettingKeys } from '../../../domain/settingKeys';
import { invoiceMessages } from '../../../i18n/messages/invoiceMessages';
import { realm } from '../../../models/database';
import { getSetting, SettingType, setSetting } from '../../../models/settings';
import { decodeLink, encodeLink, isValidLink } from './reviewLink';

const SAVE_DELAY = 500;
const field = SettingKeys.RequestReviewLink1;

function saveLink(value: string): void {
  void setSetting(field, value, SettingType.Str);
  void trackEvent({ name: 'save-review-link', meta: { field, value } });
}

/** Stores the last of a quick series of texts; leaving stores it at once. */
function useDelayedSave(save: (text: string) => void) {
  const pending = useRef<{ text: string; timer: ReturnType<typeof setTimeout> }>(undefined);
  const [saving] = useState(() => {
    const { generation } = realm();
    const flush = () => {
      const last = pending.current;
      pending.current = undefined;
      if (!last) return;
      clearTimeout(last.timer);
      // After a log-out the settings are another account's.
      if (realm().generation === generation) save(last.text);
    };
    const saveSoon = (text: string) => {
      clearTimeout(pending.current?.timer);
      pending.current = { text, timer: setTimeout(flush, SAVE_DELAY) };
    };
    return { flush, saveSoon };
  });
  useEffect(() => saving.flush, [saving]);
  return saving.saveSoon;
}

/** Asks clients for a review on every document, and says where they can write it. */
export function RequestReview() {
  const { formatMessage } = useIntl();
  const theme = useTheme();
  const [isOn, setOn] = useState(
    () => getSetting<boolean>(SettingKeys.RequestReviewEnabled) ?? true,
  );
  const [text, setText] = useState(() => decodeLink(getSetting<string>(field) ?? ''));
  const saveSoon = useDelayedSave(saveLink);

  const flip = () => {
    const enabled = !isOn;
    setOn(enabled);
    void setSetting(SettingKeys.RequestReviewEnabled, enabled, SettingType.Bool);
    void trackEvent({ name: 'toggle-request-review', meta: { enabled } });
  };
  const type = (next: string) => {
    setText(next);
    const encoded = encodeLink(next);
    if (isValidLink(encoded)) saveSoon(encoded);
  };

  return (
    <Section>
      <Row
        clickable
        centerRight
        separator={isOn}
        accessibilityLabel="Request review header"
        // The switch itself is what the keyboard reaches.
        tabIndex={-1}
        onPress={flip}
        left={
          <SectionTitleText accessibilityLabel="Request review title">
            {formatMessage(invoiceMessages.requestReviewTitle)}
          </SectionTitleText>
        }
        right={
          <KeptFromRow>
            <ThemedSwitch
              accessibilityLabel="Request review toggle"
              value={isOn}
              onValueChange={flip}
            />
          </KeptFromRow>
        }
      />
      {isOn ? (
        <Row>
          <TextInput
            accessibilityLabel="Review link"
            placeholder={formatMessage(invoiceMessages.requestReviewPlaceholder)}
            keyboardType="url"
            autoCapitalize="none"
            autoCorrect={false}
            maxLength={2000}
            value={text}
            onChangeText={type}
            style={styles.link}
          />
        </Row>
      ) : null}
      {isOn && !isValidLink(encodeLink(text)) ? (
        <Row>
          <Text color={theme.text.error}>
            {formatMessage(invoiceMessages.requestReviewValidUrl)}
          </Text>
        </Row>
      ) : null}
    </Section>
  );
}

const styles = StyleSheet.create({ link: { flex: 1 } });
