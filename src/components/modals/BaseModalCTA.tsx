import { type StyleProp, type TextStyle, useWindowDimensions } from 'react-native';
import { Button } from '../buttons/Button';
import { Text } from '../text/texts';
import { styled } from '../theme/styled';
import { BaseModalButtonsContainer, BaseModalFooterContainer } from './parts';
import { shrinkToFit } from '../text/shrinkToFit';
import { buttonWidth } from './size';

export interface BaseModalCTAProps {
  title: string;
  onPress: () => void;
  /** "cancel" is the secondary button; any other value the primary one. */
  type: string;
  textStyle?: StyleProp<TextStyle>;
}

const ModalButton = styled(Button, theme => ({
  height: 41,
  alignItems: 'center',
  justifyContent: 'center',
  flexGrow: 0,
  borderRadius: 4,
  borderWidth: 1,
  borderColor: theme.colorPrimary,
}));
export const BaseModalSubmitButton = styled(ModalButton, theme => ({
  backgroundColor: theme.colorPrimary,
}));
export const BaseModalCancelButton = styled(ModalButton, theme => ({
  backgroundColor: theme.background.white,
}));
export const BaseModalSubmitButtonText = styled(Text, theme => ({ color: theme.text.inverse }));
export const BaseModalCancelButtonText = styled(Text, theme => ({ color: theme.colorPrimary }));

export function BaseModalCTA({
  type,
  title,
  onPress,
  textStyle,
  buttonCount,
}: BaseModalCTAProps & { buttonCount: number }) {
  const { width } = useWindowDimensions();
  const isCancel = type === 'cancel';
  const Frame = isCancel ? BaseModalCancelButton : BaseModalSubmitButton;
  const Label = isCancel ? BaseModalCancelButtonText : BaseModalSubmitButtonText;
  return (
    <Frame
      onPress={onPress}
      style={{ width: buttonWidth(buttonCount, width) }}
      testID={isCancel ? 'modal-cancel-button' : 'modal-submit-button'}
    >
      <Label ref={shrinkToFit} numberOfLines={1} adjustsFontSizeToFit style={textStyle}>
        {title}
      </Label>
    </Frame>
  );
}

interface BaseModalCTAsProps {
  buttons: BaseModalCTAProps[];
  testId?: string;
}

export const BaseModalCTAs = ({ buttons, testId }: BaseModalCTAsProps) => (
  <BaseModalFooterContainer testID={testId}>
    <BaseModalButtonsContainer>
      {buttons.map(button => (
        <BaseModalCTA key={button.title} buttonCount={buttons.length} {...button} />
      ))}
    </BaseModalButtonsContainer>
  </BaseModalFooterContainer>
);
