import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, View } from 'react-native';
import { Spinner } from '../../../components/banners';
import { FilledButton } from '../../../components/buttons';
import { BoldText, InverseText, Text } from '../../../components/text';
import { styled } from '../../../components/theme';
import { paymentsMessage } from '../../../i18n/messages/paymentsMessage';
import { CreditCardIcon } from '../../../payments/kit/brands';
import { onBackKey } from '../../../platform/backKey';

/** While the screen is focused the phone's back key asks here first; true keeps the key from the others. */
export function useFocusBackHandler(handler: () => boolean): void {
  const latest = useRef(handler);
  latest.current = handler;
  useFocusEffect(useCallback(() => onBackKey(() => latest.current()), []));
}

export const FullSizeView = styled(ScrollView, { flex: 1 });
export const FullScreenView = styled(View, { flex: 1 });
export const FlexContainer = styled(View, {
  flex: 1,
  alignItems: 'center',
  justifyContent: 'center',
  gap: 12,
  paddingHorizontal: 40,
});
export const CenteredText = styled(Text, { textAlign: 'center' });
export const LargeTitle = styled(Text, theme => ({
  fontSize: theme.text.size.large,
  fontWeight: '600',
  textAlign: 'center',
}));

export const PaymentsLoadingComponent = ({ message }: { message: string }) => (
  <FlexContainer aria-live="polite">
    <Spinner size="large" />
    <CenteredText>{message}</CenteredText>
  </FlexContainer>
);

interface ErrorProps {
  title: string;
  message: string;
  details: string;
  onRetry: () => void;
}

export function PaymentsLoadingErrorComponent({ title, message, details, onRetry }: ErrorProps) {
  const { formatMessage } = useIntl();
  return (
    <FlexContainer>
      <LargeTitle role="heading">{title}</LargeTitle>
      <CenteredText>{message}</CenteredText>
      <BoldText>{details}</BoldText>
      <FilledButton onPress={onRetry}>
        <InverseText style={{ fontWeight: 'bold' }}>
          {formatMessage(paymentsMessage.retryButtonText)}
        </InverseText>
      </FilledButton>
    </FlexContainer>
  );
}

export function PaymentsBeforeFirstTransactionComponent({ title }: { title: string }) {
  const { formatMessage } = useIntl();
  return (
    <FlexContainer>
      <CreditCardIcon width={56} height={56} />
      <LargeTitle role="heading">{title}</LargeTitle>
      <CenteredText>{formatMessage(paymentsMessage.beforeFirstTransaction)}</CenteredText>
    </FlexContainer>
  );
}
