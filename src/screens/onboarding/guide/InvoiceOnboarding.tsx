import type { ReactNode } from 'react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Fullscreen } from '../../../components/containers';
import { Icon } from '../../../components/icons';
import { Row } from '../../../components/rows';
import { Text } from '../../../components/text';
import { onboardingMessages } from '../../../i18n/messages/onboardingMessages';
import type { OnboardSteps } from '../../editor/sections/tour';
import { InvoiceGuide } from './InvoiceGuide';

interface InvoiceOnboardingProps {
  onOnboardingComplete: () => void;
  /** Draws the editor with what the guide needs of it. */
  render: (guide: {
    onboardStep?: OnboardSteps;
    handleOnboardStepComplete: () => void;
  }) => ReactNode;
}

/** The guide's bar over the editor of a first invoice. */
export const InvoiceOnboarding = observer(
  ({ onOnboardingComplete, render }: InvoiceOnboardingProps) => {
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
