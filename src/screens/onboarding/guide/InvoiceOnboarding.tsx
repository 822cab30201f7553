import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Fullscreen } from '../../../components/containers';
import { Icon } from '../../../components/icons';
import { Row } from '../../../components/rows';
import { Text } from '../../../components/text';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import type { LateSections } from '../../editor/lateSections';
import { InvoiceGuide } from './InvoiceGuide';

/** The guide's bar over the editor of a first invoice. */
export const InvoiceOnboarding = observer(
  ({ onOnboardingComplete, render }: LateSections['InvoiceOnboarding']) => {
    const { formatMessage } = useIntl();
    const latestOnComplete = useRef(onOnboardingComplete);
    latestOnComplete.current = onOnboardingComplete;
    const [guide] = useState(() => new InvoiceGuide(() => latestOnComplete.current()));
    useEffect(() => guide.start(), [guide]);
    const { onboardStep, handleOnboardStepComplete, handleSkip } = guide;
    return (
      <Fullscreen>
        {onboardStep ? (
          <Row
            testID="onBoardStep"
            style={styles.bar}
            left={<View />}
            right={
              <Text
                role="button"
                testID="onboardingInvoiceSkipButton"
                accessibilityLabel="Onboarding invoice skip button"
                onPress={handleSkip}
                style={styles.skip}
              >
                {`${formatMessage(onboardingMessages.skip)} `}
                <Icon name="right-arrow" size={14} color="#ffffff" />
              </Text>
            }
          />
        ) : null}
        <View style={styles.editor}>{render({ onboardStep, handleOnboardStepComplete })}</View>
      </Fullscreen>
    );
  },
);

const styles = StyleSheet.create({
  bar: { height: 50, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.8)' },
  skip: { color: '#ffffff', fontSize: 18, zIndex: 1 },
  editor: { flex: 1 },
});
