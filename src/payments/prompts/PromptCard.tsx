import type { ReactNode } from 'react';
import { type ImageSourcePropType, useWindowDimensions, View, type ViewStyle } from 'react-native';
import {
  BaseImage,
  BaseModal,
  BaseModalImageContainer,
  BaseModalScrollView,
  BaseModalText,
  BaseModalTitle,
  BulletListText,
  BulletListView,
  isSmallerDevice,
} from '../../components/modals';
import { styled } from '../../components/theme';
import { PaymentsModalContentView, PaymentsOnboardingBaseModalImage } from '../kit/views';

interface PaymentModalWrapperProps {
  modalType: string;
  closeModal: () => void;
  children: ReactNode;
}

/** The card of the prompts that can be closed at the cross and beside it. */
export const PaymentModalWrapper = ({
  modalType,
  closeModal,
  children,
}: PaymentModalWrapperProps) => (
  <BaseModal
    modalType={modalType}
    shouldShowCloseIcon
    onDismiss={closeModal}
    onDismissOutside={closeModal}
  >
    {children}
  </BaseModal>
);

export const PromptTitle = ({ title }: { title: string }) => (
  <BaseModalTitle title={title} titleStyle={{ textAlign: 'center' }} />
);

/** The title of a card without a picture. */
export const StartTitle = ({ title }: { title: string }) => (
  <BaseModalTitle title={title} containerStyle={{ paddingHorizontal: 24, paddingVertical: 0 }} />
);

/** Texts that must not push the buttons off a small screen. */
export const PromptScroll = ({ children }: { children: ReactNode }) => (
  <BaseModalScrollView persistentScrollbar={isSmallerDevice} alwaysBounceVertical={false}>
    {children}
  </BaseModalScrollView>
);

export const PromptContent = ({ children }: { children: ReactNode }) => (
  <PromptScroll>
    <PaymentsModalContentView>{children}</PaymentsModalContentView>
  </PromptScroll>
);

export const BaseModalScrollViewInnerContainer = styled(View, {
  paddingHorizontal: 24,
  paddingVertical: 16,
});

interface PictureProps {
  source: ImageSourcePropType;
  accessibilityLabel?: string;
}

/** Below this height the texts need the picture's room. */
const LOW_WINDOW = 480;

/** Keeps the picture's shape at any width, whatever the size of its file. */
const pictureOf = (Picture: typeof BaseImage, aspectRatio: number, frameStyle: ViewStyle) =>
  function PromptPicture(picture: PictureProps) {
    if (useWindowDimensions().height < LOW_WINDOW) return null;
    return (
      <BaseModalImageContainer style={[{ alignSelf: 'stretch', aspectRatio }, frameStyle]}>
        <Picture {...picture} resizeMode="contain" style={{ width: '100%', height: '100%' }} />
      </BaseModalImageContainer>
    );
  };

const edgeToEdge = { marginHorizontal: 0, marginBottom: 0 };

/** Inside the card's margins. */
export const PromptPicture = pictureOf(BaseImage, 315 / 140, { marginBottom: 10 });
/** Across the card. */
export const WidePicture = pictureOf(BaseImage, 335 / 150, edgeToEdge);
export const OnboardingPicture = pictureOf(PaymentsOnboardingBaseModalImage, 335 / 170, edgeToEdge);

export const BulletListItem = ({ title }: { title: string }) => (
  <BulletListView>
    <BaseModalText>•</BaseModalText>
    <BulletListText>{title}</BulletListText>
  </BulletListView>
);
